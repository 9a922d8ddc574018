#include "core/reply.h"

#include <cmath>

namespace reply {
namespace {

QJsonValue member(const QJsonValue& from, const QString& key) { return from.toObject().value(key); }

QString written(const QJsonValue& value) {
  if (value.isString()) return value.toString().isNull() ? QString("") : value.toString();
  if (!value.isDouble()) return {};
  const double number = value.toDouble();
  const bool whole = std::floor(number) == number && std::abs(number) < 1e15;
  return whole ? QString::number(value.toInteger()) : QString::number(number, 'g', 15);
}

}  // namespace

QString text(const QJsonValue& from, const QString& key) { return written(member(from, key)); }

QString text(const QJsonValue& from, const QString& key, const QString& otherwise) {
  const QString found = text(from, key);
  return found.isNull() ? otherwise : found;
}

double number(const QJsonValue& from, const QString& key, double otherwise) {
  const QJsonValue value = member(from, key);
  if (value.isBool()) return value.toBool();
  if (!value.isString()) return value.toDouble(otherwise);
  bool good = false;
  const double number = value.toString().trimmed().toDouble(&good);
  return good && std::isfinite(number) ? number : otherwise;
}

int integer(const QJsonValue& from, const QString& key, int otherwise) {
  const double value = std::trunc(number(from, key, otherwise));
  return std::abs(value) <= 2147483647.0 ? int(value) : otherwise;
}

bool flag(const QJsonValue& from, const QString& key) {
  const QJsonValue value = member(from, key);
  if (!value.isString()) return value.toBool(value.toDouble() != 0);
  const QString word = value.toString().trimmed().toLower();
  return word == u"true" || word == u"yes" || number(from, key) != 0;
}

QJsonArray list(const QJsonValue& from, const QString& key) { return member(from, key).toArray(); }
QJsonObject object(const QJsonValue& from, const QString& key) { return member(from, key).toObject(); }

bool has(const QJsonValue& from, const QString& key) {
  const QJsonValue value = member(from, key);
  return !value.isUndefined() && !value.isNull();
}

}  // namespace reply
