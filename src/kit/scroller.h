#pragma once

#include <optional>

#include "kit/scroll_indicator.h"

namespace kit {

QPointF inside(QPointF at, const QRectF& range);  // the nearest point there

/// One direction of a movement that nobody steers: it slows down, and is pulled to where it shall end.
struct Glide {
  double at = 0;
  double speed = 0;            // points a second
  std::optional<double> goal;  // none: wherever it comes to rest inside the range

  static double endOf(double at, double speed);          // without a goal
  bool step(double seconds, double least, double most);  // false: at rest
};

/// Moves a scroll view: after the finger, after the wheel, and on its own.
class Scroller {
 public:
  explicit Scroller(ScrollView&);

  enum class Mode { Rest, Drag, Glide, Wheel };
  Mode mode = Mode::Rest;
  bool enabled = true, paging = false;
  bool bouncesDown = false, bouncesAcross = false;
  std::unique_ptr<QQuickItem> holder;             // what the subviews hang in
  std::unique_ptr<ScrollIndicator> down, across;  // empty: none
  double scale = 1, least = 1, most = 1;          // zoom
  unsigned turn = 0;                              // tells a programmed movement that another one has begun
  std::optional<QPointF> heading;                 // where a programmed movement under way will end

  bool scrollsDown() const;
  bool scrollsAcross() const;
  bool canMove(QPointF by) const;  // false at the end, so that a view around it may scroll

  bool isAlmostAtRest() const;  // of a glide: what lies there can be tapped
  void beginDrag();
  void drag(QPointF by);
  void endDrag(QPointF speed);
  bool wheel(QPointF by);  // a notch, a touchpad's step or a key; false: it is for a view around
  void stop();
  void place(QPointF offset);                // tells the view, at whole pixels
  void settle();                             // back into the range when nothing holds it outside
  void zoomTo(double scale, QPointF about);  // `about` stays where it is in the view
  void showIndicators();                     // until some time after the movement

 private:
  bool push(double by, bool isFurther);
  void run();
  bool step(double seconds);
  bool stepWheel(double seconds);
  void finish();

  ScrollView& view_;
  QPointF pulled_;  // the offset the finger asks for; over the ends less is shown
  QPointF dragAt_;  // what it has been given
  Glide x_, y_;
  QPointF wheelGoal_, wheelAt_, dragFrom_;
  double idle_ = 0;
  double turned_ = 0;             // when the wheel last was
  std::optional<double> pushed_;  // how far it has been turned on at an end
  bool running_ = false;
};

}  // namespace kit
