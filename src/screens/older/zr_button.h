#pragma once

#include "kit/button.h"

/// A button of fixed height with a line of text under its picture.
class ZRButton : public kit::Button {
 public:
  explicit ZRButton(QRectF frame);
  void setFrame(QRectF);  // its height says only where the text lies

  std::shared_ptr<kit::Label> titleText;
};
