#pragma once

#include "kit/button.h"

/// A small menu of given buttons with lines between them, which slides open and shut.
class ZRMenuView : public kit::View {
 public:
  using Views = std::vector<std::shared_ptr<kit::View>>;
  ZRMenuView(QRectF closed, const Views& buttons, const Views& lines);

  bool isOpen() const { return open_; }
  void viewOpen();
  void viewClose();

 private:
  void slide(bool open);

  QRectF rectForClose_;
  bool open_ = false;
};
