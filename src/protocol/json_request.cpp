#include "protocol/json_request.h"

#include <mutex>

#include "core/app_state.h"
#include "core/log.h"
#include "core/tell.h"
#include "kit/text_table.h"
#include "protocol/command.h"
#include "protocol/exchange.h"
#include "protocol/properties.h"

using namespace protocol;

namespace {

constexpr int lastNumber = 30000;
std::mutex counting;

int beginCounted(const QByteArray& json) {
  const QString kept = core::redacted(QString::fromUtf8(json));  // a crash report will quote it
  const std::lock_guard hold(counting);
  const int number = appState().totalReq < lastNumber ? appState().totalReq + 1 : 1;
  appState().totalReq = number;
  appState().requestJson = kept;
  return number;
}

/// True for the third failure in a row. One that ends after a newer request has begun doesn't count.
bool endCounted(int number, bool failed) {
  const std::lock_guard hold(counting);
  if (failed && appState().totalReq != number) return false;
  appState().sendCount = failed ? appState().sendCount + 1 : 0;
  if (appState().sendCount <= 2) return false;
  appState().sendCount = 0;
  return true;
}

kit::http::Request commandPost(const QByteArray& json) {
  kit::http::Request request = post(json);
  request.headers.append({"X-Quarvo-UA", Properties::getHTTPUserAgent().toUtf8()});
  return request;
}

QJsonObject headers(const QString& userAgent) {
  return Data{{"ua", userAgent},
              {"lang", kit::localized("TKN_SERVER_LANGUAGE_ID")},
              {"iphone", Properties::getVersionP()},
              {"iphonesize", appState().screenSize()}}
      .value()
      .toObject();
}

}  // namespace

QJsonObject ZRJSONRequest::getHttpHeaderDictionary() { return headers(Properties::getHTTPUserAgent()); }
QJsonObject ZRJSONRequest::getHttpHeaderDictionaryToken() { return headers(Properties::getHTTPUserAgentToken()); }

Reply ZRJSONRequest::invokeService(const QJsonObject& envelope) {
  const QByteArray json = jsonText(envelope);
  const int number = beginCounted(json);
  const Exchange result = exchange(envelope["cmd"].toString(), commandPost(json));
  const bool isCancelled = result.http.failure == kit::http::Reply::Failure::Cancelled;
  if (!isCancelled && endCounted(number, !result.answer.arrived)) showTimeOutAlert();
  return result.answer;
}

Reply ZRJSONRequest::invokeServiceWithOutNetAlert(const QJsonObject& envelope) {
  return exchange(envelope["cmd"].toString(), commandPost(jsonText(envelope))).answer;
}

void ZRJSONRequest::showTimeOutAlert() { core::tell(kit::localized("TKN_CONNECTTIMEOUT")); }

Reply ZRJSONRequest::invokeService(const QJsonObject& envelope, const QString& cookie) {
  if (cookie.isNull()) return invokeService(envelope);
  kit::http::Request request = post(jsonText(envelope));
  request.headers.append({"Cookie", cookie.toUtf8()});
  return exchange(envelope["cmd"].toString(), request).answer;
}

QString ZRJSONRequest::getSessionCookie() {
  const QJsonObject headers{{"ua", Properties::getHTTPUserAgent()},
                            {"lang", kit::localized("TKN_SERVER_LANGUAGE_ID")}};
  const QJsonObject probe = envelope(Order::NoSid, "place_uploadstatus", {{"upload_id", "123456"}}, {}, headers);
  const QByteArray cookie = exchange("place_uploadstatus", post(jsonText(probe))).http.header("Set-Cookie");
  return cookie.isNull() ? QString() : QString::fromUtf8(cookie);
}
