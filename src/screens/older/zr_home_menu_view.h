#pragma once

#include "kit/forward.h"
#include "kit/scroll_view.h"

/// A list of choices that drops down under the top bar and stays until its owner closes it.
class ZRHomeMenuView : public kit::View {
 public:
  ZRHomeMenuView(QRectF closed, const QStringList& items);

  std::function<void(int item, const QString& title)> selectMenu;
  std::function<void()> doMenuOutside;  // touched beside its choices; it closes then

  bool isOpen() const { return open_; }
  void openMenu();
  void closeMenu();
  void doMenu();            // opens or closes it
  void focusBtn(int item);  // marks the choice in force

  bool touch(const kit::Touch&) override;

 private:
  QRectF closeRect_;
  std::vector<std::shared_ptr<kit::Button>> buttons_;
  bool open_ = false;
};
