#include <gmock/gmock.h>
#include <turbojpeg.h>

#include <QBuffer>
#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QHash>
#include <QImageWriter>
#include <QTcpServer>
#include <QTcpSocket>
#include <QtEndian>
#include <barrier>
#include <thread>

#include "core/image_net_manager.h"
#include "core/picture_decoder.h"
#include "core/preference_manager.h"
#include "core/webp_image.h"
#include "kit/files.h"
#include "kit/tasks.h"

using testing::Each;
using testing::ElementsAre;
using Kind = ImageDownloadItem::Kind;

namespace {

void spinUntil(const std::function<bool()>& done) {
  while (!done()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

/// Whether something stays as it is can only be told by letting everything that was begun come to its end: once
/// all workers stand in the same place, none has anything older to do.
void settle() {
  const int workers = std::max(4, int(std::thread::hardware_concurrency()));
  for (int round = 0; round < 3; ++round) {
    const auto place = std::make_shared<std::barrier<>>(workers);
    int left = workers;
    for (int each = 0; each < workers; ++each) kit::work([place] { place->arrive_and_wait(); }, [&] { --left; });
    spinUntil([&] { return left == 0; });
  }
}

QImage photograph(int width = 400, int height = 300) {
  QImage image(width, height, QImage::Format_RGB32);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) image.setPixel(x, y, qRgb(x * 255 / width, y * 255 / height, (x * y) % 251));
  return image;
}

QByteArray ok(const QByteArray& body, qsizetype announced = -1) {
  return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " +
         QByteArray::number(announced < 0 ? body.size() : announced) + "\r\n\r\n" + body;
}

/// Serves on the main thread, so that a test sees each request and decides when it is answered.
class PictureServer : public QTcpServer {
 public:
  PictureServer() {
    listen(QHostAddress::LocalHost);
    connect(this, &QTcpServer::newConnection, [this] {
      while (QTcpSocket* guest = nextPendingConnection())
        connect(guest, &QTcpSocket::readyRead, [this, guest] { asked(guest); });
    });
  }
  QString url(const QString& path) const { return QString("http://127.0.0.1:%1/%2").arg(serverPort()).arg(path); }
  void releaseOne() {
    const auto [guest, path] = waiting.front();
    waiting.erase(waiting.begin());
    reply(guest, path);
  }
  void release() {
    holding = false;
    for (const auto& [guest, path] : std::exchange(waiting, {})) reply(guest, path);
  }

  QHash<QString, int> requests;
  int running = 0, most = 0;
  bool holding = false;
  std::function<QByteArray(const QString& path)> answer;
  std::vector<std::pair<QTcpSocket*, QString>> waiting;

 private:
  void asked(QTcpSocket* guest) {
    const QString path = guest->readAll().split(' ').value(1).mid(1);
    ++requests[path];
    most = std::max(most, ++running);
    if (holding)
      waiting.emplace_back(guest, path);
    else
      reply(guest, path);
  }
  void reply(QTcpSocket* guest, const QString& path) {
    --running;
    guest->write(answer(path));
    guest->disconnectFromHost();
  }
};

/// Red on the left, blue on the right.
QImage twoColors() {
  QImage image(400, 300, QImage::Format_RGB32);
  image.fill(Qt::red);
  for (int y = 0; y < 300; ++y)
    std::fill_n(reinterpret_cast<QRgb*>(image.scanLine(y)) + 200, 200, qRgb(0, 0, 255));
  return image;
}

QByteArray jpegHeldAs(QImageIOHandler::Transformations held) {
  QByteArray data;
  QBuffer buffer(&data);
  QImageWriter writer(&buffer, "jpeg");
  writer.setTransformation(held);
  writer.write(twoColors());
  return data;
}

/// As print shops send them: four inks, of which all is white and none is black.
QByteArray jpegInInks() {
  const QImage image = twoColors();
  std::vector<uchar> inks;
  for (int y = 0; y < image.height(); ++y)
    for (int x = 0; x < image.width(); ++x) {
      const QRgb color = image.pixel(x, y);
      inks.insert(inks.end(), {uchar(qRed(color)), uchar(qGreen(color)), uchar(qBlue(color)), 255});
    }
  uchar* data = nullptr;
  unsigned long size = 0;
  const tjhandle encoder = tjInitCompress();
  tjCompress2(encoder, inks.data(), image.width(), 0, image.height(), TJPF_CMYK, &data, &size, TJSAMP_444, 90, 0);
  const QByteArray jpeg(reinterpret_cast<const char*>(data), qsizetype(size));
  tjFree(data);
  tjDestroy(encoder);
  return jpeg;
}

struct PicturesTest : testing::Test {
  PictureServer server;
  const QByteArray jpeg = core::encodeJpeg(photograph(), 80);
  ImageNetManager& net = ImageNetManager::sharedImageNetManager();
  std::vector<std::shared_ptr<void>> wishes;
  int shown = 0, failed = 0;

  void SetUp() override {
    server.answer = [this](const QString&) { return ok(jpeg); };
  }
  void want(const QString& path, Kind kind = Kind::Ordinary, QSizeF size = {32, 24}) {
    wishes.push_back(ImageNetManager::want(
        {.url = server.url(path), .kind = kind, .shown = size, .failed = [this] { ++failed; }},
        [this](const kit::Picture& picture) { shown += !picture.isNull(); }));
  }
  void answered(int count) {
    spinUntil([&] { return shown + failed >= count; });
  }
};

}  // namespace

TEST_F(PicturesTest, AQuicklyScrolledListFetchesEachAddressOnceAndTwoAtATime) {
  constexpr int count = 500;
  for (int row = 0; row < count; ++row) {
    want(QString("row%1.jpg").arg(row));
    want(QString("row%1.jpg").arg(row / 2));
  }
  answered(2 * count);
  EXPECT_EQ(shown, 2 * count);
  EXPECT_EQ(server.requests.size(), count);
  EXPECT_THAT(server.requests.values(), Each(1));
  EXPECT_LE(server.most, 2);

  shown = 0;
  for (int row = 0; row < count; ++row) want(QString("row%1.jpg").arg(row), Kind::Ordinary, {64, 48});
  answered(count);
  EXPECT_THAT(server.requests.values(), Each(1)) << "what is on disk is not fetched again";
}

TEST_F(PicturesTest, WhatCannotBeShownIsNeitherShownNorKeptAndNobodyWaitsForIt) {
  const QHash<QString, QByteArray> broken = {
      {"cut-off.jpg", ok(jpeg.left(2000), jpeg.size())},
      {"half.jpg", ok(jpeg.left(jpeg.size() / 2))},
      {"page.jpg", ok("<html>Not a picture</html>")},
      {"missing.jpg", "HTTP/1.1 404 Not Found\r\nConnection: close\r\nContent-Length: 0\r\n\r\n"},
      {"nothing.jpg", ""},
      {"half.webp", ok(WebPImage::encodeImage(photograph()).left(3000))},
  };
  server.answer = [&](const QString& path) { return broken.value(path, ok(jpeg)); };
  for (const Kind kind : {Kind::Ordinary, Kind::Small})
    for (const QString& path : broken.keys()) want(path, kind);
  net.checkImageAndDown(server.url("half.jpg?ahead"));
  answered(int(2 * broken.size()));
  EXPECT_EQ(shown, 0);
  for (const QString& path : broken.keys()) {
    EXPECT_FALSE(net.checkFileExit(server.url(path))) << qPrintable(path);
    EXPECT_FALSE(net.checkFileExitAll(server.url(path))) << qPrintable(path);
  }
  const QString reportFile = kit::cachesFolder() + "/imageErrorException.plist";
  while (!QFile::exists(reportFile)) settle();
  const QVariantMap report = kit::readPropertyList(reportFile).toMap();
  EXPECT_THAT(report.keys(), ElementsAre("detail", "thumbnail_url", "time"));

  want("fine.jpg");
  answered(int(2 * broken.size()) + 1);
  EXPECT_EQ(shown, 1);
}

TEST_F(PicturesTest, AServerThatDiesLeavesNobodyWaiting) {
  server.holding = true;
  for (int row = 0; row < 20; ++row) want(QString("dying%1.jpg").arg(row));
  spinUntil([&] { return server.waiting.size() == 2; });
  server.close();
  for (const auto& [guest, path] : std::exchange(server.waiting, {})) guest->abort();
  answered(20);
  EXPECT_EQ(failed, 20);
}

TEST_F(PicturesTest, APictureIsDecodedAsLargeAsItIsShownAndFetchedOnceForAllSizes) {
  QList<kit::Picture> pictures;
  const auto keep = [&](const kit::Picture& picture) { pictures.append(picture); };
  const QString url = server.url("sizes.jpg");
  const auto small = ImageNetManager::want({.url = url, .shown = QSizeF(40, 40)}, keep);
  const auto whole = ImageNetManager::want({.url = url}, keep);
  spinUntil([&] { return pictures.size() == 2; });
  EXPECT_THAT(server.requests.values(), ElementsAre(1));
  EXPECT_EQ(pictures[0].image.height(), 80) << "two pixels a point, and the view is filled";
  EXPECT_EQ(pictures[1].image.size(), QSize(400, 300));
  EXPECT_NEAR(pictures[0].size().height(), 300, 3) << "a layout must not depend on how it was decoded";

  const auto again = ImageNetManager::want({.url = url, .shown = QSizeF(40, 40)}, keep);
  EXPECT_EQ(pictures.size(), 3) << "what was shown lately is there at once";
}

TEST(PictureDecoderTest, PhotographsFromAnyCameraStandUprightInTheirColors) {
  struct {
    const char* from;
    QByteArray jpeg;
    QSize whole;
    QPointF red, blue;  // as parts of the picture
  } photographs[] = {
      {"upright", jpegHeldAs({}), {400, 300}, {0.1, 0.5}, {0.9, 0.5}},
      {"upside down", jpegHeldAs(QImageIOHandler::TransformationRotate180), {400, 300}, {0.9, 0.5}, {0.1, 0.5}},
      {"on its side", jpegHeldAs(QImageIOHandler::TransformationRotate90), {300, 400}, {0.5, 0.1}, {0.5, 0.9}},
      {"four inks", jpegInInks(), {400, 300}, {0.1, 0.5}, {0.9, 0.5}},
  };
  for (const auto& [from, jpeg, whole, red, blue] : photographs)
    for (const QSize wanted : {QSize(), whole / 2, whole / 3}) {
      const QImage image = core::decodePicture(jpeg, wanted).image;
      EXPECT_EQ(image.size(), wanted.isEmpty() ? whole : wanted) << from;
      const auto at = [&](QPointF part) {
        return image.pixelColor(int(part.x() * image.width()), int(part.y() * image.height()));
      };
      EXPECT_GT(at(red).red(), 200) << from;
      EXPECT_GT(at(blue).blue(), 200) << from;
      EXPECT_LT(at(blue).red(), 50) << from;
    }
}

TEST(PictureDecoderTest, TakesNoDrawing) {
  const QByteArray drawing = R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"/>)";
  EXPECT_TRUE(core::decodePicture(drawing).isNull()) << "it could name any file of this machine";
}

TEST_F(PicturesTest, WhoIsGoneIsNotCalledAndWhoLooksNowComesFirst) {
  server.holding = true;
  want("first.jpg");
  want("second.jpg");
  spinUntil([&] { return server.waiting.size() == 2; });
  want("scrolled past.jpg");
  want("in sight.jpg");
  settle();
  wishes[2].reset();
  server.releaseOne();
  spinUntil([&] { return server.waiting.size() == 2; });
  EXPECT_EQ(server.waiting.back().second, "in%20sight.jpg");
  server.release();
  spinUntil([&] { return server.requests.size() == 4; });
  answered(3);
  settle();
  EXPECT_EQ(shown, 3);
  while (!net.checkFileExit(server.url("scrolled past.jpg"))) settle();
}

TEST_F(PicturesTest, SmallPicturesNeverWait) {
  server.holding = true;
  for (int row = 0; row < 3; ++row) want(QString("large%1.jpg").arg(row));
  for (int row = 0; row < 30; ++row) want(QString("face%1.jpg").arg(row), Kind::Small);
  spinUntil([&] { return server.waiting.size() == 32; });
  server.release();
  answered(33);
  EXPECT_EQ(shown, 33);
}

TEST_F(PicturesTest, ASlowDownloadGivesUpItsPlaceAndStillArrives) {
  kit::clock::useManual(true);
  server.holding = true;
  for (int row = 0; row < 3; ++row) want(QString("slow%1.jpg").arg(row));
  spinUntil([&] { return server.waiting.size() == 2; });
  kit::clock::advance(75);
  spinUntil([&] { return server.waiting.size() == 3; });
  kit::clock::useManual(false);
  server.release();
  answered(3);
  EXPECT_EQ(shown, 3);
}

TEST_F(PicturesTest, AClearedQueueIsSilentAndCanBeAskedAgain) {
  server.holding = true;
  for (int row = 0; row < 5; ++row) want(QString("refreshed%1.jpg").arg(row));
  spinUntil([&] { return server.waiting.size() == 2; });
  settle();
  ASSERT_TRUE(net.saveImageData(jpeg, server.url("stored.jpg?refresh")));
  want("stored.jpg?refresh");
  net.cleanDownBuffer();
  answered(1);  // what is on disk needs no download
  server.release();
  settle();
  EXPECT_EQ(shown, 1);
  EXPECT_EQ(failed, 0);
  want("refreshed4.jpg");
  answered(2);
  EXPECT_EQ(shown, 2);
}

TEST_F(PicturesTest, WebpIsKeptAsJpeg) {
  server.answer = [](const QString&) { return ok(WebPImage::encodeImage(photograph())); };
  want("new.webp");
  answered(1);
  EXPECT_EQ(shown, 1);
  EXPECT_TRUE(kit::readFile(net.imgFilename(server.url("new.webp"))).startsWith("\xff\xd8"));
}

TEST_F(PicturesTest, AFullDiskStillShowsThePicture) {
  const QString folder = net.imgFilenameAll();
  QDir(folder).removeRecursively();
  ASSERT_TRUE(kit::writeFile(folder, "in the way"));
  want("full.jpg", Kind::Small);
  answered(1);
  EXPECT_EQ(shown, 1);
  QFile::remove(folder);
}

TEST_F(PicturesTest, ClearingTakesEffectAtOnceAndForBothFolders) {
  const QString url = server.url("stored.jpg");
  ASSERT_TRUE(net.saveImageData(jpeg, url));
  EXPECT_TRUE(QFile::exists(net.imgFilename(url) + ".dat"));
  EXPECT_EQ(net.getImageFromCache(url).image.size(), QSize(400, 300));
  const QString before = net.imgFilename(), stored = net.imgFilename(url);
  const auto old = preferences().getStringWithKey("bigcache");
  QDir folder(before);
  for (const QString& name : folder.entryList(QDir::Files))
    if (!stored.endsWith(name)) folder.remove(name);
  net.clearImageNetCacheDirectory();
  EXPECT_NE(net.imgFilename(), before);
  EXPECT_NE(preferences().getStringWithKey("bigcache"), old);
  EXPECT_FALSE(QFile::exists(stored));
  EXPECT_FALSE(net.checkFileExit(url));
}

TEST(WebP, TakesNoMoreMemoryThanAnyPictureMay) {
  // One colour all over needs no pixels, so a few bytes can claim any size.
  const auto plain = [](quint32 width, quint32 height) {
    QByteArray file("RIFF\x14\0\0\0WEBPVP8L\x08\0\0\0/....\x88\x88\x08", 28);
    qToLittleEndian((width - 1) | (height - 1) << 14, file.data() + 21);
    return file;
  };
  EXPECT_EQ(WebPImage::loadWebPFromData(plain(200, 100)).size(), QSize(200, 100));
  EXPECT_TRUE(WebPImage::loadWebPFromData(plain(16383, 16383)).isNull());
  EXPECT_TRUE(WebPImage::loadWebPFromData(plain(16383, 16383), {50, 50}).isNull());
}

TEST_F(PicturesTest, APackageIsUnpackedOnceAndAFailureIsTold) {
  struct Shop : ImageDownloadDelegate {
    int got = 0, lost = 0;
    void imageDownloadFinish(const kit::Picture&, const ImageDownloadItem&) override { ++got; }
    void imageDownloadFailed(const ImageDownloadItem&) override { ++lost; }
  };
  std::atomic_int reported = 0;
  setPackageStore(
      {.keepPackage = [](auto, const QByteArray& bytes, const BlurMarketData&) { return bytes == "good"; },
       .keepPicture = {},
       .reportPackage = [&](auto, const QString& version) { reported += version == "8"; }});
  server.answer = [](const QString& path) { return ok(path.toUtf8()); };
  const auto shop = std::make_shared<Shop>(), other = std::make_shared<Shop>();
  EXPECT_FALSE(net.reqZfile(server.url("good"), shop, {.bigVersion = "8"}));
  EXPECT_TRUE(net.reqZfile(server.url("good"), other)) << "it is on its way";
  EXPECT_FALSE(net.reqZfile(server.url("bad"), shop, {.bigVersion = "8"}));
  spinUntil([&] { return shop->got + shop->lost == 2; });
  EXPECT_EQ(shop->got, 1);
  EXPECT_EQ(other->got, 1);
  EXPECT_EQ(shop->lost, 1);
  EXPECT_TRUE(net.checkZfileUrlAll(server.url("bad"), shop)) << "it can be asked for again";
  settle();
  EXPECT_EQ(reported, 2);
  setPackageStore({});
}
