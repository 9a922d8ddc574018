#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>

/// The one way to read what a server sent. A member that is missing, null or of another kind is absent:
/// a null text, no list, no object. Nothing a server sends can make a reader fail.
namespace reply {

QString text(const QJsonValue& from, const QString& key);  // also of a number; null: absent, "": a text
QString text(const QJsonValue& from, const QString& key, const QString& otherwise);
double number(const QJsonValue& from, const QString& key, double otherwise = 0);  // also from a decimal text
int integer(const QJsonValue& from, const QString& key, int otherwise = 0);
bool flag(const QJsonValue& from, const QString& key);  // true, a number but 0, "true", "yes", "1" in any case
QJsonArray list(const QJsonValue& from, const QString& key);
QJsonObject object(const QJsonValue& from, const QString& key);
bool has(const QJsonValue& from, const QString& key);  // there, and not null

}  // namespace reply

/// What came back for a command: nothing at all, or the server's answer.
struct Reply {
  bool arrived = false;
  QJsonObject json;

  bool ok() const { return arrived && reply::integer(json, "rsp") == 1; }
  QString message() const { return reply::text(json, "msg"); }
  bool isLoginOver() const { return reply::text(json, "code") == "000001"; }  // it must begin anew
  QJsonValue data() const { return json.value("data"); }
};
