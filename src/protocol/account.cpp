#include "protocol/account.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "protocol/json_request.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

namespace {

const QJsonArray fiveOnes{"1", "1", "1", "1", "1"};
const QStringList webServices{"qq2", "facebook", "qqzone", "twitter", "renren2"};

QString markup(const QString& text) { return text.isNull() ? text : ZRUtilities::escapeValue(text); }

Data registration(const Registration& with, const QString& kind) {
  const Pair name("dispname", percentEscaped(with.nickname));
  if (kind == "email")
    return {{"pwd", markup(with.password)},
            {"email", markup(with.email)},
            name,
            {"regtype", "iemail"},
            {"cf", "vellic"}};
  if (kind == "phone")
    return {{"authcode", markup(with.authcode)},
            {"phone", markup(with.phonenum)},
            name,
            {"regtype", "oneclickreg"},
            {"cf", "vellic"}};
  if (kind == "whitelist") return {name, {"regtype", "whitereg"}, {"cf", "vellic"}};
  return Data::none();
}

Data outsideLogin(const QString& service, const QString& account, const QString& password, const QString& token) {
  return {{"ntype", service},    {"is_need_get", fiveOnes}, {"password", password},
          {"username", account}, {"encrypt", "1"},          {"iphonetoken", token}};
}

}  // namespace

Reply vl_loginWithUserName(const QString& userName, const QString& password, const QString& deviceToken) {
  return counted(NoSid, "security_login",
                 {{"password", password},
                  {"is_need_get", fiveOnes},
                  {"username", userName},
                  {"encrypt", "1"},
                  {"iphonetoken", deviceToken}});
}

Reply vl_thirdPartyLogin(const QString& service, const QString& account, const QString& password,
                         const QString& deviceToken) {
  Data data = outsideLogin(service, account, password, deviceToken);
  const QString follow = session().follow_Vellic_Str();
  if (service == "sina2" && !follow.isEmpty()) data.add({"follow_vellic", follow});
  return counted(NoSid, "security_thirdlogin", data);
}

Reply vl_qqLogin(const QString& service, const QString& account, const QString& password,
                 const QString& deviceToken) {
  return counted(NoSid, "security_authlogin", outsideLogin(service, account, password, deviceToken));
}

Reply vl_ssoLogin(const QString& serviceUserId, const QString& accessToken, const QString& expiresIn,
                  const QString& service) {
  return counted(NoSid, "security_ssologin",
                 {{"uid", serviceUserId},
                  {"access_token", accessToken},
                  {"expires_in", expiresIn},
                  {"type", service},
                  {"iphonetoken", preferences().getDeviceToken()}});
}

Reply vl_getTermsOfServiceURL() { return counted(NoSid, "security_terms", {}); }

Reply vl_canWhiteListRegister() { return counted(NoSid, "canwhitereg", {}); }

Reply vl_registerUser(const Registration& with, const QString& kind) {
  return counted(NoSid, "security_register", registration(with, kind));
}

Reply vl_fetchPasswordByEmail(const QString& email) { return counted(NoSid, "email_remind", {{"email", email}}); }

Reply vl_fetchPasswordByPhone(const QString& phone, const QString& authcode) {
  return counted(NoSid, "security_register",
                 {{"phone", phone}, {"regtype", "oneclickreg"}, {"authcode", authcode}});
}

Reply vl_v2_security_getcode(const QString& phone) {
  return quiet(NoSid, "v2_security_getcode", {{"phone", phone}});
}

Reply vl_v2_user_register(const QString& loginName, const QString& type, const QString& password,
                          const QString& captcha) {
  Data data{{"login_name", loginName}, {"reg_type", type}, {"password", password}};
  if (type == "phone") data.add({"captcha", captcha});
  return quiet(NoSid, "v2_user_register", data);
}

Reply vl_v2_user_setbasicinfo(const QString& displayName, const QString& gender, const QString& birthday,
                              const QString& password, const QString& sessionId) {
  Data data{{"display_name", displayName}};
  data.add({"gender", gender}).add({"birthday", birthday}).add({"password", password});
  return quiet(DataSidHeaders, "v2_user_setbasicinfo", data,
               sessionId.isEmpty() ? protocol::sessionId() : sessionId);
}

Reply vl_v2_user_setinterest(const QString& userId, const QString& interestId) {
  return quiet(DataSidHeaders, "v2_user_setinterest", {{"user_id", userId}, {"interest_id", interestId}},
               preferences().getSessionId());
}

Reply vl_v2_user_comminterest(const QString& userId) {
  return quiet(DataSidHeaders, "v2_user_comminterest", {{"user_id", userId}}, preferences().getSessionId());
}

Reply vl_thirdPartyUpdate(const QString& service, const QString& account, const QString& password,
                          const QString& choice, const QString& userId) {
  return counted(NoSid, "security_thirdupdate",
                 {{"ntype", service},
                  {"username", account},
                  {"password", password},
                  {"act", choice},
                  {"is_need_get", fiveOnes},
                  {"uid", userId}});
}

Reply vl_ssoConnect(const QString& serviceUserId, const QString& accessToken, const QString& expiresIn,
                    const QString& service, const QString& refreshToken) {
  return counted(SidHeadersData, "people_setssoconnect",
                 {{"sina_uid", serviceUserId},
                  {"access_token", accessToken},
                  {"expires_in", expiresIn},
                  {"en", service},
                  {"cmd", "connect"},
                  {"refresh_token", refreshToken}});
}

Reply vl_linkedComponyList() { return counted(SidHeadersData, "people_connectsns", {{"uid", userId()}}); }

Reply vl_setLinkOtherBlogWithType(const QString& action, const QString& service, const QString& account,
                                  const QString& password) {
  return counted(
      SidHeadersData, webServices.contains(service) ? "people_setauthconnectsns" : "people_setconnectsns",
      {{"en", service}, {"cmd", action}, {"uid", userId()}, {"password", password}, {"username", account}});
}

Reply vl_shareLinkOrLogin(const QJsonObject& data) { return counted(DataHeadersSid, "v2_user_share", data); }

Reply vl_sendupgradeweibo() {
  return counted(DataHeadersSid, "people_sendupgradeweibo", {{"user_id", preferences().getUserId()}},
                 preferences().getSessionId());  // at a start, before there is another
}

Reply vl_getupgradeInfo() { return counted(SidHeadersData, "security_upgrade", Data::none()); }

Reply vl_deleteIphonetoken(const QString& sid) {
  return counted(DataHeadersSid, "people_deleteiphonetoken",
                 {{"token", preferences().getDeviceToken()}, {"device_type", "0"}, {"sub_app_type", "0"}}, sid);
}

Reply vl_device_identity() {
  const QString token = preferences().getDeviceToken();
  if (token.isNull()) return {};
  return getBasiceReqWithoutAlert(envelope(NoSid, "v2_device_active", {{"device_identity", token}}, {},
                                           ZRJSONRequest::getHttpHeaderDictionaryToken()));
}

}  // namespace ZRJsonCenter
