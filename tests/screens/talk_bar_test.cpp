#include "screens/talk_bar.h"

#include <gmock/gmock.h>

#include <QGuiApplication>
#include <QInputMethodEvent>

#include "kit/sound_recorder.h"
#include "kit/window.h"
#include "screens/above.h"
#include "tests/support/walk.h"

namespace {

using testing::ElementsAre;

struct Talking : testing::Test {
  Talking() {
    kit::setMicrophone(kit::makeToneMicrophone());
    auto page = std::make_shared<kit::Screen>();
    page->view()->setBackground(kit::look::page);
    walk = std::make_unique<support::Walk>(page);
    bar = page->view()->add<TalkBar>(TalkBar::Ways{.maxSeconds = 30});
    bar->on_text = [this](const QString& text) { said << text; };
    bar->on_recording = [this](const voice::Recording& voice) { said << QString::number(voice.seconds); };
    bar->on_move = [this](double at) { top = at; };
    bar->write();
    walk->pass(1);
  }
  ~Talking() override { kit::setMicrophone(nullptr); }
  kit::TextInput& field() { return dynamic_cast<kit::TextInput&>(*walk->window().firstResponder()); }

  std::unique_ptr<support::Walk> walk;
  std::shared_ptr<TalkBar> bar;
  QStringList said;
  double top = 0;
};

struct NoMicrophone : kit::Microphone {
  bool isThere() const override { return false; }
  bool start() override { return false; }
  void stop() override {}
};

constexpr QPointF voiceKey{20, 546}, emojiKey{260, 546}, mentionKey{300, 546}, firstEmoji{22, 374},
    sendKey{270, 547};

}  // namespace

TEST_F(Talking, TakesTypedWordsEmojiAndVoices) {
  EXPECT_EQ(top, 524);
  for (const QChar letter : QString("hello")) walk->press(letter.toUpper().unicode(), letter);
  walk->tap(emojiKey);
  EXPECT_EQ(top, 308);
  walk->tap(firstEmoji);
  EXPECT_TRUE(field().text().startsWith("hello["));
  const QString typed = field().text();
  walk->tap(sendKey);
  EXPECT_EQ(top, 524);
  walk->tap(voiceKey);
  bar->answer("Mei");
  walk->pass(1);
  walk->hold({140, 546}, 1.2);
  EXPECT_THAT(said, ElementsAre(typed, "1"));
}

TEST_F(Talking, KeepsAMentionApartFromTheWordsAroundIt) {
  const auto pick = std::exchange(screens::above.pickMention,
                                  [](const std::function<void(const QString&)>& picked) { picked("mei"); });
  const auto typeBehind = [this](const QString& text) {
    QInputMethodEvent event;
    event.setCommitString(text);
    QCoreApplication::sendEvent(QGuiApplication::focusObject(), &event);
  };
  field().setText("Hi");
  walk->tap(mentionKey);
  EXPECT_EQ(field().text(), "Hi @mei ");
  walk->press(Qt::Key_Backspace);
  walk->press(Qt::Key_X, "x");
  EXPECT_EQ(field().text(), "Hi @mei x");
  for (int i = 0; i < 2; ++i) walk->press(Qt::Key_Backspace);
  typeBehind("你好");
  EXPECT_EQ(field().text(), "Hi @mei 你好");
  for (int i = 0; i < 3; ++i) walk->press(Qt::Key_Backspace);
  typeBehind("!");
  EXPECT_EQ(field().text(), "Hi @mei!");
  screens::above.pickMention = pick;
}

TEST_F(Talking, KeepsTheTextWhileOneSpeaks) {
  field().setText("hey");
  walk->tap(voiceKey);
  walk->tap(voiceKey);
  EXPECT_EQ(bar->text(), "hey");
}

TEST_F(Talking, KeepsWhatFitsAndGivesBackWhatWasNotSent) {
  const QString full(140, QChar(u'海'));
  field().setText(full);
  field().insert("more");
  EXPECT_EQ(walk->texts().filter("140").size(), 1);
  walk->pass(3);
  bar->write();
  EXPECT_EQ(field().text(), full);
  field().replace({0, 140}, "lovely");
  walk->press(Qt::Key_Return, "\r");
  EXPECT_THAT(said, ElementsAre("lovely"));
  bar->giveBack("lovely");
  bar->write();
  EXPECT_EQ(field().text(), "lovely");
}

TEST_F(Talking, IsTypedWithoutAMicrophone) {
  kit::setMicrophone(std::make_unique<NoMicrophone>());
  auto page = std::make_shared<kit::Screen>();
  page->view()->add<TalkBar>(TalkBar::Ways{.maxSeconds = 30, .typed = false, .hint = "Write"});
  walk->window().setRoot(page);
  walk->pass(1);
  EXPECT_FALSE(walk->shows("Hold to talk"));
  walk->tap(voiceKey);
  EXPECT_TRUE(walk->shows("No microphone was found"));
  EXPECT_TRUE(walk->shows("Write"));
}
