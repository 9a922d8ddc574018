#pragma once

#include "kit/text_input.h"
#include "richtext/emotion_key_board_view.h"
#include "voice/voice.h"

/// The bar at the bottom of a screen in which one says something: typed, with emoji and mentions, or spoken. It
/// keeps above the keyboard. Who is answered stands in a strip on top, until the user closes that.
class TalkBar : public kit::View, public ZREmotionKeyBoardViewDelegate {
 public:
  struct Ways {
    int maxSeconds = 0;  // of a voice message; 0: none
    bool mentions = true;
    bool typed = true;       // at first, rather than spoken
    QString hint;            // in the empty field
    bool staysOpen = false;  // one types on after a text was sent
  };
  explicit TalkBar(const Ways&);

  std::function<void(const QString&)> on_text;  // the field is empty by now; `giveBack` what couldn't be sent
  std::function<void(const voice::Recording&)> on_recording;
  std::function<void(bool typed)> on_switch;
  std::function<void()> on_close_answer;
  std::function<void(double top)> on_move;  // what lies above ends there; called inside the animation

  void answer(const QString& name);  // null: nobody
  void write();                      // begins to type
  void rest();                       // stops, as when the user turns to something else
  void giveBack(const QString& text);
  const QString& mentions() const { return mentions_; }  // "@name @other ", for a voice message
  void place(double seconds = 0);                        // after it was hidden or shown

  void selectEmoji(const QString& token) override;
  void delEmoji() override;
  void sendEmoji() override;

  bool key(const QKeyEvent&) override;  // whoever types before choosing the field means it

 protected:
  void didMoveToWindow() override;

 private:
  std::shared_ptr<kit::Button> addKey(kit::View& row, double x, const char* picture, void (TalkBar::*pressed)());
  void addStrip();
  void addField();
  void addHold();
  void speak() { switchTo(false); }
  void type();
  void switchTo(bool typed);
  void toggleEmoji();
  void showPanel(bool);
  void pickMention();
  void mention(const QString& name);
  void send();
  void showStrip();

  const Ways ways_;
  bool typed_;
  QString answered_, mentions_;
  std::shared_ptr<kit::View> strip_, typing_, speaking_;
  std::shared_ptr<kit::Label> stripText_;
  std::shared_ptr<kit::GrowingTextView> field_;
  std::shared_ptr<kit::Button> emojiKey_;
  std::vector<std::shared_ptr<kit::Button>> typingKeys_;  // stay at the bottom as the field grows
  std::shared_ptr<ZREmotionKeyBoardView> emoji_;          // while it takes the keyboard's place
  std::shared_ptr<void> listening_;
  double keyboardHeight_ = 0, fieldHeight_ = 34;
};
