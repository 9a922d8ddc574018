#include "shell/open.h"

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "kit/screen.h"
#include "screens/open.h"
#include "shell/struct_view_controller.h"
#include "signup/open.h"

namespace shell {

void thirdAppLanch(const QString&) { screens::notBuiltYet(); }
void saveInfo(const QJsonObject&) { preferences().setStringWithKey("1", "K_AUTO_LOG"); }
bool saveAccountInfo() { return false; }

static void openMainScreens() {
  screens::navController()->popToRoot(false);
  screens::push(std::make_shared<StructViewController>());
}

void loadViewAfterLogin(const QJsonObject& reply) {
  const QJsonValue data = reply["data"];
  reply::flag(data, "hasinterests") ? openMainScreens() : signup::chooseInterest(data.toObject());
}

void loadViewWithoutLogin() {
  session().sessionID = preferences().getSessionId();
  session().userID = preferences().getUserId();
  openMainScreens();
}

void logout() {
  account::changeAccount();
  preferences().setPassword("");
  preferences().setAutoLogin(false);
  screens::navController()->popToRoot(false);
}

void showUpgradeInfo(const QString& text) { screens::showToast(text); }
void shareAsynchronismLink(const QString&, const QString&) {}

}  // namespace shell
