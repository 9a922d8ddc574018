#include "resources/resources.h"

#include <QHash>

#include "kit/device.h"
#include "kit/text_table.h"
#include "resources/embedded.h"

namespace resources {
namespace {

QHash<QString, QString> readTable(const QString& language) {
  const QJsonObject rows = embedded::rows("strings/" + language + ".json");
  QHash<QString, QString> table;
  for (auto row = rows.begin(); row != rows.end(); ++row) table[row.key()] = row.value().toString();
  return table;
}

}  // namespace

QString text(const QString& key, const QString& language) {
  if (language != "en") {
    static const QHash<QString, QString> chinese = readTable("zh-Hans");
    return chinese.value(key);
  }
  static const QHash<QString, QString> english = readTable("en");
  return english.value(key);
}

void readAhead() {
  pictureNames();
  text({}, "en");
}

void install() {
  kit::setTextSource([](const QString& key) { return text(key, kit::device().language); });
  kit::setPictureSource(drawPicture);
}

}  // namespace resources
