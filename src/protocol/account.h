#pragma once

#include "protocol/json_center.h"

/// Signing in, registering, and linking outside services.
namespace ZRJsonCenter {

struct Registration {
  QString password, email, nickname, authcode, phonenum;
};

Reply vl_loginWithUserName(const QString& userName, const QString& password, const QString& deviceToken);
Reply vl_thirdPartyLogin(const QString& service, const QString& account, const QString& password,
                         const QString& deviceToken);
Reply vl_qqLogin(const QString& service, const QString& account, const QString& password,
                 const QString& deviceToken);
Reply vl_ssoLogin(const QString& serviceUserId, const QString& accessToken, const QString& expiresIn,
                  const QString& service);

Reply vl_getTermsOfServiceURL();
Reply vl_canWhiteListRegister();
Reply vl_registerUser(const Registration&, const QString& kind);  // "email", "phone" or "whitelist"
Reply vl_fetchPasswordByEmail(const QString& email);
Reply vl_fetchPasswordByPhone(const QString& phone, const QString& authcode);

Reply vl_v2_security_getcode(const QString& phone);
Reply vl_v2_user_register(const QString& loginName, const QString& type, const QString& password,
                          const QString& captcha);  // captcha: only with the type "phone"
Reply vl_v2_user_setbasicinfo(const QString& displayName, const QString& gender, const QString& birthday,
                              const QString& password, const QString& sessionId);
Reply vl_v2_user_setinterest(const QString& userId, const QString& interestId);
Reply vl_v2_user_comminterest(const QString& userId);

Reply vl_thirdPartyUpdate(const QString& service, const QString& account, const QString& password,
                          const QString& choice, const QString& userId);
Reply vl_ssoConnect(const QString& serviceUserId, const QString& accessToken, const QString& expiresIn,
                    const QString& service, const QString& refreshToken);
Reply vl_linkedComponyList();
Reply vl_setLinkOtherBlogWithType(const QString& action, const QString& service, const QString& account,
                                  const QString& password);  // action: "connect" or "disconnect"
Reply vl_shareLinkOrLogin(const QJsonObject& data);
Reply vl_sendupgradeweibo();

Reply vl_getupgradeInfo();
Reply vl_deleteIphonetoken(const QString& sid);  // whose login has ended
Reply vl_device_identity();                      // sends nothing without a push token

}  // namespace ZRJsonCenter
