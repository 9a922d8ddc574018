#pragma once

#include "kit/label.h"

/// A label that can be tapped.
class ZRActionLabel : public kit::Label {
 public:
  using Label::Label;
  QString info;  // for its owner
  std::function<void(ZRActionLabel&)> labelDidClicked;

  bool touch(const kit::Touch&) override;
};
