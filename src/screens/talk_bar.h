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
    bool typed = true;       // at first, rather than spoken; always so without a microphone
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
  QString text() const { return field_->text(); }  // typed, and not sent yet
  QString mentions() const {
    return (typedNames_ + spokenNames_).join(QString());
  }                                       // "@name @other ", for a voice
  void offerPhrases(const QStringList&);  // ready-made ones; a key for them lies in the empty field
  void place(double seconds = 0);         // after it was hidden or shown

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
  void speak();
  void type();
  void switchTo(bool typed);
  void toggleEmoji() { toggle(Emoji); }
  void togglePhrases() { toggle(Phrases); }
  enum Panel { Keyboard, Emoji, Phrases };
  void toggle(Panel);
  void showPanel(Panel);
  void showPhrasesKey();
  void setText(const QString&);
  void pickMention();
  void mention(const QString& name);
  void send();
  void showStrip();
  void forgetMentions();

  const Ways ways_;
  bool typed_;
  QString answered_;
  QStringList typedNames_, spokenNames_;  // "@name ", picked for what is being said; the first stand in the field
  std::shared_ptr<kit::View> strip_, typing_, speaking_;
  std::shared_ptr<kit::Label> stripText_;
  std::shared_ptr<kit::GrowingTextView> field_;
  std::shared_ptr<kit::Button> emojiKey_, phrasesKey_;
  std::vector<std::shared_ptr<kit::Button>> typingKeys_;  // stay at the bottom as the field grows
  QStringList phrases_;
  Panel panel_ = Keyboard;  // what is there when one types
  std::shared_ptr<void> listening_;
  double keyboardHeight_ = 0, fieldHeight_ = 34;
};
