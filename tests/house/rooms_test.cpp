#include <gtest/gtest.h>

#include <QDirIterator>
#include <QFile>
#include <QRegularExpression>

namespace {

const QStringList rooms =
    QString("kit resources core protocol richtext records screens login signup shell feed camera effects posting "
            "photo comments messages profile people square invite settings")
        .split(' ');

struct Include {
  QString by, room, file;  // by: "feed/posts_page.cpp"
};

QList<Include> includes(const QString& pattern) {
  const QRegularExpression line("^#include [\"<]([^\"<>]+)[\">]", QRegularExpression::MultilineOption);
  const QDir source(SOURCE_FOLDER "/src");
  QList<Include> all;
  QDirIterator files(source.path(), {pattern}, QDir::Files, QDirIterator::Subdirectories);
  while (files.hasNext()) {
    QFile file(files.next());
    EXPECT_TRUE(file.open(QFile::ReadOnly));
    auto found = line.globalMatch(QString::fromUtf8(file.readAll()));
    while (found.hasNext()) {
      const QString included = found.next().captured(1);
      all << Include{source.relativeFilePath(file.fileName()), included.section('/', 0, 0), included};
    }
  }
  return all;
}

}  // namespace

TEST(House, RoomsBelowAreReachedThroughTheirFrontDoor) {
  const auto all = includes("*.h") + includes("*.cpp");
  ASSERT_FALSE(all.isEmpty());
  for (const Include& include : all) {
    const auto from = rooms.indexOf(include.by.section('/', 0, 0)), to = rooms.indexOf(include.room);
    if (from < 0 || to <= from) continue;
    EXPECT_TRUE(include.file.endsWith("/open.h")) << qPrintable(include.by + " includes " + include.file);
  }
}

TEST(House, OnlyTheKitKnowsWhatItStandsOn) {
  const QRegularExpression native("^(QQuick|QQml|QtQuick|QtWebEngine|QMedia|QAudio|QVideo|QCamera|curl/|sqlite3)");
  for (const Include& include : includes("*.h") + includes("*.cpp"))
    EXPECT_TRUE(include.by.startsWith("kit/") || !native.match(include.file).hasMatch())
        << qPrintable(include.by + " includes " + include.file);
}
