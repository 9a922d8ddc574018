#include "protocol/command.h"

#include <QUrl>

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "protocol/json_center.h"
#include "protocol/json_request.h"

namespace protocol {

Data::Data(std::initializer_list<Pair> pairs) {
  for (const Pair& pair : pairs) then(pair);
}

Data Data::none() {
  Data nothing;
  nothing.isNone_ = true;
  return nothing;
}

Data& Data::then(const Pair& pair) {
  ended_ = ended_ || pair.value.isUndefined();
  return ended_ ? *this : add(pair);
}

Data& Data::add(const Pair& pair) {
  if (!pair.value.isUndefined()) members_.insert(pair.key, pair.value);
  return *this;
}

QString percentEscaped(const QString& text) {
  return text.isNull() ? text : QString::fromLatin1(QUrl::toPercentEncoding(text, "!$&'()*+,/:;=?@"));
}

QString userId() { return session().userID(); }
QString sessionId() { return session().sessionID(); }
QString signedInSessionId() { return preferences().getAutoLogin() ? sessionId() : QString(""); }

QJsonObject envelope(Order order, const QString& command, const Data& content, const QString& sessionId,
                     const QJsonObject& header) {
  const Pair cmd("cmd", command), sid("sid", sessionId), headers("headers", header), data("data", content.value());
  const auto members = [&]() -> Data {
    switch (order) {
      case Order::SidHeadersData:
        return {cmd, sid, headers, data};
      case Order::DataSidHeaders:
        return {cmd, data, sid, headers};
      case Order::SidDataHeaders:
        return {cmd, sid, data, headers};
      case Order::DataHeadersSid:
        return {cmd, data, headers, sid};
      case Order::HeadersSidData:
        return {cmd, headers, sid, data};
      case Order::NoSid:
        break;
    }
    return {cmd, headers, data};
  };
  return members().value().toObject();
}

QJsonObject envelope(Order order, const QString& command, const Data& data, const QString& sid) {
  return envelope(order, command, data, sid, ZRJSONRequest::getHttpHeaderDictionary());
}

Reply counted(Order order, const QString& command, const Data& data, const QString& sid) {
  return ZRJsonCenter::getBasiceReq(envelope(order, command, data, sid));
}

Reply quiet(Order order, const QString& command, const Data& data, const QString& sid) {
  return ZRJsonCenter::getBasiceReqWithoutAlert(envelope(order, command, data, sid));
}

}  // namespace protocol
