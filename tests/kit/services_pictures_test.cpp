#include <QDir>
#include <QTemporaryDir>

#include "kit/camera.h"
#include "kit/files.h"
#include "kit/photo_album.h"
#include "kit/picture_picker.h"
#include "tests/kit/phone.h"
#include "tests/support/photograph.h"

namespace {

class ServicesPictures : public Phone {
 protected:
  ServicesPictures() {
    kit::album::setFolder(folder_.path());
    for (int i = 0; i < 6; ++i) {
      QImage image(400, 300, QImage::Format_RGB32);
      image.fill(QColor::fromHsv(i * 50, 120, 230));
      image.save(folder_.filePath(QString("%1.png").arg(i)));
    }
  }
  void pick(kit::PictureSource source) {
    kit::pickPicture(*window->root(), source, [this](const QImage& picture) {
      ++answers_;
      picked_ = picture;
    });
    pass(1);
  }
  /// Photographs are read by workers, which have their own time.
  void waitUntil(const std::function<bool()>& done) {
    while (!done()) pass(0.05);
  }

  QTemporaryDir folder_;
  QImage picked_;
  int answers_ = 0;
};

}  // namespace

TEST_F(ServicesPictures, APhotographIsChosenFromTheAlbum) {
  pick(kit::PictureSource::Album);
  waitUntil([&] { return window->picture().pixelColor(80, 200) != QColor("#EEF1F2"); });
  tap({40, 100});
  waitUntil([&] { return answers_ == 1; });
  EXPECT_EQ(picked_.size(), QSize(400, 300));
  EXPECT_EQ(window->root()->presented(), nullptr);
}

TEST_F(ServicesPictures, CancellingAnswersOnceWithNothing) {
  pick(kit::PictureSource::Album);
  tap({30, 42});
  pass(1);
  EXPECT_EQ(answers_, 1);
  EXPECT_TRUE(picked_.isNull());
}

TEST_F(ServicesPictures, TheCameraTakesWhatItShows) {
  QImage scene(200, 200, QImage::Format_RGB32);
  scene.fill(Qt::red);
  kit::setCamera(kit::makeStillCamera(scene));
  pick(kit::PictureSource::Camera);
  waitUntil([&] { return window->picture().pixelColor(320, 560) == QColor(Qt::red); });
  tap({160, 520});
  pass(1);
  EXPECT_EQ(answers_, 1);
  EXPECT_EQ(picked_.pixelColor(5, 5), QColor(Qt::red));
  EXPECT_FALSE(kit::camera().on_frame);
}

TEST_F(ServicesPictures, AFileTellsWhenAndWhereItWasTaken) {
  const QString file = folder_.filePath("phone.jpg");
  const QByteArray photograph = support::photographOfAPhone(QImage(folder_.filePath("0.png")));
  kit::writeFile(file, photograph);
  const kit::album::Facts facts = kit::album::facts(file);
  EXPECT_EQ(facts.taken, QDateTime({2013, 11, 5}, {9, 5, 7}));
  EXPECT_NEAR(facts.place.latitude(), 30.25, 1e-6);
  EXPECT_NEAR(facts.place.longitude(), 120.16, 1e-6);
  EXPECT_EQ(facts.exif["DateTimeOriginal"], "2013:11:05 09:05:07");

  for (const qsizetype length : {0, 30, 90, 150}) {  // cut off, it tells what it can
    kit::writeFile(file, photograph.first(length));
    EXPECT_FALSE(kit::album::facts(file).place.isValid());
  }
  EXPECT_TRUE(kit::album::facts(folder_.filePath("0.png")).exif.isEmpty());
}
