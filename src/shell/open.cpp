#include "shell/open.h"

#include "screens/open.h"

namespace shell {

void thirdAppLanch(const QString&) { screens::notBuiltYet(); }
void saveInfo(const QJsonObject&) {}
bool saveAccountInfo() { return false; }
void loadViewAfterLogin(const QJsonObject&) { screens::notBuiltYet(); }
void loadViewWithoutLogin() { screens::notBuiltYet(); }
void logout() { screens::notBuiltYet(); }
void showUpgradeInfo(const QString& text) { screens::showToast(text); }
void shareAsynchronismLink(const QString&, const QString&) {}

}  // namespace shell
