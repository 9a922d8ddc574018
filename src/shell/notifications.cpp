#include "shell/notifications.h"

#include "core/app_state.h"
#include "core/log.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "kit/push.h"
#include "kit/tasks.h"
#include "protocol/account.h"
#include "protocol/messages.h"
#include "shell/open.h"
#include "shell/routes.h"
#include "shell/struct_view_controller.h"

namespace shell {
namespace {

constexpr double identifiesAfter = 10;  // seconds, so that a token can arrive

void delayPopRootLeft() {
  goAndOutCamera(false);
  if (const auto main = structViewController()) main->popRootLeft();
}

/// Without a link it is about a post, which opens with the main screens, or about messages.
void readWithoutLink(const QJsonObject& payload) {
  session().setPushInfo(reply::object(payload, "extension").toVariantMap());
  const int badge = reply::integer(payload["aps"], "badge");
  if (badge > 0) kit::push::setBadge(badge);  // the notification brought it along
  if (badge > 0 && reply::has(payload, "ntype")) session().openMessageType = reply::integer(payload, "ntype");
  if (kit::push::badge() <= 0) return;
  kit::push::setBadge(0);
  if (session().pushID().isEmpty()) kit::after(1, delayPopRootLeft);
}

void backPushCount(const QJsonObject& payload) {
  const QString user = preferences().getUserId();
  if (!user.isNull()) kit::work([=] { ZRJsonCenter::vl_get_v2_user_push_statistics(user, payload); });
}

}  // namespace

void registerForNotifications() {
  const QString registered = preferences().getRegisterDevice();
  if (!registered.isNull() && registered != "FALSE") return;
  kit::push::registerDevice([](const QString& token) {
    session().deviceToken = token;
    preferences().setDeviceToken(token);
  });
}

void setIdentify() {
  if (!preferences().getStringWithKey("K_TOKENSET").isNull()) return;
  kit::after(identifiesAfter, [] {
    kit::work(ZRJsonCenter::vl_device_identity, [](const Reply& reply) {
      if (reply.ok()) preferences().setStringWithKey("1", "K_TOKENSET");
    });
  });
}

void checkPush(const QJsonObject& payload, bool bolStart) {
  if (!preferences().getAutoLogin() || payload.isEmpty()) return;
  const QString jump = reply::text(payload, "jump");
  if (jump.isEmpty())
    readWithoutLink(payload);
  else
    bolStart ? pushAppLanchBack(jump) : pushAppLanch(jump);
  backPushCount(payload);
}

void didReceiveRemoteNotification(const QJsonObject& payload) {
  const bool isTapped = appState().bolInBackground;  // else the user sees the client's own marks
  core::log(isTapped ? "notification tapped" : "notification received");
  if (isTapped) checkPush(payload, false);
}

}  // namespace shell
