#include <gmock/gmock.h>

#include "kit/phone.h"
#include "resources/resources.h"
#include "richtext/emoji_label.h"
#include "richtext/emotion_key_board_view.h"

using testing::ElementsAre;

namespace {

struct Typist : ZREmotionKeyBoardViewDelegate {
  QStringList heard;
  void selectEmoji(const QString& token) override { heard << token; }
  void delEmoji() override { heard << "delete"; }
  void sendEmoji() override { heard << "send"; }
};

struct EmotionKeyBoard : Phone {
  void SetUp() override { resources::install(); }
};

}  // namespace

TEST_F(EmotionKeyBoard, TypesEmoji) {
  page().setBackground(Qt::white);
  auto label = page().add<GEmojiLabel>(QRectF(10, 30, 300, 0), richtext::Style{.fontSize = 14});
  label->setText("今天[哈哈]和 @小明 去了海边 🌊 #旅行# 看 http://a.example/photo 里的照片");
  auto keyboard = page().add<ZREmotionKeyBoardView>("Send");
  auto typist = std::make_shared<Typist>();
  keyboard->setDelegate(typist);
  const double top = 352;
  EXPECT_EQ(keyboard->frame(), QRectF(0, 568, 320, 216));
  keyboard->showKeyBoard(true);
  pass(0.4);
  EXPECT_EQ(keyboard->frame().top(), top);
  EXPECT_TRUE(window->picture().save(BUILD_FOLDER "/keyboard.png"));

  for (QPointF key : {QPointF(20, 20), {290, 63}, {290, 150}, {270, 195}}) tap(key + QPointF(0, top));
  drag({250, top + 80}, {40, top + 80});
  pass(1);
  tap({20, top + 20});
  EXPECT_THAT(typist->heard, ElementsAre("[哈哈]", "[大叔]", "delete", "send", "[思考]"));
  EXPECT_TRUE(window->picture().save(BUILD_FOLDER "/keyboard2.png"));
  keyboard->hiddenKeyBoard(false);
  EXPECT_EQ(keyboard->frame().top(), 568);
}

TEST_F(EmotionKeyBoard, DeletesWholeEmoji) {
  const auto rest = ZREmotionKeyBoardView::getAfterDelEmojiStr;
  EXPECT_EQ(rest("ab[哈哈]"), "ab");
  EXPECT_EQ(rest("[哈哈][微笑]"), "[哈哈]");
  EXPECT_EQ(rest("[YEAH]"), "");
  EXPECT_EQ(rest("[a[哈哈]"), "[a");
  for (const char* text : {"", "]", "a]", "[x]", "哈哈]", "[哈哈] "}) EXPECT_EQ(rest(text), text);
}

TEST(EmojiLabel, TakesTouchesOnlyOnTokens) {
  resources::install();
  const QString text = "hi @bob";
  auto label =
      GEmojiLabel::createVEmojiLabel(text, GEmojiLabel::splitString(text), {0, 0, 199.2, 0}, Qt::black, 0, 14);
  EXPECT_EQ(label->frame(), QRectF(0, 0, 200, 24));
  EXPECT_EQ(label->hitTest({3, 10}), nullptr);
  const kit::View* link = label->hitTest(label->richText().tokens().front().area.center());
  EXPECT_TRUE(link && link->isInside(label.get()));
}
