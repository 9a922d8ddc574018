#pragma once

#include <optional>

#include "kit/gesture.h"

namespace kit {

class Scroller;
class ScrollView;

/// Drags a scroll view's content, and grows it between two fingers.
class ScrollGesture : public Gesture {
 public:
  ScrollGesture(ScrollView& view, Scroller& scroller) : view_(view), scroller_(scroller) {}

 protected:
  void touch(const Touch&) override;

 private:
  void begin(const Touch&);
  void maybeBegin(const Touch&);
  bool isSelecting() const;
  void drag(const Touch&);
  void pinch(const Touch&);
  void end(const Touch&);

  ScrollView& view_;
  Scroller& scroller_;
  QPointF start_, last_, speed_;
  double lastTime_ = 0;
  std::optional<double> spread_;        // between the fingers when the pinch began, at scale 1
  bool across_ = false, down_ = false;  // where this drag may move
};

}  // namespace kit
