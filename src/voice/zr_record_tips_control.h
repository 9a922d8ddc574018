#pragma once

#include <array>

#include "kit/image_view.h"
#include "kit/label.h"

/// Shown over the screen while one talks: how loud, and how long. The last ten seconds count down.
class ZRRecordTipsControl : public kit::View {
 public:
  ZRRecordTipsControl(QRectF frame, int maxSeconds);
  void setProgress(double level);  // 0 to 1
  void setSecond(int);

 private:
  std::array<std::shared_ptr<kit::ImageView>, 10> bars_;  // from the loudest down
  std::shared_ptr<kit::Label> showSecondlab_;
  int maxSeconds_;
};
