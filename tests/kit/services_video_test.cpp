#include <gmock/gmock.h>

#include <QCoreApplication>
#include <QDir>
#include <QTemporaryDir>

#include "kit/aac.h"
#include "kit/camera.h"
#include "kit/files.h"
#include "kit/film.h"
#include "kit/http.h"
#include "kit/tasks.h"
#include "kit/video_view.h"
#include "support/standin.h"

namespace {

void spinUntil(const std::function<bool()>& done) {
  while (!done()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

int tones(const QImage& image) {
  QSet<QRgb> seen;
  for (int x = 0; x < image.width(); x += 5) seen.insert(image.pixel(x, image.height() / 2));
  return int(seen.size());
}

}  // namespace

TEST(ServicesVideo, AFilmShowsItsPicturesAndEnds) {
  const support::Standin server;
  const QTemporaryDir folder;
  kit::http::Request request;
  request.url = server.url("/media/film-1.mp4");
  ASSERT_TRUE(kit::writeFile(folder.filePath("1.mov"), kit::http::send(request).body));

  const auto view = kit::make<kit::VideoView>(QRectF(0, 0, 320, 320));
  bool started = false, finished = false;
  QString failed;
  view->on_start = [&] {
    started = true;
    EXPECT_GT(tones(view->image().image), 10);
  };
  view->on_finish = [&] {
    finished = true;
    view->open({});  // as a list does whose row has gone
  };
  view->on_fail = [&](const QString& why) { failed = why; };
  view->open(folder.filePath("1.mov"));
  view->setPosition(5);
  view->play();
  spinUntil([&] { return finished || !failed.isNull(); });
  EXPECT_TRUE(started);
  EXPECT_EQ(failed, QString());
  EXPECT_TRUE(view->image().isNull());

  view->open(folder.filePath("missing.mp4"));
  view->play();
  spinUntil([&] { return !failed.isNull(); });
}

TEST(ServicesVideo, AFilmIsThereOnceItIsWhole) {
  constexpr int rate = 16'000;
  const QTemporaryDir folder;
  const QString file = folder.filePath("finalMovie.mov");
  const auto take = [&](double seconds, bool finishes) {
    const auto film = kit::writeFilm(file, {320, 320}, rate);
    ASSERT_TRUE(film);
    QImage picture(320, 320, QImage::Format_RGB32);
    picture.fill(QColor(200, 60, 30));
    const std::vector<std::int16_t> sound(rate / 20, 3000);
    for (double at = 0; at < seconds; at += 0.05) {
      film->write(picture, at);
      film->write(sound.data(), int(sound.size()));
    }
    if (!finishes) return;
    EXPECT_TRUE(film->finish());
  };
  take(1, false);
  EXPECT_TRUE(QDir(folder.path()).isEmpty());
  take(2, true);
  EXPECT_EQ(QDir(folder.path()).entryList(QDir::Files), QStringList("finalMovie.mov"));
  EXPECT_NEAR(double(kit::decodeSound(kit::readFile(file), rate).size()) / 2 / rate, 2, 0.15);

  const auto view = kit::make<kit::VideoView>(QRectF(0, 0, 320, 320));
  bool finished = false;
  view->on_start = [&] {
    const QColor seen = view->image().image.pixelColor(160, 160);
    EXPECT_NEAR(seen.red(), 200, 6);
    EXPECT_NEAR(seen.green(), 60, 6);
  };
  view->on_finish = [&] {
    EXPECT_NEAR(view->duration(), 2, 0.15);
    finished = true;
  };
  view->open(file);
  view->play();
  spinUntil([&] { return finished; });
}

TEST(ServicesCamera, AStillCameraMovesAndTakesPictures) {
  kit::clock::useManual(true);
  QImage scene(100, 100, QImage::Format_RGB32);
  for (int i = 0; i < 100; ++i)
    for (int j = 0; j < 100; ++j) scene.setPixel(i, j, qRgb(i, j, 0));
  kit::setCamera(kit::makeStillCamera(scene));
  QList<QImage> frames;
  kit::camera().on_frame = [&](const kit::Camera::Frame& frame) { frames.append(frame()); };
  kit::camera().start();
  kit::clock::advance(1);
  kit::camera().takePicture([&](const QImage& picture) { EXPECT_EQ(picture, frames.last()); });
  kit::camera().stop();
  ASSERT_GT(frames.size(), 10);
  EXPECT_NE(frames.first(), frames.last());
  kit::clock::useManual(false);
}
