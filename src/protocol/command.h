#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QJsonValue>
#include <QString>
#include <initializer_list>

#include "core/reply.h"

/// What every server command is made of: ordered pairs, an envelope, and a sender.
namespace protocol {

/// A key with its value. A null text is absent; "" is a text.
struct Pair {
  Pair(const char* key, const QString& value) : key(key), value(value.isNull() ? absent() : QJsonValue(value)) {}
  Pair(const char* key, const char* value) : key(key), value(QString::fromUtf8(value)) {}
  Pair(const char* key, const QJsonValue& value) : key(key), value(value) {}
  Pair(const char* key, const QJsonObject& value) : key(key), value(value) {}
  Pair(const char* key, const QJsonArray& value) : key(key), value(value) {}

  static QJsonValue absent() { return QJsonValue(QJsonValue::Undefined); }

  QString key;
  QJsonValue value;
};

/// A command's data. The list ends at its first absent value: servers rely on what is left out with it.
class Data {
 public:
  Data() = default;
  Data(std::initializer_list<Pair>);
  Data(const QJsonObject& whole) : value_(whole) {}
  static Data none();                                // the envelope then has no "data" at all

  Data& add(const Pair&);                            // only when its value is there; cuts nothing off
  const QJsonValue& value() const { return value_; }

 private:
  QJsonValue value_ = QJsonObject();
};

/// The order of the envelope's members, which counts when the session id is absent: all after it is left out.
enum class Order { SidHeadersData, DataSidHeaders, SidDataHeaders, DataHeadersSid, HeadersSidData, NoSid };

QString sessionId();
QString signedInSessionId();                         // "" unless the user is signed in for good
QString userId();

QJsonObject envelope(Order, const char* command, const Data&, const QString& sid = sessionId());
QJsonObject envelope(Order, const char* command, const Data&, const QString& sid, const QJsonObject& headers);

/// Failures of counted commands lead to the time-out notice; those of quiet ones are nobody's concern.
Reply counted(Order, const char* command, const Data&, const QString& sid = sessionId());
Reply quiet(Order, const char* command, const Data&, const QString& sid = sessionId());

}  // namespace protocol
