#pragma once

#include "kit/text_input.h"
#include "richtext/emotion_key_board_view.h"

/// Where the user writes what goes with a post: typed, with emoji and mentions, and a count of what is left. The
/// row below the text has room for tools of the screen's own.
class CaptionEditor : public kit::View, public ZREmotionKeyBoardViewDelegate {
 public:
  static constexpr double high = 106, toolsTop = 74;
  explicit CaptionEditor(const QString& tips);  // shown until the user begins

  QString text() const { return inputTextView_->text(); }
  void setText(const QString&);
  std::function<void()> on_change;  // by the user
  bool maySend();                   // not when it is too long; then the user is told
  void begin() { inputTextView_->becomeFirstResponder(); }
  void rest() { inputTextView_->resignFirstResponder(); }

  void selectEmoji(const QString& token) override;
  void delEmoji() override;
  void sendEmoji() override { rest(); }

 private:
  void addTools();
  void clickEmojiBoard();
  void showEmoji(bool);
  void pushAltPage();
  void mention(const QString& name);
  void refuse();
  void count();

  std::shared_ptr<kit::TextView> inputTextView_;
  QStringList mentions_;  // picked so far
  std::shared_ptr<kit::Label> charNumL_;
  std::shared_ptr<kit::Button> emojiSwitch_;
  std::shared_ptr<ZREmotionKeyBoardView> emojiKeyBoard_;  // while it takes the keyboard's place
};
