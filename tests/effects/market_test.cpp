#include <gtest/gtest.h>
#include <zip.h>
#include <zlib.h>

#include <QFile>
#include <QTemporaryDir>
#include <QtEndian>

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "effects/image_filter_manage.h"
#include "effects/open.h"
#include "effects/zr_z_file_manage.h"
#include "kit/files.h"
#include "tests/support/scenes.h"
#include "tests/support/standin.h"
#include "tests/support/walk.h"

namespace {

ImageFilterManage& catalogue() { return ImageFilterManage::sharedImageFilterManage(); }

QByteArray zip(const QMap<QString, QByteArray>& files) {
  const QTemporaryDir folder;
  const QString path = folder.filePath("package.zip");
  const zipFile zip = zipOpen64(path.toUtf8().constData(), APPEND_STATUS_CREATE);
  for (auto file = files.begin(); file != files.end(); ++file) {
    zipOpenNewFileInZip(zip, file.key().toUtf8().constData(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED,
                        Z_BEST_COMPRESSION);
    zipWriteInFileInZip(zip, file->constData(), unsigned(file->size()));
    zipCloseFileInZip(zip);
  }
  zipClose(zip, nullptr);
  return kit::readFile(path);
}

/// The head of a PNG that claims this size; its pixels never come.
QByteArray pictureHead(quint32 side) {
  QByteArray head("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16), size(4, '\0');
  for (int i = 0; i < 4; ++i) size[i] = char(side >> (24 - 8 * i));
  head += size + size + QByteArray("\x08\x02\0\0\0", 5);
  const quint32 sum = qToBigEndian(quint32(crc32(0, reinterpret_cast<const Bytef*>(head.constData()) + 12, 17)));
  return head + QByteArray(reinterpret_cast<const char*>(&sum), 4) + QByteArray("\0\0\0\x01IDAT", 8);
}

struct Market : testing::Test {
  support::Standin server;
  support::Walk walk{std::make_shared<kit::Screen>()};

  void SetUp() override {
    preferences().setJsonServer(server.url());
    const QJsonValue login = server.ask("security_login", {{"username", "lin"}, {"password", "quarvo1"}})["data"];
    account::changeAccount([&] {
      session().userID = login["USER_ID"].toString();
      session().sessionID = login["sid"].toString();
    });
    effects::loadFilterData();
    effects::openEditor({.picture = photograph(scenes[3], 700)});
    ASSERT_TRUE(walk.sees("Original"));
  }
  void TearDown() override { account::changeAccount(); }

  /// By the last tile of the shelf.
  void open(const QString& more) {
    for (int i = 0; i < 30 && !walk.shows(more); ++i) walk.drag({300, 450}, {10, 450});
    walk.drag({300, 450}, {10, 450});
    walk.pass(3);  // it comes to rest
    walk.tap(more);
    ASSERT_TRUE(walk.reaches("FilterMarketController"));
  }
  void leave() {
    walk.pass(2.5);  // or Escape only puts the message away
    walk.press(Qt::Key_Escape);
    ASSERT_TRUE(walk.reaches("EditorController"));
  }
};

}  // namespace

TEST(Packages, BrokenAndHostileOnesChangeNothing) {
  ZRZFileManage& packages = ZRZFileManage::sharedZFileMaage();
  const QString url = "http://127.0.0.1:9/filter.zip";
  ASSERT_TRUE(packages.saveZfile(zip({{"filter.txt", R"({"zh": "好", "en": "Good", "glow": 0.5})"}}), url, "150"));
  ASSERT_EQ(catalogue().filter("150").recipe.glow, 0.5);

  const QByteArray name = R"("zh": "坏", "en": "Bad")";
  const std::pair<const char*, QByteArray> bad[] = {
      {"no zip", "nothing"},
      {"no description", zip({{"readme", "hello"}})},
      {"leads elsewhere", zip({{"../../filter.txt", "{" + name + "}"}})},
      {"a picture elsewhere", zip({{"filter.txt", "{" + name + R"(, "light": "../filter150/leak.png"})"}})},
      {"a picture that isn't there", zip({{"filter.txt", "{" + name + R"(, "frame": "frame.png"})"}})},
      {"a picture of 30,000 pixels",
       zip({{"filter.txt", "{" + name + R"(, "frame": "f.png"})"}, {"f.png", pictureHead(30'000)}})},
      {"a bomb", zip({{"filter.txt", "{" + name + "}"}, {"bomb", QByteArray(40 << 20, '\0')}})},
      {"numbers out of range", zip({{"filter.txt", "{" + name + R"(, "glow": 1e300})"}})}};
  for (const auto& [what, package] : bad) {
    EXPECT_FALSE(packages.saveZfile(package, url + what, "150")) << what;
    EXPECT_FALSE(effects::isPackageStored(url + what)) << what;
    EXPECT_EQ(catalogue().filter("150").recipe.glow, 0.5) << what;
  }
  EXPECT_FALSE(packages.saveZfile(zip({{"filter.txt", "{" + name + "}"}}), url + "3", "3"))
      << "one of the client's";
  catalogue().removeFilter("150");
}

TEST_F(Market, BringsFiltersAndSaysWhenOneIsDamaged) {
  open("More filters");
  ASSERT_TRUE(walk.sees("Sakura"));
  const int fault = server.fault({{"command", "package"}, {"do", "cut"}});
  walk.tap("Get");
  EXPECT_TRUE(walk.sees("Nothing was changed"));
  EXPECT_TRUE(catalogue().ownFilters().isEmpty());
  server.mend(fault);
  walk.tap("Get");
  ASSERT_TRUE(walk.sees("Remove"));
  EXPECT_TRUE(walk.until([&] { return server.received("v2_user_filteroperation").size() == 1; }));
  leave();
  EXPECT_TRUE(walk.sees("Sakura"));  // at the front
  catalogue().removeFilter("101");
}

TEST_F(Market, KnowsNewerOnesAndThoseOfAnotherDeviceAndKeepsTheirOrder) {
  open("More filters");
  walk.tap("Get");
  ASSERT_TRUE(walk.sees("Remove"));
  leave();
  ASSERT_TRUE(walk.sees("Sakura"));  // the shelf begins anew with it
  server.ask("v2_user_filteroperation", {{"filter_id", "103"}, {"action", "add"}}, session().sessionID());
  preferences().setStringWithKey("0", "filterversion.101");
  open("More filters");
  EXPECT_TRUE(walk.sees("Yours on another device"));
  walk.tap("Update");
  ASSERT_TRUE(walk.sees("Remove"));
  walk.tap("Get");
  ASSERT_TRUE(walk.until([] { return catalogue().ownFilters() == QStringList({"101", "103"}); }));
  leave();
  ASSERT_TRUE(walk.sees("Fog"));
  QJsonObject fresh = server.ask("v2_place_getnewfilter", {}, session().sessionID()).toObject();
  QJsonObject offers = fresh["data"].toObject();
  offers["version"] = "newest";
  fresh["data"] = offers;
  server.fault({{"command", "v2_place_getnewfilter"}, {"do", "answer"}, {"answer", fresh}, {"seconds", 1}});
  open("More filters");
  const QPointF first{150, 140};
  walk.hold(first, 1, [&] {
    EXPECT_TRUE(walk.until([] { return preferences().getStringWithKey("filterversion8") == "newest"; }));
    walk.until([looks = 0]() mutable { return ++looks > 50; });  // what has arrived waits for the finger
    for (int y = 10; y <= 80; y += 10) walk.mouse(QEvent::MouseMove, first + QPointF(0, y));
  });
  EXPECT_EQ(catalogue().ownFilters(), QStringList({"103", "101"}));

  // By keys, which stay with the row that moves
  for (int stop = 0; stop < 4; ++stop) walk.press(Qt::Key_Tab);  // back, heading, row, its button
  for (const auto& [key, order] : {std::pair(Qt::Key_Down, QStringList({"101", "103"})),
                                   {Qt::Key_Down, {"101", "103"}},
                                   {Qt::Key_Up, {"103", "101"}}}) {
    walk.Phone::press(key, Qt::ShiftModifier);
    walk.pass(0.2);
    EXPECT_EQ(catalogue().ownFilters(), order);
  }
  for (const char* id : {"101", "103"}) catalogue().removeFilter(id);
}

TEST_F(Market, BringsStickersToLayOnThePicture) {
  walk.tap("Stickers");
  open("More");
  walk.tap("Get");
  ASSERT_TRUE(walk.sees("Remove"));
  leave();
  const QImage before = walk.window().picture();
  walk.tap(QPointF(110, 440));
  EXPECT_TRUE(walk.until([&] { return difference(walk.window().picture(), before) > 0.1; }));
  catalogue().removeFilter("201");
}
