#include "login/zr_login_sina_view_controller.h"

#include <QDateTime>

#include "core/cached_lists.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "login/services.h"
#include "login/sign_in.h"
#include "login/web_sign_on.h"
#include "protocol/account.h"
#include "protocol/properties.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "shell/open.h"

using kit::localized;

void ZRLoginSinaViewController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(localized("TKN_LOGIN_SINA"));
  initLeftButton();
  tipsLabel_ = view()->add<kit::Label>(QRectF(20, 80, 280, 40));
  tipsLabel_->setAlignment(Qt::AlignHCenter);
  tipsLabel_->setLines(0);
}

void ZRLoginSinaViewController::viewDidAppear(bool animated) {
  ZRController::viewDidAppear(animated);
  if (!std::exchange(asked_, true)) sinaSSOLogin();
}

void ZRLoginSinaViewController::sinaSSOLogin() {
  const QUrl redirect(Properties::getThirdSnsUrl() + "/vellic/webview/sina/callback.php");
  login::signOn().login(redirect, kit::guard(this, [this](const Login* login) { answered(login); }));
}

void ZRLoginSinaViewController::answered(const Login* login) {
  if (!login || login->userId.isEmpty() || login->token.isEmpty()) return leave(false);
  tipsLabel_->setText(localized("TKN_SSO_LOGIN_TIPS"));
  const QDateTime end = QDateTime::currentDateTime().addSecs(qint64(login->seconds));
  const QString expires = end.toString("yyyy-MM-dd HH:mm:ss");
  isLogin ? logIn(*login, expires) : link(*login, expires);
}

void ZRLoginSinaViewController::logIn(const Login& login, const QString& expires) {
  const login::Credentials with{login::microblog, login.userId, "", login.token, expires};
  screens::busy(
      *this, [with] { return login::send(with); },
      [this, with](const Reply& reply) {
        login::connect(*this, with, reply, [this, with](const Reply& reply) { loggedIn(with, reply); });
      });
}

void ZRLoginSinaViewController::loggedIn(const login::Credentials& with, const Reply& reply) {
  const bool isSilent = reply.message() == "Username or Password is invalid";  // nobody has typed any
  if ((reply.ok() || !isSilent) && login::enter(with, reply)) {
    shell::loadViewAfterLogin(reply.json);
    if (isSendShare) shell::shareAsynchronismLink(login::microblog, "2");
  } else if (login::outcomeOf(with, reply) != login::Outcome::Unfinished) {
    leave(false);
  }
}

void ZRLoginSinaViewController::link(const Login& login, const QString& expires) {
  const auto ask = [login, expires] {
    return ZRJsonCenter::vl_ssoConnect(login.userId, login.token, expires, login::microblog, "");
  };
  screens::busy(*this, ask, [this](const Reply& reply) {
    if (reply.message() != "missing en!!" || reply.ok())
      reply.ok() ? screens::showToast(localized("TKN_LINKBLOG_SUCCESS"))
                 : screens::tellFailure(reply, "TKN_UNKNOWN_ERROR");
    if (reply.ok()) lists::setLinked(login::microblog, true);
    leave(reply.ok());
    if (reply.ok() && isSendShare) shell::shareAsynchronismLink(login::microblog, isNewInvite ? "3" : "1");
  });
}

void ZRLoginSinaViewController::back() { leave(false); }

void ZRLoginSinaViewController::leave(bool linked) {
  const auto self = shared_from_this();
  ZRController::back();
  if (auto opener = linkDelegate.lock(); opener && !isLogin) opener->linkDone(linked, login::microblog);
}
