#include <gmock/gmock.h>

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>

#include "core/account.h"
#include "core/app_state.h"
#include "core/cached_lists.h"
#include "core/image_file_manager.h"
#include "core/location_finder.h"
#include "core/older/data_base_mgr.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/uncaught_exception_handler.h"
#include "kit/files.h"
#include "kit/location.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

TEST(Settings, KeepTheirFormAndAnswerNothingWhenAbsent) {
  auto& settings = preferences();
  EXPECT_TRUE(settings.getIconUrl().isNull());
  settings.setIconUrl("");
  EXPECT_FALSE(settings.getIconUrl().isNull()) << "an empty text is a text";
  settings.setIconUrl({});
  EXPECT_TRUE(settings.getIconUrl().isNull());

  settings.setStringWithKey("true", "AutoLogin");
  EXPECT_FALSE(settings.getAutoLogin()) << "only TRUE means signed in";
  settings.setAutoLogin(true);
  EXPECT_EQ(settings.getStringWithKey("AutoLogin"), "TRUE");
  settings.setAutoLogin(false);

  settings.setDeviceToken("abc");
  appState().bolSendToken = false;
  EXPECT_TRUE(settings.getDeviceToken().isNull());
  appState().bolSendToken = true;
  EXPECT_EQ(settings.getDeviceToken(), "abc");

  EXPECT_FALSE(settings.getCustomShares());
  settings.setCustomShares({"sina2", "facebook", "twitter", "qq2"});
  EXPECT_EQ(*settings.getCustomShares(), QStringList({"sina2", "qq2"}));
  EXPECT_EQ(settings.getValue("customShares1").toList().size(), 4);

  const QDateTime now = QDateTime::fromSecsSinceEpoch(1383613507);
  EXPECT_EQ(settings.stringFromDate(now), "2013-11-05 01:05:07");
  EXPECT_EQ(settings.dateFromString(settings.stringFromDate(now)), now);
  EXPECT_FALSE(settings.dateFromString("yesterday").isValid());
}

TEST(Settings, WhatBelongsToAUserStaysApart) {
  session().userID = "1";
  preferences().setNoFirstRunInVersion7(true);
  QVariantList people;
  for (int i = 0; i < 25; ++i) people.append(QString::number(i));
  preferences().setStringWithKey(people, "1ateds1");
  preferences().setTop20Ated();
  EXPECT_EQ(preferences().getValue("1ateds1").toList(), people.mid(0, 20));
  session().userID = "2";
  EXPECT_FALSE(preferences().getNoFirstRunInVersion7());
}

TEST(Session, PageChainIsHandedOverWholeAndNeverTwice) {
  preferences().setStringWithKey("Feed,Photo;", "UP_ACTION");  // the run before had no poll any more
  const auto keeps = [](const QString& chain) {                // a moment later
    while (preferences().getStringWithKey("UP_ACTION") != chain) QCoreApplication::processEvents();
  };
  session().addAppearArray("StructViewController");
  session().addDisArray("Feed");
  session().addAppearArray("Photo");
  session().addDisArray("Feed");
  session().addDisArray("Photo");
  session().addAction("Photo", "Feed");
  keeps("Feed,Photo;Feed,Photo;Photo,Feed;");  // the shell is no page
  EXPECT_EQ(session().uploadSave(), "Feed,Photo;Feed,Photo;Photo,Feed;");
  preferences().removeStringWithKey("UP_ACTION");  // a poll has sent it
  EXPECT_TRUE(session().uploadSave().isNull());
  session().addAction("Feed", "Square");
  keeps("Feed,Square;");
}

TEST(Session, TellsTheDevicesPlaceOrTheServersOrNone) {
  session().gpsLocation = QGeoCoordinate();
  session().serverLocation = QGeoCoordinate();
  EXPECT_EQ(session().getLat(), "0.000000");
  session().serverLocation = QGeoCoordinate(31.5, 121.25);
  EXPECT_EQ(session().getLon(), "121.250000");
  session().gpsLocation = QGeoCoordinate(-33.123456, 151);
  EXPECT_EQ(session().getLat(), "-33.123456");
}

TEST(Account, NothingOfTheUserBeforeOutlivesAChange) {
  session().userID = "1";
  session().sessionID = "secret";
  session().password = "form";
  session().sinaaccess_token = "token";
  appState().at7Num = "3";
  session().upBGstatus = 1;
  session().addAction("Feed", "Photo");
  const QStringList settings{"GOOD_SET", "customShares1", "contacts", "uploadContact", "meHeadBG", "iconUrl"};
  for (const QString& key : settings) preferences().setStringWithKey("1", key);
  QString seen;
  static std::function<void()> forget;  // rooms register for good
  account::onChange([] { forget(); });
  forget = [&] { seen = session().userID(); };

  bool late = false, done = false;
  account::work([] {}, [&] { late = true; });
  account::changeAccount([] { session().userID = "2"; });
  forget = [] {};
  EXPECT_EQ(seen, "1") << "rooms still see whom they forget";
  EXPECT_EQ(session().userID(), "2");
  EXPECT_EQ(session().upBGstatus(), 0) << "else a picture of the one before would be shown";
  for (const QString& left : {session().sessionID(), session().password(), session().sinaaccess_token(),
                              appState().at7Num, session().uploadSave()})
    EXPECT_TRUE(left.isNull());
  for (const QString& key : settings)
    EXPECT_TRUE(preferences().getStringWithKey(key).isEmpty()) << key.toStdString();
  account::work([] { return 1; }, [&](int) { done = true; });
  while (!done) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  EXPECT_FALSE(late);
  account::changeAccount([] { session().userID = "1"; });
  EXPECT_EQ(preferences().getStringWithKey("customShares1"), "1") << "who is back shares to the same services";
  account::changeAccount();
}

TEST(LinkedServices, AreKnownWhateverFormTheServerGivesThem) {
  const auto service = [](const char* key, const QJsonValue& linked) {
    return QJsonObject{{"en", key}, {"zh", "名"}, {"is_connected", linked}};
  };
  lists::keepServices({service("a", true), service("b", "true"), service("c", "YES"), service("d", 2),
                       service("e", "0"), service("f", false), QJsonObject{{"en", "g"}}});
  EXPECT_EQ(lists::linkedServices(), QStringList({"a", "b", "c", "d"}));
  lists::setLinked("a", false);
  lists::setLinked("f", true);
  lists::setLinked("sina2", true);
  EXPECT_EQ(lists::linkedServices(), QStringList({"b", "c", "d", "f", "sina2"}));
  EXPECT_EQ(session().bindSina(), "true");
  const QVariantList stored = lists::read(lists::services).toList();
  EXPECT_EQ(stored[0].toMap(), QVariantMap({{"en", "a"}, {"zh", "名"}, {"is_connected", "0"}}));
  EXPECT_EQ(stored[1].toMap()["is_connected"], QVariant("1")) << "other readers know this form alone";
  account::changeAccount();
  EXPECT_TRUE(lists::linkedServices().isEmpty());
}

TEST(UploadFiles, NumbersNeverMeanNoneNorTakeAWaitingPicture) {
  auto& files = ImageFileManager::sharedImageFileManager();
  const kit::Picture picture(QImage(8, 8, QImage::Format_RGB32));
  EXPECT_TRUE(files.getCurrentUploadImageIndex().isNull());
  EXPECT_EQ(files.saveImageToUploadCache(picture), 1);
  EXPECT_EQ(files.getCurrentUploadImageIndex(), "1");
  EXPECT_TRUE(files.getNextVideoPath().endsWith("/2.mov"));
  ASSERT_TRUE(kit::writeFile(files.imageDataFilePath() + "/2.mov", "clip"));

  preferences().setStringWithKey("999", "upindex");
  EXPECT_EQ(files.keepForUpload(picture), "3") << "1 and 2 are still waiting";
  EXPECT_EQ(files.getVideoAsDataFromImageDirectory("2"), "clip");
  EXPECT_TRUE(files.deleteImageFromImageDirectoryByName("2"));
  EXPECT_FALSE(QFile::exists(files.imageDataFilePath() + "/2.mov"));
  ASSERT_TRUE(kit::writeFile(files.recordingPath("2"), "voice"));
  preferences().setStringWithKey("1", "upindex");
  EXPECT_EQ(files.keepForUpload(picture), "4") << "an old voice note would go out with it";
  EXPECT_TRUE(files.deleteImageFromImageDirectoryByName("2"));
  EXPECT_FALSE(QFile::exists(files.recordingPath("2")));

  for (int number = 1; number <= 999; ++number)
    EXPECT_TRUE(QFile(QString("%1/%2").arg(files.imageDataFilePath()).arg(number)).open(QFile::WriteOnly));
  QFile oldest(files.imageDataFilePath() + "/500"), older(files.imageDataFilePath() + "/600");
  ASSERT_TRUE(oldest.open(QFile::ReadWrite) && older.open(QFile::ReadWrite));
  oldest.setFileTime(QDateTime::fromSecsSinceEpoch(1000), QFile::FileModificationTime);
  older.setFileTime(QDateTime::fromSecsSinceEpoch(2000), QFile::FileModificationTime);
  preferences().setUploadArray(QVariantList{QVariantMap{{"imagedata", "500"}}});
  EXPECT_EQ(files.keepForUpload(picture), "600");
  older.close();
  older.setFileName(files.imageDataFilePath() + "/601");
  ASSERT_TRUE(older.open(QFile::ReadWrite));
  older.setFileTime(QDateTime::fromSecsSinceEpoch(2000), QFile::FileModificationTime);
  files.clearImageDirectory();
  EXPECT_FALSE(older.exists());
  EXPECT_TRUE(oldest.exists()) << "it waits";
  EXPECT_TRUE(QFile::exists(files.imageDataFilePath() + "/602")) << "it may still be composed";
  preferences().setUploadArray({});
  EXPECT_TRUE(files.keepForUpload({}).isNull());
}

namespace {

struct Seeker : ZRLocationFinderDelegate {
  std::vector<QGeoCoordinate> told;
  int errors = 0;
  void isUpdatingLocation(const QGeoCoordinate& fix, const QGeoCoordinate&) override { told.push_back(fix); }
  void updateLocationError(const QString&) override { ++errors; }
};

}  // namespace

TEST(Location, SettlesOnTwoFixesThatAgreeAndNeverKeepsAnybodyWaiting) {
  kit::clock::useManual(true);
  auto& finder = ZRLocationFinder::sharedZRLocationFinder();
  const auto first = std::make_shared<Seeker>(), second = std::make_shared<Seeker>();
  const auto start = [&](std::vector<QGeoCoordinate> places, const std::shared_ptr<Seeker>& seeker) {
    kit::setLocation(std::make_unique<kit::ScriptedLocation>(std::move(places), 1));
    finder.startUpdateLocationNew(seeker);
  };

  start({{31, 121}, {31.0002, 121}, {31.00025, 121}}, first);
  finder.startUpdateLocationNew(second);
  EXPECT_TRUE(second->told.empty()) << "there is no place to tell yet";
  kit::clock::advance(2.5);
  EXPECT_TRUE(finder.finderIsWorking());
  kit::clock::advance(3);
  EXPECT_FALSE(finder.finderIsWorking());
  EXPECT_THAT(second->told, ElementsAre(QGeoCoordinate(31.00025, 121)));
  EXPECT_EQ(session().gpsLocation(), QGeoCoordinate(31.00025, 121));
  EXPECT_EQ(first->told, second->told);

  struct Silent : kit::LocationSource {
    bool isEnabled() const override { return true; }
    void start() override {}
    void stop() override {}
  };
  kit::setLocation(std::make_unique<Silent>());
  finder.startUpdateLocationNew(first);
  kit::clock::advance(60);
  EXPECT_EQ(first->errors, 1);

  finder.startUpdateLocationNew(second);
  EXPECT_EQ(second->errors, 1) << "asked again soon, it says so at once";
  kit::clock::advance(300);

  start({{40, 116}}, first);
  kit::clock::advance(60);
  EXPECT_EQ(first->told.back(), QGeoCoordinate(40, 116)) << "a desktop may tell its place only once";
  kit::clock::useManual(false);
}

TEST(CrashReport, IsLeftBehindWithoutSecrets) {
  appState().requestJson = QString(R"({"cmd":"security_login","sid":"s3cret","data":{"password":"s3cret"}})");
  ZRUncaughtExceptionHandler::setDefaultHandler("IPHONE_QV/7.0 (GID=s3cret)");
  const auto fall = [] { throw std::runtime_error("the roof fell in"); };
  const auto crash = [&]() noexcept { fall(); };
  EXPECT_DEATH(crash(), "");
  const QByteArray report = kit::readFile(ZRUncaughtExceptionHandler::reportFile());
  EXPECT_THAT(report.toStdString(), HasSubstr("JsonRequst:{\"command\":\"security_login\""));
  EXPECT_THAT(report.toStdString(), HasSubstr("name:\nstd::runtime_error\nreason:\nthe roof fell in\ncallStack"));
  EXPECT_THAT(report.toStdString(), Not(HasSubstr("s3cret")));
  const auto others = QFile::ReadGroup | QFile::ReadOther;
  EXPECT_FALSE(QFile::permissions(ZRUncaughtExceptionHandler::reportFile()) & others);
}

TEST(SmallDatabase, TellsTheTruthWhateverTheKeysHold) {
  auto& database = ZRDataBaseMgr::sharedZRDataBaseMgr();
  const QString key = "o'clock\"; DROP TABLE jsondata; --";
  EXPECT_TRUE(database.insertRecord(key, "[1]"));
  EXPECT_TRUE(database.insertRecord(key, "[2]"));
  EXPECT_EQ(database.queryRecord(key), "[2]");
  EXPECT_TRUE(database.insertImage(key, "/picture"));
  EXPECT_TRUE(database.deleteRecord(key));
  EXPECT_TRUE(database.queryRecord(key).isNull());
  EXPECT_TRUE(database.flush());
  EXPECT_EQ(database.imageCount(), 1);

  database.closeDatabase();
  const QString file = kit::cachesFolder() + "/datacache.sqlite3";
  for (const char* part : {"", "-wal", "-shm"}) QFile::remove(file + part);
  ASSERT_TRUE(QDir().mkdir(file));
  EXPECT_FALSE(database.flush());
  EXPECT_FALSE(database.insertRecord(key, "[3]"));
  ASSERT_TRUE(QDir().rmdir(file));
  ASSERT_TRUE(kit::writeFile(file, QByteArray(5000, 'x')));
  EXPECT_TRUE(database.flush()) << "a damaged one is made anew";
}
