#include <gmock/gmock.h>
#include <minizip/zip.h>
#include <sys/stat.h>

#include <QDateTime>
#include <QFile>
#include <QProcess>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <atomic>
#include <thread>

#include "kit/crypto.h"
#include "kit/files.h"
#include "kit/store.h"

namespace {

const QVariantMap everything{
    {"text", "a < b & \"c\"\r\n\ttab 漢字 😀"},
    {"empty", ""},
    {"number", -12345678901LL},
    {"real", 0.1},
    {"yes", true},
    {"no", false},
    {"data", QByteArray("\0\xff\x01", 3)},
    {"date", QDateTime(QDate(2014, 3, 9), QTime(8, 7, 6), Qt::UTC)},
    {"list", QVariantList{1LL, "two", QVariantMap{{"three", 3LL}}, QVariantList{}}},
};

QByteArray damaged(QByteArray data, QRandomGenerator& random) {
  for (int i = 0; i < 3; ++i) data[random.bounded(int(data.size()))] = char(random.bounded(256));
  return random.bounded(3) ? data : data.first(random.bounded(int(data.size())));
}

class ServicesFiles : public testing::Test {
 protected:
  QString path(const char* name) const { return folder_.filePath(name); }
  QTemporaryDir folder_;
};
using ServicesStore = ServicesFiles;

}  // namespace

TEST_F(ServicesFiles, PropertyListsAndArchivesKeepEveryKind) {
  ASSERT_TRUE(kit::writePropertyList(path("a.plist"), everything));
  EXPECT_EQ(kit::readPropertyList(path("a.plist")), everything);
  EXPECT_EQ(kit::unarchive(kit::archive(everything)), everything);
  EXPECT_EQ(QFile::permissions(path("a.plist")) & (QFile::ReadGroup | QFile::ReadOther), QFile::Permissions());
}

TEST_F(ServicesFiles, WhatHasNoPlaceInAPropertyListIsLeftOut) {
  const QVariantMap odd{{"null", QVariant::fromValue(nullptr)}, {"absent", QString()}, {"bell", QString("a\ab")}};
  ASSERT_TRUE(kit::writePropertyList(path("a.plist"), odd));
  EXPECT_EQ(kit::readPropertyList(path("a.plist")), (QVariantMap{{"bell", "ab"}}));
}

TEST_F(ServicesFiles, GarbageIsNoValueAndNoCrash) {
  ASSERT_TRUE(kit::writePropertyList(path("a.plist"), everything));
  const QByteArray list = kit::readFile(path("a.plist")), archive = kit::archive(everything);
  QRandomGenerator random(1);
  for (int i = 0; i < 500; ++i) {
    kit::unarchive(damaged(archive, random));
    if (i % 10) continue;
    QFile file(path("b.plist"));
    ASSERT_TRUE(file.open(QFile::WriteOnly));
    file.write(damaged(list, random));
    file.close();
    kit::readPropertyList(path("b.plist"));
  }
  EXPECT_FALSE(kit::unarchive("no archive").isValid());
  EXPECT_FALSE(kit::unarchive(archive.chopped(1)).isValid());
  EXPECT_FALSE(kit::readPropertyList(path("missing")).isValid());
  ASSERT_TRUE(kit::writeFile(path("deep"), "<plist>" + QByteArray("<array>").repeated(100'000)));
  EXPECT_FALSE(kit::readPropertyList(path("deep")).isValid());
}

TEST_F(ServicesFiles, WhatLayAmongTheCachesMovesOnce) {
  const auto write = [](const QString& folder, const char* name, const char* text) {
    kit::writeFile(folder + '/' + name, text);
  };
  const QString old = kit::cachesFolder(), now = kit::documentsFolder();
  write(old, "waiting/1", "picture");
  write(old, "waiting/2", "older");
  write(old, "accounts", "lin");
  write(now, "waiting/2", "newer");
  kit::moveToDocuments({"waiting", "accounts", "missing"});
  for (const auto& [name, text] :
       {std::pair("/waiting/1", "picture"), {"/waiting/2", "newer"}, {"/accounts", "lin"}})
    EXPECT_EQ(kit::readFile(now + name), text);
  EXPECT_FALSE(QFile::exists(old + "/accounts"));
  EXPECT_FALSE(QFile::exists(now + "/missing"));
}

TEST_F(ServicesFiles, UnzipStaysInItsFolder) {
  const auto zip = [this](const char* name, const QByteArray& entry, unsigned kind = 0) {
    const zipFile file = zipOpen64(path(name).toUtf8(), APPEND_STATUS_CREATE);
    for (const QByteArray& each : {QByteArray("sub/a.txt"), entry}) {
      zip_fileinfo about{};
      about.external_fa = each == entry ? kind << 16 : 0;
      zipOpenNewFileInZip(file, each, &about, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 9);
      zipWriteInFileInZip(file, "hello", 5);
      zipCloseFileInZip(file);
    }
    zipClose(file, nullptr);
    return path(name);
  };
  const QString good = zip("good.zip", "b.txt");
  EXPECT_TRUE(kit::unzip(good, path("out")));
  EXPECT_EQ(kit::readFile(path("out/sub/a.txt")), "hello");
  EXPECT_FALSE(kit::unzip(good, path("bad"), 9));
  for (const char* name : {"../evil.txt", "/tmp/evil.txt", "sub/../../evil.txt", "..\\evil.txt", "C:/evil.txt"})
    EXPECT_FALSE(kit::unzip(zip("bad.zip", name), path("bad"))) << name;
  EXPECT_FALSE(kit::unzip(zip("deep.zip", QByteArray("a/").repeated(1500) + "b"), path("bad")));
  EXPECT_FALSE(kit::unzip(zip("link.zip", "link", S_IFLNK | 0777), path("bad")));
  EXPECT_FALSE(QFile::exists(path("bad")));
  EXPECT_FALSE(kit::unzip(path("missing.zip"), path("bad")));
}

TEST(ServicesCrypto, KnownAnswers) {
  const QByteArray key("0123456789abcdefFEDCBA98");
  EXPECT_EQ(kit::tripleDesEncrypt("The quick brown fox", key).size(), 24);
  EXPECT_EQ(kit::tripleDesDecrypt(kit::tripleDesEncrypt("The quick brown fox", key), key), "The quick brown fox");
  EXPECT_EQ(
      kit::tripleDesEncrypt("The qufck brown fox jump", QByteArray::fromHex("0123456789ABCDEF23456789ABCDEF01"
                                                                            "456789ABCDEF0123"))
          .first(24)
          .toHex(),
      "a826fd8ce53b855fcce21c8112256fe668d5c05dd9b6b900");  // the example of NIST SP 800-67
  EXPECT_TRUE(kit::tripleDesEncrypt("x", "short key").isNull());
  EXPECT_TRUE(kit::tripleDesDecrypt("not a block", key).isNull());
  EXPECT_EQ(kit::md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_TRUE(QRegularExpression("^[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}$").match(kit::uuid()).hasMatch());
}

TEST_F(ServicesStore, KeepsValuesWithTheirKinds) {
  {
    kit::SettingsStore store(path("settings"));
    EXPECT_TRUE(store.setValue("all", everything));
    EXPECT_TRUE(store.setValue("gone", 1) && store.setValue("gone", QVariant()));
    EXPECT_TRUE(store.setValue("null", "x") && store.setValue("null", QString()));
    EXPECT_TRUE(store.setValue("empty", ""));
  }
  const kit::SettingsStore store(path("settings"));
  EXPECT_EQ(store.value("all"), everything);
  EXPECT_EQ(store.value("empty"), "");
  EXPECT_EQ(store.keys(), (QStringList{"all", "empty"}));
  EXPECT_EQ(QFile::permissions(path("settings")) & (QFile::ReadGroup | QFile::ReadOther), QFile::Permissions());
}

// Another process sees what one would find that starts after this one was ended.
TEST_F(ServicesStore, KeepsAllChangesOrNone) {
  kit::SettingsStore store(path("settings"));
  store.setValue("name", "lin");
  const kit::SettingsStore other(path("settings"));
  store.together([&] {
    store.setValue("name", "mei");
    store.setValue("password", "x");
    EXPECT_EQ(other.keys(), QStringList("name"));
    EXPECT_EQ(other.value("name"), "lin");
  });
  EXPECT_EQ(other.value("name"), "mei");
  EXPECT_EQ(other.value("password"), "x");
}

// In the file itself, in pages that came free, and in the log beside it.
TEST_F(ServicesStore, ShredsWhatWasRemovedOrReplaced) {
  kit::SettingsStore store(path("settings"));
  const auto isOnDisk = [this](const char* text) {
    for (const char* file : {"settings", "settings-wal", "settings-shm"})
      if (kit::readFile(path(file)).contains(text)) return true;
    return false;
  };
  store.setValue("long", QString("s3cret").repeated(20'000));  // drives the log into the file
  for (int i = 0; i < 500; ++i) store.setValue(QString::number(i), "s3cret");
  store.setValue("name", "lin");
  store.remove("long");
  for (int i = 0; i < 500; ++i) i % 2 ? store.remove(QString::number(i)) : store.setValue(QString::number(i), "");
  ASSERT_TRUE(isOnDisk("s3cret"));
  EXPECT_TRUE(store.shred());
  EXPECT_FALSE(isOnDisk("s3cret"));
  EXPECT_EQ(store.keys().size(), 251);
  EXPECT_EQ(store.value("name"), "lin");
}

TEST_F(ServicesStore, SetsABrokenFileAside) {
  {
    kit::SettingsStore store(path("settings"));
    for (int i = 0; i < 200; ++i) store.setValue(QString::number(i), QString(1000, 'x'));
  }
  QFile file(path("settings"));
  ASSERT_TRUE(file.open(QFile::ReadWrite) && file.seek(5000));
  file.write(QByteArray(100'000, '?'));
  file.close();
  kit::SettingsStore store(path("settings"));
  EXPECT_TRUE(store.keys().isEmpty());
  EXPECT_TRUE(store.setValue("new", 1));
  EXPECT_EQ(store.value("new"), 1);
  EXPECT_TRUE(QFile::exists(path("settings.broken")));
}

TEST_F(ServicesStore, LeavesAFileAloneThatOnlyCantBeOpenedNow) {
  kit::SettingsStore(path("settings")).setValue("queue", "a post");
  ASSERT_TRUE(QDir().mkdir(path("settings-wal")));  // as on a full disk: nothing can be made beside the file
  {
    kit::SettingsStore store(path("settings"));
    EXPECT_FALSE(store.setValue("queue", "none"));
  }
  ASSERT_TRUE(QDir().rmdir(path("settings-wal")));
  EXPECT_EQ(kit::SettingsStore(path("settings")).value("queue"), "a post");
}

TEST_F(ServicesStore, ManyThreadsWriteAndRead) {
  kit::SettingsStore store(path("settings"));
  std::atomic_int wrong = 0;
  std::vector<std::thread> threads;
  for (int t = 0; t < 6; ++t)
    threads.emplace_back([&, t] {
      for (int i = 0; i < 50; ++i) {
        const QString own = QString::number(t);
        wrong += !store.setValue(own, i) || store.value(own) != i ||
                 !store.setValue("shared", QString(5000, QChar('a' + t)));
        const QString shared = store.value("shared").toString();
        wrong += shared != QString(5000, shared[0]);
      }
    });
  for (auto& thread : threads) thread.join();
  EXPECT_EQ(wrong, 0);
}

// Runs in a process of its own, for the test below to kill.
TEST(ServicesStoreWriter, DISABLED_WritesAndTells) {
  kit::SettingsStore store(qEnvironmentVariable("SETTINGS_TO_WRITE"));
  for (int i = store.value("count").toInt() + 1;; ++i) {
    if (!store.setValue("page", QVariantList{i, QString(20'000 + i % 7 * 3000, 'x'), i})) return;
    if (!store.setValue("count", i)) return;
    printf("%d\n", i);
    fflush(stdout);
  }
}

TEST_F(ServicesStore, AKilledProgramLosesNothingItReportedDone) {
  auto environment = QProcessEnvironment::systemEnvironment();
  environment.insert("SETTINGS_TO_WRITE", path("settings"));
  int told = 0;
  for (int round = 1; round <= 8; ++round) {
    QProcess writer;
    writer.setProcessEnvironment(environment);
    writer.start("/proc/self/exe", {"--gtest_also_run_disabled_tests", "--gtest_filter=ServicesStoreWriter.*"});
    const int until = told + round * 5;
    const auto listen = [&] {
      while (writer.canReadLine()) told = std::max(told, writer.readLine().trimmed().toInt());
    };
    while (told < until && writer.waitForReadyRead()) listen();
    writer.kill();
    writer.waitForFinished();
    listen();
    ASSERT_GE(told, until);
    const kit::SettingsStore store(path("settings"));
    ASSERT_GE(store.value("count").toInt(), told);
    const QVariantList page = store.value("page").toList();
    ASSERT_EQ(page.size(), 3);
    ASSERT_EQ(page[0], page[2]);
    ASSERT_GE(page[0].toInt(), told);
  }
}
