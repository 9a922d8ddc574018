#include "kit/gesture.h"

#include <cmath>

#include "kit/touch_router.h"
#include "kit/window.h"

namespace kit {
namespace {

constexpr double swipeLength = 40, swipeTime = 0.5;

double length(QPointF way) { return std::hypot(way.x(), way.y()); }

}  // namespace

QPointF Gesture::location(const View* in) const {
  const View* base = in ? in : view_;
  return base ? base->convertFromWindow(position_) : position_;
}

bool Gesture::mayBegin() {
  if (should_begin && !should_begin()) return false;
  Window* window = view_ ? view_->phoneWindow() : nullptr;
  return window && window->touches().claim(*this);
}

void TapGesture::touch(const Touch& touch) {
  position_ = touch.position;
  if (touch.phase == Touch::Phase::Began) {
    start_ = touch.position;
    state_ = State::Possible;
  } else if (touch.phase == Touch::Phase::Cancelled || length(position_ - start_) > tapSlack) {
    state_ = State::Failed;
  } else if (touch.phase == Touch::Phase::Ended && touch.taps % taps_ == 0 && mayBegin()) {
    state_ = State::Ended;
    if (on_tap) on_tap();
  }
}

void LongPressGesture::touch(const Touch& touch) {
  using Phase = Touch::Phase;
  position_ = touch.position;
  if (touch.phase == Phase::Began) {
    start_ = touch.position;
    state_ = State::Possible;
    waiting_.cancel();
    waiting_ = after(seconds_, [this] {
      if (state_ != State::Possible) return;
      state_ = mayBegin() ? State::Began : State::Failed;
      if (state_ == State::Began && on_press) on_press(state_);
    });
    return;
  }
  if (state_ == State::Possible) {
    if (touch.phase != Phase::Moved || length(position_ - start_) > tapSlack) {
      state_ = State::Failed;
      waiting_.cancel();
    }
    return;
  }
  if (state_ != State::Began && state_ != State::Changed) return;
  state_ = touch.phase == Phase::Moved   ? State::Changed
           : touch.phase == Phase::Ended ? State::Ended
                                         : State::Cancelled;
  if (on_press) on_press(state_);
}

void PanGesture::touch(const Touch& touch) {
  using Phase = Touch::Phase;
  const double passed = touch.time - lastTime_;
  const QPointF step = touch.position - last_;
  position_ = last_ = touch.position;
  lastTime_ = touch.time;
  if (touch.phase == Phase::Began) {
    start_ = position_;
    velocity_ = {};
    state_ = State::Possible;
    return;
  }
  // The last moves count most; a finger that rests before it lets go doesn't throw.
  if (touch.phase == Phase::Moved && passed > 0) velocity_ = velocity_ * 0.3 + step / passed * 0.7;
  if (passed > 0.1) velocity_ = {};
  if (state_ == State::Possible && touch.phase == Phase::Moved) {
    const QPointF way = translation();
    if (length(way) <= tapSlack) return;
    const bool across = std::abs(way.x()) > std::abs(way.y());
    const bool fits = axis_ == Axis::Any || across == (axis_ == Axis::Horizontal);
    state_ = fits && mayBegin() ? State::Began : State::Failed;
    if (state_ == State::Began) start_ = position_;  // nothing jumps by the slack
    if (state_ == State::Began && on_pan) on_pan(*this);
    return;
  }
  if (state_ != State::Began && state_ != State::Changed) return;
  state_ = touch.phase == Phase::Moved   ? State::Changed
           : touch.phase == Phase::Ended ? State::Ended
                                         : State::Cancelled;
  if (on_pan) on_pan(*this);
}

void SwipeGesture::touch(const Touch& touch) {
  position_ = touch.position;
  if (touch.phase == Touch::Phase::Began) {
    start_ = position_;
    startTime_ = touch.time;
    state_ = State::Possible;
    return;
  }
  if (state_ != State::Possible) return;
  const QPointF way = position_ - start_;
  const bool across = to_ == Direction::Left || to_ == Direction::Right;
  const double sign = to_ == Direction::Left || to_ == Direction::Up ? -1 : 1;
  const double along = (across ? way.x() : way.y()) * sign, aside = std::abs(across ? way.y() : way.x());
  if (touch.phase == Touch::Phase::Cancelled || touch.time - startTime_ > swipeTime ||
      (aside > tapSlack && aside > along / 2))
    state_ = State::Failed;
  else if (along >= swipeLength && mayBegin()) {
    state_ = State::Ended;
    if (on_swipe) on_swipe();
  }
}

}  // namespace kit
