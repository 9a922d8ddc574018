#include "records/fields.h"

#include <QJsonArray>

#include "kit/text_table.h"

namespace records {

QString age(const QString& received) {
  const QString said = ZRUtilities::getTimeInterval(received);
  if (said.isNull()) return received;
  return said.startsWith('0') ? kit::localized("TKN_JUST_NOW") : said;
}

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
