#pragma once

#include <QEvent>
#include <functional>
#include <memory>
#include <vector>

#include "kit/gesture.h"

namespace kit {

/// Brings what mouse and finger do to the view they hit and to the gestures around it. One touch at a time; a
/// second finger is told along with the first.
class TouchRouter {
 public:
  explicit TouchRouter(Window& window) : window_(window) {}

  bool event(QEvent&);   // true: nobody else is to have it
  bool claim(Gesture&);  // one gesture wants the touch for itself
  void cancel();         // the touch in progress is over for everyone

  /// For what would take away the thing that is being touched: at once, or as soon as nothing is.
  void onceLetGo(std::function<void()>);

 private:
  void begin(QPointF);
  void move(QPointF);
  void end(QPointF);
  void send(Touch::Phase);
  void takeFromView();
  void letGo();
  bool mouse(class QMouseEvent&);
  bool fingers(class QTouchEvent&);
  bool wheel(class QWheelEvent&);

  Window& window_;
  bool down_ = false, native_ = false;
  int finger_ = -1;  // -1: the mouse
  Touch touch_;
  QPointF lastBegan_;
  double lastTime_ = -10;
  std::shared_ptr<View> taker_;  // the view that has the touch
  std::vector<std::shared_ptr<View>>
      chain_;  // what was hit and all around it: lives until the touch has been told
  std::vector<std::pair<std::shared_ptr<View>, std::shared_ptr<Gesture>>> gestures_;
  std::vector<Gesture*> begun_;
  std::vector<std::function<void()>> waiting_;  // for nothing to be touched
};

}  // namespace kit
