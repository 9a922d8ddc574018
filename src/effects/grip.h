#pragma once

#include "kit/tasks.h"
#include "kit/view.h"

namespace effects {

/// Something that is moved, grown and turned: by one finger or the mouse, by two fingers, by the wheel (turned
/// with Shift), and by the arrow keys, plus and minus, comma and full stop.
class Grip : public kit::View {
 public:
  using View::View;

  struct Change {
    QPointF by;  // points
    double scale = 1;
    double turn = 0;  // degrees clockwise
  };
  std::function<void(const Change&)> on_change;
  std::function<void()> on_grasp;
  std::function<void()> on_release;  // after each gesture; a burst of wheel steps or keys is one
  std::function<void()> on_tap;      // let go where it was taken hold of

  bool touch(const kit::Touch&) override;
  bool followsDrags() const override { return true; }
  bool ownsTaps() const override { return true; }
  bool key(const QKeyEvent&) override;

 protected:
  void wheelEvent(QWheelEvent*) override;

 private:
  void step(const Change&);
  kit::Touch last_;
  QPointF start_;
  bool stays_ = false;
  kit::Delayed releasing_;
};

}  // namespace effects
