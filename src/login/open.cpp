#include "login/open.h"

#include "core/account.h"
#include "kit/screen.h"
#include "kit/text_table.h"
#include "login/g_recommend_user_cell_data.h"
#include "login/service_chooser.h"
#include "login/services.h"
#include "login/sign_in.h"
#include "login/zr_first_invite_view_controller.h"
#include "login/zr_link_view_controller.h"
#include "login/zr_login_controller.h"
#include "login/zr_login_other_view_controller.h"
#include "login/zr_login_sina_view_controller.h"
#include "login/zr_new_login_controller.h"
#include "screens/open.h"
#include "screens/zr_dialog.h"
#include "shell/open.h"
#include "signup/open.h"

namespace login {

void askToLogIn(double top) {
  static std::weak_ptr<ZRDialog> shown;
  if (auto last = shown.lock()) last->removeFromSuperview();
  kit::Navigation* stack = screens::navController();
  if (!stack) return;
  auto dialog = kit::make<ZRDialog>(kit::localized("TKN_LOGIN_TITLE"), QRectF(20, top, 282, 200),
                                    kit::localized("TKN_LOGIN_CONTENT"), kit::localized("TKN_LOGIN_NO"),
                                    kit::localized("TKN_LOGIN_OK"));
  dialog->okbt->on_tap = [card = dialog.get()] {
    card->removeFromSuperview();
    openLoginMethods();
  };
  dialog->showInView(*stack->top()->view());  // it goes with the page
  shown = dialog;
}

void openLoginMethods() { screens::push(std::make_shared<ZRNewLoginController>()); }
void openAddAccount() { screens::push(std::make_shared<ZRLoginController>()); }
void openFirstFollows() { screens::push(std::make_shared<ZRFirstInviteViewController>(), false); }

void openServiceLogin(const QString& service) {
  const auto launchScreen = screens::navController()->find<ServiceChooser>();
  if (launchScreen) launchScreen->loginByThirdPartyWithMark(service);
}

void openOwnLogin(const QString& account, const QString& password) {
  auto page = std::make_shared<ZRLoginOtherViewController>(ownPage);
  page->newAccount = account;
  page->newPassword = password;
  page->needJump = true;
  screens::push(page);
}

void logInFrom(ZRController& page, const QString& account, const QString& password) {
  logIn(page, Credentials::typed(ownAccount, account, password));
}

void finishLogin(const signup::UnfinishedLogin& login) {
  const Reply reply{true, login.loginData};
  const auto has = [&](const char* key) { return !reply::text(reply.data(), key).isEmpty(); };
  if (!has("sid") || !has("USER_ID")) return screens::showToast(kit::localized("TKN_UNKNOWN_ERROR"));
  signIn({login.type, login.account, login.password, login.sinaToken, login.strDate}, reply);
  shell::loadViewAfterLogin(reply.json);
}

void logInWith(const QVariantMap& storedAccount, std::function<void(bool)> then) {
  const Credentials with = Credentials::of(storedAccount);
  account::work([with] { return send(with); },
                [with, then = std::move(then)](const Reply& reply) {
                  const bool isIn = enter(with, reply);
                  if (isIn) shell::saveAccountInfo();
                  then(isIn);
                });
}

void openLink(const Link& link, std::weak_ptr<ZRLinkDelegate> opener) {
  if (link.service != microblog) return screens::push(std::make_shared<ZRLinkViewController>(link, opener));
  auto page = std::make_shared<ZRLoginSinaViewController>();
  page->isLogin = false;
  page->isSendShare = link.isShareLink;
  page->isNewInvite = link.isNewInvite;
  page->linkDelegate = opener;
  screens::push(page);
}

void offerLink(const Link& link, std::weak_ptr<ZRLinkDelegate> opener) {
  screens::showShareQuestion(kit::localized(service(link.service).question), true,
                             [link, opener](int button, bool shareWithFriends) {
                               if (button != 1) return;
                               Link with = link;
                               with.isShareLink = shareWithFriends;
                               openLink(with, opener);
                             });
}

std::shared_ptr<GDataObjectV2> makeProposedRow(const QJsonObject& person, const QString& header,
                                               std::weak_ptr<ZRController> screen) {
  auto row = std::make_shared<GRecommendUserCellData>(person);
  row->isFirstCell = !header.isNull();
  row->topTitle = header;
  row->screen = std::move(screen);
  return row;
}

}  // namespace login
