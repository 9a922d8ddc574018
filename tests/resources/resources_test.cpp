#include "resources/resources.h"

#include <gtest/gtest.h>

#include <QDirIterator>
#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>
#include <QPainter>
#include <QRegularExpression>
#include <QSet>

#include "kit/geometry.h"

namespace {

const QString root = SOURCE_FOLDER;

QString read(const QString& path) {
  QFile file(path);
  return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
}

QStringList keysOf(const QString& language) {
  return QJsonDocument::fromJson(read(root + "/resources/strings/" + language + ".json").toUtf8()).object().keys();
}

/// What the program's own code names between quotes, and where.
QMap<QString, QString> namedInCode(const QString& pattern) {
  QMap<QString, QString> found;
  QDirIterator files(root + "/src", {"*.cpp", "*.h"}, QDir::Files, QDirIterator::Subdirectories);
  while (files.hasNext()) {
    const QString path = files.next(), code = read(path);
    auto matches = QRegularExpression(pattern).globalMatch(code);
    while (matches.hasNext()) found[matches.next().captured(1)] = path.mid(root.size() + 1);
  }
  return found;
}

QStringList placeholders(const QString& text) {
  QStringList all;
  auto matches = QRegularExpression("%(?:\\d+\\$)?(?:@|l*[du]|s|f|\\.\\d+f|\\d+)").globalMatch(text);
  while (matches.hasNext()) all << matches.next().captured();
  all.sort();
  return all;
}

}  // namespace

TEST(Strings, BothLanguagesSayTheSameThings) {
  const QStringList keys = keysOf("en");
  ASSERT_FALSE(keys.isEmpty());
  EXPECT_EQ(keys, keysOf("zh-Hans"));
  for (const QString& key : keys)
    EXPECT_EQ(placeholders(resources::text(key, "en")), placeholders(resources::text(key, "zh-Hans")))
        << qPrintable(key);
}

TEST(Strings, EveryKeyInTheCodeHasAText) {
  const auto named = namedInCode("\"(TKN_\\w+)\"");
  for (auto key = named.begin(); key != named.end(); ++key)
    EXPECT_FALSE(resources::text(key.key(), "en").isNull()) << qPrintable(key.key() + " in " + key.value());
}

TEST(Pictures, EveryNameInTheCodeIsDrawn) {
  const QStringList drawn = resources::pictureNames();
  const auto named = namedInCode("\"([A-Za-z0-9][\\w -]*)\\.png\"");
  for (auto name = named.begin(); name != named.end(); ++name)
    EXPECT_TRUE(drawn.contains(name.key())) << qPrintable(name.key() + ".png in " + name.value());
}

TEST(Pictures, NoNameHasTwoRows) {
  QHash<QString, QString> seen;
  QDirIterator files(root + "/resources/pictures", {"*.json"}, QDir::Files);
  while (files.hasNext()) {
    const QString path = files.next(), rows = read(path);
    EXPECT_TRUE(QJsonDocument::fromJson(rows.toUtf8()).isObject()) << qPrintable(path);
    auto names =
        QRegularExpression("^ *\"([^\"]+)\": *\\{", QRegularExpression::MultilineOption).globalMatch(rows);
    while (names.hasNext()) {
      const QString name = names.next().captured(1);
      EXPECT_FALSE(seen.contains(name)) << qPrintable(name + " in " + path + " and " + seen.value(name));
      seen[name] = path;
    }
  }
}

/// Every row draws something, at each ratio; the sheet is there to be looked at.
TEST(Pictures, ContactSheet) {
  const QStringList names = resources::pictureNames();
  constexpr int columns = 12, cell = 96;
  QImage sheet(columns * cell * 2, (names.size() / columns + 1) * cell * 2, QImage::Format_RGB32);
  sheet.setDevicePixelRatio(2);
  sheet.fill(QColor(0xD5, 0xDD, 0xE2));
  QPainter painter(&sheet);
  painter.setFont(kit::font(7));
  for (int i = 0; i < names.size(); ++i) {
    const kit::Picture picture = resources::drawPicture(names[i] + ".png", 2);
    const kit::Picture plain = resources::drawPicture(names[i], 1);
    ASSERT_FALSE(picture.isNull()) << qPrintable(names[i]);
    EXPECT_LE(plain.size().width() - picture.size().width(), 0.5);  // whole pixels
    QImage empty(picture.image.size(), picture.image.format());
    empty.fill(Qt::transparent);
    empty.setDevicePixelRatio(2);
    EXPECT_NE(picture.image, empty) << qPrintable(names[i] + " draws nothing");

    const QPointF at(i % columns * cell, i / columns * cell);
    const QSizeF fit = picture.size().width() > 88 || picture.size().height() > 74
                           ? picture.size().scaled(88, 74, Qt::KeepAspectRatio)
                           : picture.size();
    painter.drawImage(QRectF(at + QPointF(4, 4), fit), picture.image);
    painter.drawText(QRectF(at + QPointF(2, 78), QSizeF(cell - 4, 18)), Qt::TextWrapAnywhere, names[i]);
  }
  painter.end();
  EXPECT_TRUE(sheet.save(BUILD_FOLDER "/pictures.png"));
}
