#include <gtest/gtest.h>

#include "core/preference_manager.h"
#include "effects/open.h"
#include "kit/window.h"
#include "tests/effects/photograph.h"
#include "tests/support/walk.h"

namespace {

struct Editor : testing::Test {
  support::Walk walk{std::make_shared<kit::Screen>()};
  std::optional<effects::Edited> result;

  void open(const QImage& picture, const QString& effect = effects::unchanged) {
    effects::openEditor(
        {.picture = picture, .effectID = effect, .done = [this](const auto& edited) { result = edited; }});
    ASSERT_TRUE(walk.reaches("EditorController"));
  }
};

}  // namespace

TEST_F(Editor, Looks) {
  open(photograph(scenes[0], 1400));
  walk.pass(1);
  walk.save("editor1");
  walk.tap("Sea salt");
  walk.pass(1);
  walk.save("editor2");
  for (const char* tool : {"Blur", "Crop", "Adjust", "Frames", "Stickers"}) {
    walk.tap(tool);
    if (QString(tool) == "Blur") walk.tap("Circle");
    if (QString(tool) == "Frames") {
      walk.sees("Round");
      walk.drag({300, 460}, {60, 460});
      walk.pass(1);
      walk.tap("Instant");
    }
    if (QString(tool) == "Stickers") {
      walk.tap(QPointF(110, 430));
      walk.pass(.5);
      walk.tap(QPointF(160, 225));
    }
    walk.pass(1);
    walk.save(QString("editor_") + tool);
  }
  walk.tap("Text");
  walk.pass(1);
  walk.save("editor_text");
}

TEST_F(Editor, Clip) {
  effects::openClip({.originImage = QImage("/usr/share/" + scenes[1]), .opType = 0});
  walk.reaches("ZRClipImageController");
  walk.until([&] { return false; });
  walk.drag({100, 300}, {200, 300});
  walk.press(Qt::Key_Plus);
  walk.press(Qt::Key_Plus);
  walk.press(Qt::Key_Plus);
  walk.pass(1);
  walk.save("clip");
}
