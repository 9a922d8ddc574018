#pragma once

#include "kit/tasks.h"
#include "kit/view.h"

/// A thin bar that shows how far a voice note has played.
class ZRPlayProgress : public kit::View {
 public:
  explicit ZRPlayProgress(QRectF frame);

  void setTotalSeconds(double seconds) { totleSeconds_ = seconds; }
  void setCurrentSeconds(double seconds);
  void setCurrentProgress(double fraction);

  void startProgress2WithTotalSeconds(double seconds);  // goes along with the voice player
  void stopProgress2() { time_.stop(); }                // and stays where it is

 private:
  void doAction2();

  std::shared_ptr<kit::View> image_;
  kit::Timer time_;
  double totleSeconds_ = 0;
};
