#pragma once

#include "kit/button.h"

/// The strip at the bottom of a page that invites a visitor to log in. 320 by 100 points.
class ZRRegLoginBarView : public kit::View {
 public:
  explicit ZRRegLoginBarView(QRectF frame);
  std::shared_ptr<kit::Button> logBt;
};
