#include "login/sign_in.h"

#include "core/account.h"
#include "core/app_state.h"
#include "core/log.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/strings.h"
#include "core/utilities.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "login/services.h"
#include "login/stored_logins.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "screens/zr_controller.h"
#include "shell/open.h"
#include "signup/open.h"

namespace login {

Credentials Credentials::typed(const QString& type, const QString& account, const QString& password) {
  return {type, account, core::encipherPassword(password).value_or(QString())};
}

Credentials Credentials::stored() {
  mendStoredLogins();
  const auto& known = preferences();
  const QString type = known.getAccountType(), token = known.getSinaAccess_token();
  if (type == microblog && !token.isEmpty())
    return {type, known.getSinaUserId(), "", token, known.getSinaExpires_in()};
  return {type, known.getUserName(), known.getPassword()};
}

Credentials Credentials::of(const QVariantMap& account) {
  const auto text = [&](const char* key) { return account[key].toString(); };
  const QString type = text("accountType"), token = text("sinaaccess_token");
  if (type == microblog && !token.isEmpty()) return {type, text("sinaUserId"), "", token, text("sinaexpires_in")};
  return {presentKey(type), text("account"), text("password")};
}

Reply send(const Credentials& with) {
  using namespace ZRJsonCenter;
  mendStoredLogins();
  const QString device = preferences().getDeviceToken();
  if (with.type == ownAccount) return vl_loginWithUserName(with.account, with.password, device);
  if (with.isSignOn()) return vl_ssoLogin(with.account, with.token, with.expires, with.type);
  const auto command = service(with.type).loginPage ? vl_qqLogin : vl_thirdPartyLogin;
  return command(with.type, with.account, with.password, device);
}

Outcome outcomeOf(const Credentials& with, const Reply& reply) {
  const QJsonValue data = reply.data();
  if (!reply.ok()) return Outcome::Refused;
  if (with.type != ownAccount && reply::has(data, "uid")) return Outcome::Connect;
  if (reply::text(data, "sid").isEmpty()) return Outcome::Unusable;
  if (!reply::flag(data, "is_update_info")) return Outcome::Unfinished;
  return reply::text(data, "USER_ID").isEmpty() ? Outcome::Unusable : Outcome::SignedIn;
}

namespace {

void showRefusal(const Reply& reply) {
  const QString page = reply::text(reply.json, "url");
  if (page.isNull() || reply.message().isNull()) return screens::tellFailure(reply, "TKN_UNKNOWN_ERROR");
  session().downloadURL = page;
  shell::showUpgradeInfo(reply.message());
}

void fillSession(const Credentials& with, const QJsonValue& data) {
  const auto text = [&](const char* key) { return reply::text(data, key); };
  ZRSessionInfo& now = session();
  now.sessionID = text("sid");
  now.userID = text("USER_ID");
  now.userName = text("DISPLAY_NAME");
  now.thumbnailUrl = text("THUMBNAIL_URL");
  now.isQuarvoVIP = text("is_quarvo_vip").toLower();
  now.serverLocation = QGeoCoordinate(reply::number(data, "LATITUDE"), reply::number(data, "LONGITUDE"));
  now.bindSina = text("bind");
  now.canInvitaSina = reply::flag(data, "is_open_sina_invite");
  now.changedNickName = reply::flag(data, "changed_display_name");
  now.upgradeInfo = reply::list(data, "description").toVariantList();
  now.downloadURL = text("URL");
  if (const QString token = text("token"); !token.isEmpty()) now.deviceToken = token;

  now.accountType = with.type;
  now.account = with.account;
  now.password = with.password;
  now.sinaUserId = with.isSignOn() ? with.account : "";
  now.sinaaccess_token = with.isSignOn() ? with.token : "";
  now.sinaexpires_in = with.isSignOn() ? with.expires : "";
  now.sinarefreshToken = QString("");
}

/// The server has the push token from the login itself.
void noteDevice() {
  if (!preferences().getDeviceToken().isNull()) preferences().setRegisterDevice("TRUE");
}

/// What the next start logs in with. It never finds the name of one account with the password of another.
void remember(const Credentials& with, const QJsonValue& data) {
  ZRPreferenceManager& kept = preferences();
  kept.together([&] {
    kept.setSinaUserId(with.isSignOn() ? with.account : "");
    kept.setSinaAccess_token(with.isSignOn() ? with.token : "");
    kept.setSinaExpires_in(with.isSignOn() ? with.expires : "");
    kept.setSinareFreshToken("");
    kept.setUserName(with.isSignOn() ? "" : with.account);
    kept.setPassword(with.password);
    kept.setAccountType(with.type);
    kept.setUserId(reply::text(data, "USER_ID"));
    kept.setSessionId(reply::text(data, "sid"));
    kept.setFirstUseTerminal(reply::flag(data, "is_first_login"));
    if (with.type == ownAccount || with.isSignOn()) noteDevice();
    kept.setRememberMe(true);
    kept.setAutoLogin(true);
  });
}

}  // namespace

void finishProfile(const Credentials& with, const Reply& reply) {
  // Whoever adds an account stays signed in with the other one until this one is complete.
  if (session().userID().isNull()) {
    const QString id = reply::text(reply.data(), "sid");
    session().sessionID = id;
    preferences().setSessionId(id);
  }
  signup::finishProfile({reply.json, with.type, with.account, with.password, with.expires, with.token});
}

bool enter(const Credentials& with, const Reply& reply) {
  const Outcome outcome = outcomeOf(with, reply);
  core::log(QString("login by %1: %2").arg(with.type, outcome == Outcome::SignedIn ? "done" : "not yet"));
  switch (outcome) {
    case Outcome::Refused:
      showRefusal(reply);
      return false;
    case Outcome::Unusable:
    case Outcome::Connect:
      screens::showToast(kit::localized("TKN_UNKNOWN_ERROR"));
      return false;
    case Outcome::Unfinished:
      finishProfile(with, reply);
      return false;
    case Outcome::SignedIn:
      signIn(with, reply);
      return true;
  }
  return false;
}

void connect(ZRController& page, const Credentials& with, const Reply& reply,
             std::function<void(const Reply&)> then) {
  if (outcomeOf(with, reply) != Outcome::Connect) return then(reply);
  const auto answer = [&](const char* isSame) {
    return kit::guard(&page, [&page, data = reply.data(), isSame, then] {
      const auto text = [&](const char* key) { return reply::text(data, key); };
      screens::busy(
          page,
          [service = text("ntype"), account = text("username"), password = text("password"), isSame,
           user = text("uid")] {
            return ZRJsonCenter::vl_thirdPartyUpdate(service, account, password, isSame, user);
          },
          then);
    });
  };
  screens::ask(kit::localized("TKN_THIRDPARTY_MESSAGE"), answer("true"),
               {.yes = "TKN_YES", .no = "TKN_NO", .refused = answer("false")});
}

void signIn(const Credentials& with, const Reply& reply) {
  account::changeAccount([&] {
    fillSession(with, reply.data());
    remember(with, reply.data());
  });
  shell::saveInfo(reply.json);
}

void refresh(const Credentials& with, const Reply& reply) {
  fillSession(with, reply.data());
  preferences().setSessionId(reply::text(reply.data(), "sid"));
  if (with.type == ownAccount) noteDevice();
  shell::saveAccountInfo();
  shell::saveInfo(reply.json);
}

bool isFilledIn(const QString& account, const QString& password) {
  if (!account.isEmpty() && !password.isEmpty()) return true;
  screens::showToast(kit::localized(account.isEmpty() ? "TKN_ACCOUNTNOTEMPTY" : "TKN_PWDNOTEMPTY"));
  return false;
}

void logIn(ZRController& page, const Credentials& with) {
  screens::busy(
      page, [with] { return send(with); },
      [with](const Reply& reply) {
        if (enter(with, reply)) shell::loadViewAfterLogin(reply.json);
      });
}

void logIn(ZRController& form, const QString& account, const QString& password) {
  if (appState().isDeveloper && account == "!!developer!!") return signup::openServerChooser();
  if (!isFilledIn(account, password)) return;
  const bool isPhone = ZRUtilities::phoneNumCheck(account);
  const QString name = isPhone ? ZRUtilities::processPhoneNumber(account, false) : account;
  logIn(form, Credentials::typed(ownAccount, name.trimmed(), password));
}

}  // namespace login
