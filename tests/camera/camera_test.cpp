#include "kit/camera.h"

#include "camera/open.h"
#include "core/app_state.h"
#include "core/image_file_manager.h"
#include "core/session_info.h"
#include "kit/aac.h"
#include "kit/events.h"
#include "kit/files.h"
#include "kit/photo_album.h"
#include "kit/sound_recorder.h"
#include "kit/tasks.h"
#include "kit/window.h"
#include "posting/open.h"
#include "tests/support/photograph.h"
#include "tests/support/scenes.h"
#include "tests/support/signed_in_walk.h"
#include "voice/voice.h"

namespace {

/// Looks at one photograph, and knows whether its light is on.
struct FixedCamera : kit::Camera {
  QImage scene = photograph(scenes[0], 1200);
  bool exists = true, *isOn;
  kit::Timer timer;

  explicit FixedCamera(bool* on) : isOn(on) {}
  bool isThere(Side) const override { return exists; }
  void start(Side) override {
    *isOn = true;
    timer.start(1.0 / 30, [this] {
      if (on_frame) on_frame([scene = scene] { return scene; });
    });
  }
  void stop() override {
    *isOn = false;
    timer.stop();
  }
  bool facesUser() const override { return false; }
  void takePicture(std::function<void(const QImage&)> then) override { then(scene); }
};

struct CameraWalk : support::SignedInWalk {
  CameraWalk() {
    auto made = std::make_unique<FixedCamera>(&isOn);
    camera = made.get();
    kit::setCamera(std::move(made));
    kit::setMicrophone(kit::makeToneMicrophone());
    kit::album::setFolder(album.path());
  }

  void openCamera(const camera::Start& start = {}) {
    open([start] { camera::openCamera(start); });
    ASSERT_TRUE(walk->reaches("ZRCaImageProcessController"));
    ASSERT_TRUE(walk->sees("Filters"));
  }
  QImage shown() {
    const QImage screen = walk->window().picture();
    const double ratio = screen.width() / kit::screenWidth;
    return screen.copy(QRectF(0, 44 * ratio, 320 * ratio, 320 * ratio).toRect());
  }
  /// What the screen shows, once nothing changes any more.
  QImage rested() {
    QImage last;
    walk->until([&, same = 0]() mutable {
      const QImage now = shown();
      same = now == std::exchange(last, now) ? same + 1 : 0;
      return same > 20;
    });
    return last;
  }
  /// From the album that is open.
  void pickFirst() {
    walk->until([&] { return walk->window().picture().pixelColor(40, 100) != QColor(Qt::white); });
    walk->until([&] {
      walk->tap(QPointF(40, 100));
      return walk->screen() == "FinishController";
    });
  }
  QStringList temporaryFiles() { return QDir(kit::temporaryFolder()).entryList(QDir::Files); }

  const QPointF shutter{160, 529}, left{46, 529}, right{274, 529};
  QTemporaryDir album;
  FixedCamera* camera;
  bool isOn = false;
};

}  // namespace

TEST_F(CameraWalk, ThePostIsWhatTheScreenShowed) {
  openCamera({.effect = "5"});
  const QImage plain = rested();
  walk->tap("Latte");
  walk->until([&] { return difference(shown(), plain) > 2; });
  const QImage live = rested();
  walk->press(Qt::Key_Space);
  ASSERT_TRUE(walk->reaches("FinishController"));
  EXPECT_LT(difference(rested(), live), 1);

  walk->tap("Stickers");
  walk->tap(QPointF(110, 430));
  walk->tap(QPointF(300, 60));  // beside it, which lets go of it
  walk->mouse(QEvent::MouseButtonPress, shutter);
  walk->pass(3);
  walk->mouse(QEvent::MouseButtonRelease, shutter);
  const QImage last = rested();
  EXPECT_GT(difference(last, live), 1);

  const ImageFileManager& files = ImageFileManager::sharedImageFileManager();
  const QString before = files.getCurrentUploadImageIndex();
  walk->tap("Next");
  ASSERT_TRUE(walk->until([&] { return files.getCurrentUploadImageIndex() != before; }));
  const QString upload = files.getCurrentUploadImageIndex();
  ASSERT_TRUE(walk->until([&] { return ZRRecordUtil::existsRecordFile(upload); }));
  const QImage kept = files.getNamedImageFromImageDirectory(upload).image;
  EXPECT_EQ(kept.width(), appState().cameraEffectW);
  EXPECT_LT(
      difference(kept.scaled(last.size(), {}, Qt::SmoothTransformation).convertToFormat(last.format()), last), 3);
}

TEST_F(CameraWalk, WhatWasComposedBelongsToItsPicture) {
  const auto takePicture = [&] {  // in a client that has just started
    openCamera();
    walk->tap(shutter);
    walk->reaches("FinishController");
  };
  const auto compose = [&] {
    takePicture();
    EXPECT_FALSE(walk->shows("3″"));
    walk->hold(shutter, 3.2);
    EXPECT_TRUE(walk->sees("3″"));
    walk->tap("Next");
    walk->reaches("ZRNewShareUploadViewController");
    EXPECT_FALSE(walk->shows("Half a thought"));
    walk->type("Say something about it...", "Half a thought");
    walk->pass(2);
    walk.reset();  // the program ends; nobody decided on the picture, so the album has it
  };
  compose();
  compose();
  camera->exists = false;
  open([] { camera::openCamera(); });
  walk->tap("OK");
  ASSERT_TRUE(walk->sees("Photos"));
  pickFirst();
  EXPECT_TRUE(walk->shows("3″"));
  walk->tap("Next");
  EXPECT_TRUE(walk->sees("Half a thought"));
  walk->tap("Send");
  EXPECT_TRUE(walk->until([&] { return !server.received("v2_place_addphotodetail").isEmpty(); }));
  const QJsonValue sent = server.received("v2_place_addphotodetail").first()["data"];
  EXPECT_EQ(sent["audio_length"], "3");
  camera->exists = true;
  takePicture();
  EXPECT_FALSE(walk->shows("3″"));
}

TEST_F(CameraWalk, AFilmHasItsFilterItsSoundAndItsLength) {
  openCamera({.effect = "12"});
  walk->tap(right);
  rested();
  walk->tap(shutter);
  ASSERT_TRUE(walk->sees("0:05"));
  walk->tap(shutter);
  ASSERT_TRUE(walk->reaches("ClipController"));
  EXPECT_FALSE(isOn);
  EXPECT_EQ(temporaryFiles(), QStringList("finalMovie.mov"));
  const QByteArray film = kit::readFile(kit::temporaryFolder() + "/finalMovie.mov");
  EXPECT_NEAR(double(kit::decodeSound(film, 16'000).size()) / 32'000, 5.2, 0.4);

  walk->press(Qt::Key_Escape);
  walk->tap("Keep it");
  EXPECT_EQ(walk->screen(), "ClipController");

  server.fault({{"command", "v2_place_uploadvideo"}, {"do", "refuse"}});
  walk->tap("Next");
  walk->tap("Send");
  EXPECT_TRUE(walk->until([] { return !posting::uploads().picture.isNull(); }));
}

TEST_F(CameraWalk, LeavingInAnyWayTurnsTheCameraOffAndLeavesNothingHalfDone) {
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"Escape", [&] { walk->press(Qt::Key_Escape), walk->press(Qt::Key_Escape); }},  // first out of the film
      {"a link", [&] { walk->stack().popToRoot(false); }},
      {"minimised", [&] { kit::tellLifecycle(kit::Lifecycle::Background); }},
      {"closed", [&] { walk.reset(); }}};
  for (const auto& [name, leave] : ways) {
    SCOPED_TRACE(name);
    openCamera();
    EXPECT_TRUE(walk->until([&] { return isOn; }));
    EXPECT_TRUE(appState().bolInCamera);
    walk->tap(right);
    walk->tap(shutter);
    ASSERT_TRUE(walk->sees("0:02"));
    leave();
    EXPECT_FALSE(isOn);
    EXPECT_FALSE(kit::microphone().on_samples);
    if (walk && walk->screen() == "ZRCaImageProcessController") walk->press(Qt::Key_Escape);
    while (!temporaryFiles().isEmpty() || appState().bolInCamera)  // its worker ends, the page slides away
      walk ? walk->pass(0.1) : QCoreApplication::processEvents();
  }
}

TEST_F(CameraWalk, APhotographNobodyDecidedOnIsInTheAlbum) {
  openCamera();
  walk->tap(shutter);
  ASSERT_TRUE(walk->reaches("FinishController"));
  walk->press(Qt::Key_Escape);  // not wanted
  ASSERT_TRUE(walk->reaches("ZRCaImageProcessController"));
  EXPECT_TRUE(kit::album::photographs().isEmpty());
  walk->tap(shutter);
  ASSERT_TRUE(walk->reaches("FinishController"));
  walk->tap("Next");
  ASSERT_TRUE(walk->reaches("ZRNewShareUploadViewController"));
  walk.reset();
  ASSERT_EQ(kit::album::photographs().size(), 1);
  EXPECT_EQ(QImage(kit::album::photographs().first()).size(), camera->scene.size());
}

TEST_F(CameraWalk, WithoutACameraTheAlbumOpensAndThePictureKnowsItsPlace) {
  camera->exists = false;
  const QByteArray file = support::photographOfAPhone(camera->scene);
  kit::writeFile(album.filePath("phone.jpg"), file);
  open([] { camera::openCamera({.tag = "sea"}); });
  walk->tap("OK");
  ASSERT_TRUE(walk->sees("Photos"));
  pickFirst();
  EXPECT_TRUE(walk->sees("#sea#"));
  walk->tap("Watermarks");
  walk->tap("9:05 05 NOV. 2013");
  walk->tap("Next");
  EXPECT_TRUE(walk->until([] { return session().uploadType() == "NO"; }));
  EXPECT_EQ(kit::readFile(album.filePath("phone.jpg")), file);

  open([] { camera::openCamera(); });  // it has been said
  EXPECT_TRUE(walk->sees("Photos"));
  EXPECT_FALSE(walk->shows("No camera here"));
  walk->tap("Cancel");
  EXPECT_TRUE(walk->until([] { return !appState().bolInCamera; }));
}

// Three colours side by side, the last one on nothing.
TEST_F(CameraWalk, AnAlbumPictureIsPostedAsItWasMovedAndOnWhite) {
  camera->exists = false;
  QImage picture(1200, 400, QImage::Format_ARGB32);
  picture.fill(Qt::red);
  QPainter painter(&picture);
  painter.setCompositionMode(QPainter::CompositionMode_Source);
  painter.fillRect(400, 0, 400, 400, Qt::blue);
  painter.fillRect(800, 0, 400, 400, Qt::transparent);
  painter.end();
  picture.save(album.filePath("logo.png"));
  open([] { camera::openCamera(); });
  walk->tap("OK");
  ASSERT_TRUE(walk->sees("Photos"));
  pickFirst();
  EXPECT_TRUE(walk->until([&] { return shown().pixelColor(100, 100).blue() > 240; }));
  walk->drag({310, 200}, {10, 200});
  EXPECT_TRUE(walk->until([&] { return shown().pixelColor(100, 100).red() > 240; }));

  const ImageFileManager& files = ImageFileManager::sharedImageFileManager();
  walk->tap("Next");
  ASSERT_TRUE(walk->reaches("ZRNewShareUploadViewController"));
  const QImage kept = files.getNamedImageFromImageDirectory(files.getCurrentUploadImageIndex()).image;
  EXPECT_GT(kept.pixelColor(kept.width() - 20, 200).green(), 240);
}
