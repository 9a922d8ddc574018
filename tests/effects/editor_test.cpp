#include <gtest/gtest.h>

#include "core/app_state.h"
#include "core/image_file_manager.h"
#include "effects/open.h"
#include "kit/window.h"
#include "tests/support/scenes.h"
#include "tests/support/walk.h"

namespace {

struct Editor : testing::Test {
  support::Walk walk{std::make_shared<kit::Screen>()};
  std::optional<effects::Edited> result;

  void open(const QImage& picture) {
    effects::openEditor({.picture = picture, .done = [this](const auto& edited) { result = edited; }});
    ASSERT_TRUE(walk.reaches("EditorController"));
    ASSERT_TRUE(walk.sees("Sea salt"));
    walk.until(
        [&] { return shown().pixelColor(300, 300) != shown().pixelColor(20, 20); });  // it is no longer plain
  }

  QImage shown() {
    const QImage screen = walk.window().picture();
    const double ratio = screen.width() / kit::screenWidth;
    return screen.copy(QRectF(0, 65 * ratio, 320 * ratio, 320 * ratio).toRect());
  }
  /// What the screen shows once it has changed, and rests.
  QImage after(const QImage& before) {
    QImage last;
    EXPECT_TRUE(walk.until([&, same = 0]() mutable {
      const QImage now = shown();
      same = now == std::exchange(last, now) ? same + 1 : 0;
      return same > 40 && difference(now, before) > 0.5;
    }));
    return last;
  }
};

}  // namespace

TEST_F(Editor, HandsOverWhatTheScreenShowsAndUndoesEachStep) {
  open(photograph(scenes[0], 1400));
  const QImage plain = shown();
  std::vector<QImage> steps{plain};
  const auto step = [&](const std::function<void()>& what) {
    what();
    steps.push_back(after(steps.back()));
  };
  step([&] { walk.tap("Sea salt"); });
  walk.tap("Blur");
  step([&] { walk.tap("Circle"); });
  step([&] { walk.press(Qt::Key_Minus); });
  walk.tap("Crop");
  step([&] { walk.tap("Right"); });
  step([&] { walk.press(Qt::Key_Plus); });
  walk.tap("Frames");
  step([&] { walk.tap("White"); });
  walk.tap("Stickers");
  step([&] { walk.tap(QPointF(110, 440)); });

  walk.tap(QPointF(300, 90));  // beside the sticker, which lets go of it
  const QImage last = shown();
  walk.tap("Next");
  ASSERT_TRUE(walk.until([&] { return result.has_value(); }));
  EXPECT_EQ(result->picture.width(), appState().cameraEffectW);
  EXPECT_EQ(result->effectID, "2");
  EXPECT_TRUE(result->isHaveRect);
  EXPECT_TRUE(appState().bolRotate && appState().bolBlur && !appState().bolTiaose);
  EXPECT_LT(difference(result->picture.scaled(last.size(), {}, Qt::SmoothTransformation), last), 3);

  for (size_t i = steps.size() - 1; i > 0; --i) {
    walk.tap(QPointF(230, 42));
    EXPECT_TRUE(walk.until([&] { return difference(shown(), steps[i - 1]) < 0.5; })) << "step " << i;
  }
}

TEST_F(Editor, AsksBeforeChangesAreLost) {
  open(photograph(scenes[1], 700));
  walk.tap("Film");
  walk.press(Qt::Key_Escape);
  walk.tap("Keep editing");
  EXPECT_TRUE(walk.reaches("EditorController"));
  walk.press(Qt::Key_Escape);
  walk.tap("Discard");
  EXPECT_TRUE(walk.until([&] { return walk.screen() != "EditorController"; }));
  EXPECT_FALSE(result);
}

// Four colours, one in each corner of a picture twice as wide as high.
TEST_F(Editor, ClipsTheSquareThatWasChosen) {
  QImage picture(800, 400, QImage::Format_RGB32);
  picture.fill(Qt::red);
  QPainter(&picture).fillRect(400, 0, 400, 400, Qt::blue);
  std::optional<QImage> crop;
  effects::openClip({.originImage = picture, .opType = 0, .done = [&](const QImage& part) { crop = part; }});
  ASSERT_TRUE(walk.reaches("ZRClipImageController"));
  walk.drag({10, 300}, {310, 300});  // no further than its edge
  walk.tap("Next");
  ASSERT_TRUE(walk.until([&] { return crop.has_value(); }));
  EXPECT_EQ(crop->size(), QSize(400, 400));
  EXPECT_EQ(crop->pixelColor(399, 200), QColor(Qt::red));

  walk.press(Qt::Key_Escape);
  EXPECT_TRUE(walk.until([&] { return walk.screen() != "ZRClipImageController"; }));

  ImageFileManager& files = ImageFileManager::sharedImageFileManager();
  const QString before = files.getCurrentUploadImageIndex();
  effects::openClip({.originImage = picture, .opType = 1});
  walk.tap("Next");
  EXPECT_TRUE(walk.until([&] { return files.getCurrentUploadImageIndex() != before; }));
}

TEST_F(Editor, ALabelCanBeChangedAndIsAsBoldInThePostAsOnTheScreen) {
  open(photograph(scenes[0], 700));
  walk.tap("Stickers");
  walk.tap("Text");
  const auto type = [&](const QString& text) {
    for (const QChar each : text) walk.press(each.toUpper().unicode(), each);
  };
  ASSERT_TRUE(walk.sees("Write on the picture"));
  type("Helo");
  walk.press(Qt::Key_Return);
  ASSERT_TRUE(walk.until([&] { return !walk.shows("OK"); }));
  const QPointF label{160, 225};
  walk.tap(label);
  ASSERT_TRUE(walk.sees("OK"));
  walk.press(Qt::Key_Backspace);
  type("lo");
  walk.tap("OK");
  walk.tap(QPointF(300, 90));  // beside it, which lets go of it
  walk.pass(1);
  const QImage last = shown();
  walk.tap("Next");
  ASSERT_TRUE(walk.until([&] { return result.has_value(); }));
  EXPECT_LT(difference(result->picture.scaled(last.size(), {}, Qt::SmoothTransformation), last), 2);

  const std::vector<effects::Ornament> hello{{.text = "Hello", .color = Qt::black, .width = 0.9}};
  const auto ink = [&](int side) {
    const QImage drawn = effects::drawOrnaments(hello, {side, side});
    double sum = 0;
    for (int y = 0; y < side; ++y)
      for (int x = 0; x < side; ++x) sum += qAlpha(drawn.pixel(x, y));
    return sum / side / side;
  };
  EXPECT_NEAR(ink(1280) / ink(200), 1, 0.05);
}
