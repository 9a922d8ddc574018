#include "kit/scroll_gesture.h"

#include <algorithm>
#include <cmath>

#include "kit/scroller.h"
#include "kit/window.h"

namespace kit {
namespace {

double distance(QPointF from, QPointF to) { return std::hypot(to.x() - from.x(), to.y() - from.y()); }

}  // namespace

void ScrollGesture::touch(const Touch& touch) {
  position_ = touch.position;
  const bool running = state_ == State::Began || state_ == State::Changed;
  if (touch.phase == Touch::Phase::Began)
    begin(touch);
  else if (touch.phase != Touch::Phase::Moved)
    running ? end(touch) : void(state_ = State::Failed);
  else if ((touch.second && scroller_.most > scroller_.least) || spread_)
    pinch(touch);
  else if (running)
    drag(touch);
  else if (state_ == State::Possible)
    maybeBegin(touch);
  last_ = touch.position;
  lastTime_ = touch.time;
}

void ScrollGesture::begin(const Touch& touch) {
  start_ = touch.position;
  speed_ = {};
  spread_.reset();
  across_ = scroller_.scrollsAcross();
  down_ = scroller_.scrollsDown();
  state_ = across_ || down_ || scroller_.most > scroller_.least ? State::Possible : State::Failed;
  // A content that glides is caught, and the touch is no tap on what lies under it.
  if (scroller_.mode != Scroller::Mode::Glide || scroller_.isAlmostAtRest() || !mayBegin()) return;
  state_ = State::Began;
  scroller_.beginDrag();
}

void ScrollGesture::maybeBegin(const Touch& touch) {
  if (distance(start_, touch.position) <= tapSlack) return;
  if (touch.mouse && isSelecting()) {
    state_ = State::Failed;
    return;
  }
  const QPointF way = touch.position - start_;
  const bool aside = std::abs(way.x()) > std::abs(way.y());
  state_ = (aside ? across_ : down_) && mayBegin() ? State::Began : State::Failed;
  if (state_ == State::Began) scroller_.beginDrag();
}

/// A mouse that goes over the text being written selects it; a finger scrolls.
bool ScrollGesture::isSelecting() const {
  const View* typing = view_.phoneWindow() ? view_.phoneWindow()->firstResponder() : nullptr;
  return typing && typing->bounds().contains(typing->convertFromWindow(start_));
}

void ScrollGesture::drag(const Touch& touch) {
  state_ = State::Changed;
  const double passed = touch.time - lastTime_;
  const QPointF way = touch.position - last_, by(across_ ? way.x() : 0, down_ ? way.y() : 0);
  // The last moves count most; a finger that rests before it lets go doesn't throw.
  if (passed > 0) speed_ = passed > 0.1 ? QPointF() : speed_ * 0.3 + by / passed * 0.7;
  scroller_.drag(by);
}

void ScrollGesture::pinch(const Touch& touch) {
  if (!touch.second) return;
  const double now = std::max(distance(touch.position, *touch.second), 1.0);
  if (!spread_) {
    if (state_ == State::Possible) {
      if (!mayBegin()) return;
      scroller_.beginDrag();
      state_ = State::Began;
    }
    spread_ = now / scroller_.scale;
  }
  // Beyond the ends it follows only half, and goes back when let go.
  double scale = now / *spread_;
  const double fit = std::clamp(scale, scroller_.least, scroller_.most);
  scale = fit * std::sqrt(scale / fit);
  scroller_.zoomTo(scale, view_.convertFromWindow((touch.position + *touch.second) / 2));
}

void ScrollGesture::end(const Touch& touch) {
  state_ = touch.phase == Touch::Phase::Ended ? State::Ended : State::Cancelled;
  const bool rested = touch.time - lastTime_ > 0.1 || touch.phase == Touch::Phase::Cancelled;
  scroller_.endDrag(rested ? QPointF() : -speed_);
  if (std::exchange(spread_, std::nullopt)) view_.setZoomScale(view_.zoomScale(), true);
}

}  // namespace kit
