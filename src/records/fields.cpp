#include "records/fields.h"

#include <QJsonArray>

namespace records {

QJsonArray objectsOf(const QJsonArray& list) {
  QJsonArray objects;
  for (const QJsonValue& value : list)
    if (value.isObject()) objects.append(value);
  return objects;
}

QStringList textsOf(const QJsonArray& list) {
  QStringList texts;
  for (const QJsonValue& value : list)
    if (value.isString()) texts.append(value.toString());
  return texts;
}

QString shownPart(const QString& text) {
  constexpr int most = 4000;  // far more than the eight lines that are ever laid out
  return text.left(most).trimmed();
}

}  // namespace records
