#include "login/zr_login_other_view_controller.h"

#include "core/image_file_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/image_view.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "login/account_form.h"
#include "login/choices.h"
#include "login/services.h"
#include "login/web_bridge.h"
#include "screens/busy.h"
#include "shell/open.h"

using kit::localized;
using kit::Picture;

namespace {

QString titleFor(const QString& accountType) {
  if (login::service(accountType).loginPage) return localized("TKN_OTHERLOGIN_DONE");
  return accountType == login::ownPage ? localized("TKN_ALERT_TIP") : login::nameOf(accountType);
}

}  // namespace

void ZRLoginOtherViewController::viewDidLoad() {
  kit::work([] { ImageFileManager::sharedImageFileManager().clearBGImage(); });
  SetVersion7BgColor();
  const auto page = login::service(accountType_).loginPage;
  if (page)
    login::showWebPage(*this, accountType_, page(), [this](const QUrl& url) { return mayLoad(url); });
  else
    buildForm();
  initBasicTitle(titleFor(accountType_));
  initLeftButton();
  if (!page) getRightBtnOnlyWithTitle(localized("TKN_OTHERLOGIN_DONE_NEW"))->takesReturn = true;
}

void ZRLoginOtherViewController::back() {
  if (!needJump) return ZRActionViewController::back();
  if (navigation()) navigation()->popToRoot(false);
}

// The form

void ZRLoginOtherViewController::buildForm() {
  auto ground = view()->add<kit::Control>(view()->bounds());
  ground->on_tap = [] { kit::Window::main()->endEditing(); };
  form_ = view()->add<login::AccountForm>(barBottom + 10, localized("TKN_OTHERLOGIN_ACCOUNT"),
                                          localized("TKN_OTHERLOGIN_PASSWD"));
  form_->on_done = [this] { rightClick(); };
  if (accountType_ == login::ownPage) addOwnAccountParts();
  if (accountType_ == login::microblog) addFollowBox();
}

void ZRLoginOtherViewController::addOwnAccountParts() {
  auto recover = view()->add<kit::Button>(QRectF(195, 170, 110, 30), login::askHowToRecover);
  recover->setTitle(localized("TKN_GET_PASS"));
  recover->setTitleColor(kit::look::accent);
  recover->setFont(kit::font(14));
  recover->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  form_->account->setText(newAccount);
  form_->password->setText(newPassword);
}

/// Whether the new user shall follow the network's own account on that service.
void ZRLoginOtherViewController::addFollowBox() {
  auto box = view()->add<kit::Button>(QRectF(0, 155, 250, 30));
  auto mark = box->add<kit::ImageView>(QRectF(12, 6, 17, 17));
  mark->setTouchable(false);
  box->add<kit::Label>(QRectF(34, 0, 216, 30), localized("TKN_LOGIN_FOCUS_VELLIC"))->setTouchable(false);
  const auto set = [mark](bool follows) {
    mark->setImage(Picture::named(follows ? "share_yesgouxuan.png" : "share_nogouxuan.png"));
    session().follow_Vellic_Str = QString(follows ? "1" : "0");
  };
  box->on_tap = [set] { set(session().follow_Vellic_Str() != "1"); };
  set(true);
}

void ZRLoginOtherViewController::rightClick() {
  kit::Window::main()->endEditing();
  const QString account = form_->account->text(), password = form_->password->text();
  if (accountType_ == login::ownPage) return login::logIn(*this, account, password);
  if (login::isFilledIn(account, password))
    doLoginClick(login::Credentials::typed(accountType_, account, password));
}

// The web page

bool ZRLoginOtherViewController::mayLoad(const QUrl& url) {
  if (const auto end = login::webEnd(url); end && end->hasAccount())
    doLoginClick(login::Credentials::typed(accountType_, end->account, end->password));
  return true;
}

// Logging in with an outside account

void ZRLoginOtherViewController::doLoginClick(const login::Credentials& with) {
  if (std::exchange(loggingIn_, true)) return;
  screens::busy(
      *this, [with] { return login::send(with); },
      [this, with](const Reply& reply) {
        login::connect(*this, with, reply, [this, with](const Reply& reply) { answered(with, reply); });
      });
}

void ZRLoginOtherViewController::answered(const login::Credentials& with, const Reply& reply) {
  loggingIn_ = false;
  if (login::enter(with, reply)) afterLogin(with, reply);
}

void ZRLoginOtherViewController::afterLogin(const login::Credentials& with, const Reply& reply) {
  terminate({with.type, with.account, with.password}, reply.json);
  if (isShareLink) shell::shareAsynchronismLink(with.type, "2");
}
