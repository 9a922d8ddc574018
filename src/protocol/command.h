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
  Pair(const char* key, const QString& value)
      : key(key), value(value.isNull() ? QJsonValue(QJsonValue::Undefined) : QJsonValue(value)) {}
  Pair(const char* key, const char* value) : key(key), value(QString::fromUtf8(value)) {}
  Pair(const char* key, const QJsonValue& value) : key(key), value(value) {}
  Pair(const char* key, const QJsonObject& value) : key(key), value(value) {}
  Pair(const char* key, const QJsonArray& value) : key(key), value(value) {}

  QString key;
  QJsonValue value;
};

/// A command's data. The list ends at its first absent value: servers rely on what is left out with it.
class Data {
 public:
  Data() = default;
  Data(std::initializer_list<Pair>);
  Data(const QJsonObject& whole) : members_(whole) {}
  static Data none();  // the envelope then has no "data"

  Data& then(const Pair&);  // the next of the list: left out when the list has ended
  Data& add(const Pair&);   // beside the list: left out only when it is absent itself
  QJsonValue value() const { return isNone_ ? QJsonValue(QJsonValue::Undefined) : QJsonValue(members_); }

 private:
  QJsonObject members_;
  bool ended_ = false, isNone_ = false;
};

/// The order of the envelope's members. It counts when the session id is absent: all after it is left out.
enum class Order { SidHeadersData, DataSidHeaders, SidDataHeaders, DataHeadersSid, HeadersSidData, NoSid };

QString percentEscaped(const QString&);  // what a URL can't hold; a null text stays null

QString userId();
QString sessionId();
QString signedInSessionId();  // "" unless the user stays signed in

QJsonObject envelope(Order, const QString& command, const Data&, const QString& sid = sessionId());
QJsonObject envelope(Order, const QString& command, const Data&, const QString& sid, const QJsonObject& headers);

/// Both wait for the answer. Counted failures lead to the time-out notice; quiet ones concern nobody.
Reply counted(Order, const QString& command, const Data&, const QString& sid = sessionId());
Reply quiet(Order, const QString& command, const Data&, const QString& sid = sessionId());

}  // namespace protocol
