#include "login/services.h"

#include "kit/text_table.h"
#include "protocol/properties.h"

namespace login {

using namespace Properties;

const Service& service(const QString& key) {
  static const Service all[] = {
      {"vellic", "TKN_VELLICACCOUNT_LOGIN", "TKN_VELLICACCOUNT_LOGIN", "vellic_new_login", "new_vellic",
       "addCount_vellic", ""},
      {"sina2", "TKN_SINAACCOUNT_LOGIN", "TKN_SINAACCOUNT_LOGIN", "unlogin_sina", "new_sina", "addCount_sina",
       "TKN_NOTCONNECTESINAACCOUNT"},
      {"qqzone", "TKN_QQZONEACCOUNT_LOGIN", "TKN_QQZONEACCOUNT_LOGIN", "unlogin_qq", "qq_acount", "addCount_qq",
       "TKN_NOTCONNECTQZONEACCOUNT", getQQZONEloginUrl, getQQZONEbindUrl},
      {"qq2", "TKN_QQWEIBO_LOGIN", "TKN_QQACCOUNT_LOGIN", "unlogin_TXweibo", "new_qq", "addCount_weibo",
       "TKN_NOTCONNECTETECENTACCOUNT", getQQloginUrl, getQQbindUrl},
      {"renren2", "TKN_RENRENACCOUNT_LOGIN", "TKN_RENRENACCOUNT_LOGIN", "unlogin_renren", "new_renren",
       "addCount_renren", "TKN_NOTCONNECTRENRENACCOUNT", getRenRenloginUrl, getRenRenBindUrl},
      {"facebook", "TKN_FACEBOOK_LOGIN", "TKN_FACEBOOK_LOGIN", "unlogin_facebook", "new_facebook",
       "addCount_facebook", "TKN_NOTCONNECTFACEBOOKACCOUNT", getFacebookloginUrl, getFacebookbindUrl},
      {"twitter", "TKN_TWITTER_LOGINSEE", "TKN_TWITTER_LOGIN", "unlogin_twitter", "new_twitter",
       "addCount_twitter", "TKN_NOTCONNECTTWITTERACCOUNT", getTwitterloginUrl, getTwitterbindUrl},
      {"kaixin2", "TKN_LOGIN_KAIXIN", "TKN_LOGIN_KAIXIN", "", "new_kaixin", "", "TKN_NOTCONNECTKAIXINACCOUNT",
       nullptr, getKaixinbindUrl},
      {"douban", "TKN_DOUBAN_WANG", "TKN_DOUBAN_WANG", "", "ca-douban", "", "TKN_NOTCONNECTDOUBANACCOUNT", nullptr,
       getDoubanbindUrl},
      {"sohu", "TKN_LOGIN_SOUHU", "TKN_LOGIN_SOUHU", "", "new_sohu", "", "TKN_NOTCONNECTSOUHUACCOUNT"},
      {"163", "TKN_LOGIN_WANGYI", "TKN_LOGIN_WANGYI", "", "new_easynet", "", "TKN_NOTCONNECT163CCOUNT"},
  };
  static const Service unknown{"", "", "", "", "", "", ""};
  for (const Service& each : all)
    if (key == each.key) return each;
  return unknown;
}

QString nameOf(const QString& key) { return kit::localized(service(key).name); }
QString titleOf(const QString& key) { return kit::localized(service(key).title); }

}  // namespace login
