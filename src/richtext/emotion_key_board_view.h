#pragma once

#include <array>
#include <memory>

#include "kit/controls.h"
#include "kit/scroll_view.h"
#include "kit/text_input.h"

/// Whoever types with the emoji keyboard.
struct ZREmotionKeyBoardViewDelegate {
  virtual ~ZREmotionKeyBoardViewDelegate() = default;
  virtual void selectEmoji(const QString& /*token, such as "[哈哈]"*/) {}
  virtual void delEmoji() {}
  virtual void sendEmoji() {}
};

/// Three pages of emoji that slide up from the bottom in place of the system keyboard. It types nothing itself.
class ZREmotionKeyBoardView : public kit::View {
 public:
  explicit ZREmotionKeyBoardView(const QString& sendTitle = {});  // lies below the screen until it is shown

  void setDelegate(std::weak_ptr<ZREmotionKeyBoardViewDelegate> delegate) { delegate_ = std::move(delegate); }
  static void showEmojiIn(kit::TextView&);  // as pictures, which their codes are in a text once it is sent

  void showKeyBoard(bool animated);
  void hiddenKeyBoard(bool animated);

  /// The text without the emoji it ends with; unchanged if it ends with none, then one character is to go.
  static QString getAfterDelEmojiStr(const QString& textBeforeCursor);

 private:
  void addKeys();
  void addSendKey(const QString& title);
  void moveTo(double y, bool animated);

  std::shared_ptr<kit::ScrollView> pages_;
  std::weak_ptr<ZREmotionKeyBoardViewDelegate> delegate_;
};
