#include <QDir>
#include <QTemporaryDir>

#include "kit/camera.h"
#include "kit/photo_album.h"
#include "kit/picture_picker.h"
#include "phone.h"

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
  EXPECT_EQ(window->picture().pixelColor(320, 560), QColor(Qt::red));
  tap({160, 520});
  pass(1);
  EXPECT_EQ(answers_, 1);
  EXPECT_EQ(picked_.pixelColor(5, 5), QColor(Qt::red));
  EXPECT_FALSE(kit::camera().on_frame);
}
