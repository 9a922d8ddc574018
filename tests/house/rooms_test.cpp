#include <gtest/gtest.h>

#include <QDirIterator>
#include <QFile>
#include <QProcess>
#include <QRegularExpression>

namespace {

const QStringList common = QString(COMMON).split(' ');  // from the ground up
const QStringList features = QString(FEATURES).split(' ');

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

// A common room includes nothing above it; the rooms of what a user does are equals.
TEST(House, RoomsAreReachedThroughTheirFrontDoor) {
  const auto all = includes("*.h") + includes("*.cpp");
  ASSERT_FALSE(all.isEmpty());
  const auto rooms = common + features;
  for (const Include& include : all) {
    const auto from = rooms.indexOf(include.by.section('/', 0, 0)), to = rooms.indexOf(include.room);
    if (from < 0 || to == from || (to < from && to < common.size())) continue;
    EXPECT_TRUE(from >= common.size() && include.file.endsWith("/open.h"))
        << qPrintable(include.by + " includes " + include.file);
  }
}

TEST(House, NothingOpensWhatIsOlder) {
  for (const Include& include : includes("*.h") + includes("*.cpp"))
    EXPECT_TRUE(include.by.contains("/older/") || !include.file.contains("/older/"))
        << qPrintable(include.by + " includes " + include.file);
}

TEST(House, OnlyTheKitKnowsWhatItStandsOn) {
  const QRegularExpression native("^(QQuick|QQml|QtQuick|QtWebEngine|QMedia|QAudio|QVideo|QCamera|curl/|sqlite3)");
  for (const Include& include : includes("*.h") + includes("*.cpp"))
    EXPECT_TRUE(include.by.startsWith("kit/") || !native.match(include.file).hasMatch())
        << qPrintable(include.by + " includes " + include.file);
}

TEST(House, TheKitKnowsNothingOfTheProduct) {
  QDirIterator files(SOURCE_FOLDER "/src/kit", QDir::Files, QDirIterator::Subdirectories);
  while (files.hasNext()) {
    QFile file(files.next());
    ASSERT_TRUE(file.open(QFile::ReadOnly));
    EXPECT_FALSE(file.readAll().toLower().contains("quarvo")) << qPrintable(file.fileName());
  }
}

// So that an editor that formats on saving changes nothing else.
TEST(House, CodeIsFormatted) {
  QStringList files{"--dry-run", "--Werror"};
  for (const char* folder : {"src", "tests", "standin", "measures", "resources", "tools"}) {
    QDirIterator found(QString(SOURCE_FOLDER "/") + folder, {"*.h", "*.cpp"}, QDir::Files,
                       QDirIterator::Subdirectories);
    while (found.hasNext()) files << found.next();
  }
  QProcess format;
  format.start("clang-format", files);
  ASSERT_TRUE(format.waitForFinished(120'000));
  EXPECT_EQ(format.exitCode(), 0) << format.readAllStandardError().left(2000).toStdString()
                                  << "\nclang-format -i sets it right.";
}
