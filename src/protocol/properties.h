#pragma once

#include <QString>

/// Where the server is, and how the client names itself to it. Addresses may hold "%@" for the caller to fill.
namespace Properties {

/// For this run only, and ahead of the ones chosen by hand; called before the first command. Without a path it is
/// the usual one on that host.
void useServer(const QString& url);

QString getJsonServerUrl();      // every command and upload
QString getMsgFocusServerUrl();  // the message web page
QString getXmlRpcServerUrl();
QString getWebServerUrl();
QString getProductJsonServer();
QString getProductReadyJsonServer();
QString getTermsAndConditionsUrl();
QString getHelpUrl();
QString getRatingUrl();       // where users say what they think of the client
QString getAuthCodeUrl();     // a picture with a code that only people can read
QString getNetworkTestUrl();  // whatever server has been chosen by hand
QString getApplyStarUrl();    // "%@": the user id

/// Web pages that log in with an outside service, or bind it to the account ("%@": the user id).
QString getThirdSnsUrl();
QString getQQloginUrl();
QString getQQbindUrl();
QString getTwitterloginUrl();
QString getTwitterbindUrl();
QString getFacebookloginUrl();
QString getFacebookbindUrl();
QString getQQZONEloginUrl();
QString getQQZONEbindUrl();
QString getKaixinbindUrl();
QString getDoubanbindUrl();
QString getRenRenloginUrl();
QString getRenRenBindUrl();

QString getNetStatus();  // "wifi" or "2g3g"
QString getVersionP();   // the system's version
QString platformP();     // the device's model
QString getCustId();
QString getVariant();
bool isQuarvoMap();
QString getHTTPUserAgent();
QString getHTTPUserAgentToken();  // with the push token: never log it

}  // namespace Properties
