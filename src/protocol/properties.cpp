#include "protocol/properties.h"

#include <QUrl>

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/device.h"
#include "kit/text_table.h"

namespace Properties {

namespace {

const QString apiHost = "https://api.quarvo.example";
const QString commandPath = "/vellic/quarvo/vellic/index.php";

QString serverOfThisRun;
QString serverByHand() { return serverOfThisRun.isNull() ? preferences().getJsonServer() : serverOfThisRun; }

QString chosen(const QString& byHand, const QString& builtIn) { return byHand.isNull() ? builtIn : byHand; }

QString pageOf(const QString& server, const QString& host, const QString& path) {
  return (server.isNull() ? host : QUrl(server).toString(QUrl::RemovePath | QUrl::RemoveQuery)) + path;
}

/// A server chosen by hand brings its own pages along.
QString page(const QString& host, const QString& path) { return pageOf(serverByHand(), host, path); }

QString service(const QString& path) { return Properties::getThirdSnsUrl() + "/vellic/webview/" + path; }

QString userAgent(const QString& lastWord) {
  const kit::Device& device = kit::device();
  return QString("IPHONE_QV/%1.%2 (customerid=%3,variant=%4,osversion=%5,devicetype=%6,%7)")
      .arg(device.appVersion, device.appBuild, getCustId(), getVariant(), getVersionP(), platformP(), lastWord);
}

}  // namespace

void useServer(const QString& url) {
  const bool isHost = QUrl(url).path().size() < 2;
  serverOfThisRun = isHost ? QUrl(url).resolved(commandPath).toString() : url;
}

QString getJsonServerUrl() { return chosen(serverByHand(), getProductJsonServer()); }
QString getMsgFocusServerUrl() {
  return chosen(serverByHand(), apiHost + "/vellic/quarvo/vellic/webview/index.php");
}
QString getXmlRpcServerUrl() {
  return chosen(preferences().getXmlRpcServer(), "https://rpc.quarvo.example/xmlservice.cgi");
}
QString getWebServerUrl() { return chosen(preferences().getWebServer(), "https://service.vellic.example/hb/e"); }
QString getProductJsonServer() { return apiHost + commandPath; }
QString getProductReadyJsonServer() { return "https://staging.quarvo.example:8081/vellic/index.php"; }

QString getTermsAndConditionsUrl() {
  return page("https://m.vellic.example", "/pub/web/hybrid/termsandconditions/index.php?lang=") +
         kit::localized("TKN_SERVER_LANGUAGE_ID");
}
QString getHelpUrl() { return page("https://www.vellic.example", "/iphonesupport"); }
QString getAuthCodeUrl() { return page("https://service.vellic.example", "/genauthcodenew.php"); }
QString getNetworkTestUrl() {
  return pageOf(serverOfThisRun, "https://m.vellic.example", "/pub/wap/network_test.php");
}
QString getRatingUrl() { return page("https://www.quarvo.example", "/rate"); }
QString getApplyStarUrl() {
  const bool english = kit::isEnglish();
  return page("https://m.quarvo.example", english ? "/enstar.php?id=%@" : "/star.php?id=%@");
}

QString getThirdSnsUrl() { return page("https://www.quarvo.example", ""); }
QString getQQloginUrl() { return service("qq2/index.php?en=qq2&uid=&action=authlogin"); }
QString getQQbindUrl() { return service("qq2/index.php?en=qq2&action=setsns&uid=%@"); }
QString getTwitterloginUrl() { return service("twitter/index.php?uid=&action=authlogin"); }
QString getTwitterbindUrl() { return service("twitter/index.php?action=setsns&uid=%@"); }
QString getFacebookloginUrl() { return service("facebook/index.php?uid=&action=authlogin"); }
QString getFacebookbindUrl() { return service("facebook/index.php?action=setsns&uid=%@"); }
QString getQQZONEloginUrl() { return service("qqzone/index.php?en=qqzone&uid=&action=authlogin"); }
QString getQQZONEbindUrl() { return service("qqzone/index.php?en=qqzone&action=setsns&uid=%@"); }
QString getKaixinbindUrl() { return service("kaixin/index.php?en=kaixin2&action=setsns&uid=%@"); }
QString getDoubanbindUrl() { return service("douban/index.php?en=douban&action=setsns&uid=%@"); }
// The server knows these two by the other service's key.
QString getRenRenloginUrl() { return service("renren2/index.php?en=qqzone&uid=&action=authlogin"); }
QString getRenRenBindUrl() { return service("renren2/index.php?en=qqzone&action=setsns&uid=%@"); }

QString getNetStatus() { return kit::network() == kit::Network::Wifi ? "wifi" : "2g3g"; }
QString getVersionP() { return kit::device().systemVersion; }
QString platformP() { return kit::device().model; }
QString getCustId() { return "ITC_01"; }
QString getVariant() { return "cots"; }
bool isQuarvoMap() { return false; }
QString getHTTPUserAgent() { return userAgent("nettype=" + getNetStatus()); }
QString getHTTPUserAgentToken() { return userAgent("GID=" + session().deviceToken()); }

}  // namespace Properties
