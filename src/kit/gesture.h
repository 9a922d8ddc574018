#pragma once

#include <functional>

#include "kit/tasks.h"
#include "kit/view.h"

namespace kit {

constexpr double tapSlack = 8;  // how far a finger that means to stay may slip

/// Watches the touches of a view and everything below it, the innermost view's gestures first. The first one to
/// begin has the touch: the view that had it gets it cancelled (unless `cancelsTouches` is off), and so do the
/// other gestures, except where either is marked `together`.
class Gesture {
 public:
  enum class State { Possible, Began, Changed, Ended, Cancelled, Failed };
  virtual ~Gesture() = default;

  std::function<bool()> should_begin;                 // unset: yes
  std::function<bool(View& touched)> should_receive;  // unset: every touch
  bool cancelsTouches = true;
  bool together = false;  // goes on beside other gestures
  bool enabled = true;

  State state() const { return state_; }
  View* view() const { return view_; }
  QPointF location(const View* in = nullptr) const;  // nullptr: the gesture's own view

 protected:
  friend class View;
  friend class TouchRouter;
  /// Follows a touch and sets `state_`. To begin, ask `mayBegin()` first, and only when it is meant: a yes takes
  /// the touch from everyone else. Gets no more of a touch that another gesture has taken, after a Cancelled.
  virtual void touch(const Touch&) = 0;
  bool mayBegin();

  State state_ = State::Possible;
  View* view_ = nullptr;
  QPointF position_;  // in the window
};

class TapGesture : public Gesture {
 public:
  explicit TapGesture(std::function<void()> tapped, int taps = 1) : on_tap(std::move(tapped)), taps_(taps) {}
  std::function<void()> on_tap;
  int taps() const { return taps_; }

 protected:
  void touch(const Touch&) override;

 private:
  int taps_;
  QPointF start_;
};

class LongPressGesture : public Gesture {
 public:
  explicit LongPressGesture(std::function<void(State)> pressed, double seconds = 0.5)
      : on_press(std::move(pressed)), seconds_(seconds) {}
  ~LongPressGesture() override { waiting_.cancel(); }
  std::function<void(State)> on_press;  // Began after the time, then Changed, Ended or Cancelled

 protected:
  void touch(const Touch&) override;

 private:
  double seconds_;
  QPointF start_;
  Delayed waiting_;
};

class PanGesture : public Gesture {
 public:
  enum class Axis { Any, Horizontal, Vertical };
  explicit PanGesture(std::function<void(PanGesture&)> panned, Axis axis = Axis::Any)
      : on_pan(std::move(panned)), axis_(axis) {}
  std::function<void(PanGesture&)> on_pan;  // read state(), translation() and velocity()

  QPointF translation() const { return position_ - start_; }
  QPointF velocity() const { return velocity_; }  // points a second

 protected:
  void touch(const Touch&) override;

 private:
  Axis axis_;
  QPointF start_, velocity_, last_;
  double lastTime_ = 0;
};

class SwipeGesture : public Gesture {
 public:
  enum class Direction { Left, Right, Up, Down };
  SwipeGesture(Direction to, std::function<void()> swiped) : on_swipe(std::move(swiped)), to_(to) {}
  std::function<void()> on_swipe;

 protected:
  void touch(const Touch&) override;

 private:
  Direction to_;
  QPointF start_;
  double startTime_ = 0;
};

}  // namespace kit
