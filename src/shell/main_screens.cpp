#include "shell/main_screens.h"

#include "core/app_state.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "feed/open.h"
#include "kit/push.h"
#include "kit/window.h"
#include "photo/open.h"
#include "screens/open.h"
#include "shell/open.h"
#include "shell/right_view_controller.h"
#include "shell/routes.h"
#include "shell/struct_view_controller.h"
#include "signup/open.h"

namespace shell {

void loadDelay() {
  screens::navController()->popToRoot(false);
  screens::push(std::make_shared<StructViewController>());
}

void openPushedPost() {
  const QString post = session().pushID();
  if (post.isEmpty()) return;
  session().pushID = QString();
  kit::push::setBadge(0);
  if (session().pushType() == 0 || session().pushType() == 1) photo::openPost(post);
}

void loadViewAfterLogin(const QJsonObject& loginReply) {
  const QJsonValue data = loginReply["data"];
  const bool added = saveAddedAccount();
  if (!added) saveAccountInfo();
  if (!reply::flag(data, "hasinterests"))
    signup::chooseInterest(data.toObject());
  else if (!added)
    loadDelay();
}

void loadViewWithoutLogin() {
  session().sessionID = preferences().getSessionId();
  session().userID = preferences().getUserId();
  loadDelay();
  openPushedPost();
  wxGo2EventDetail();
  if (const int page = session().openMessageType(); page >= 0) appState().msType = page;
  session().openMessageType = -1;
}

void go2EventHomeViewController() {
  if (const auto main = structViewController()) {
    screens::navController()->popTo(main.get(), false);
    main->jumpHome();
  }
  feed::go2FollowedView();
}

void hiddenNew() {
  if (const auto main = structViewController()) main->rightViewController->hiddenNew();
}

void goAndOutCamera(bool enter) { kit::Window::main()->setStatusBand(!enter); }

}  // namespace shell
