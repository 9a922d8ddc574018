#include "kit/touch_router.h"

#include <QMouseEvent>
#include <QTouchEvent>
#include <QWheelEvent>
#include <algorithm>
#include <cmath>

#include "kit/scroll_view.h"
#include "kit/tasks.h"
#include "kit/window.h"

namespace kit {
namespace {

constexpr double doubleTapTime = 0.35, doubleTapReach = 24;

bool isInList(const View& view) {
  for (const View* around = view.superview(); around; around = around->superview())
    if (dynamic_cast<const ScrollView*>(around)) return true;
  return false;
}

}  // namespace

bool TouchRouter::event(QEvent& event) {
  switch (event.type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseMove:
    case QEvent::MouseButtonRelease:
      return mouse(static_cast<QMouseEvent&>(event));
    case QEvent::TouchBegin:
    case QEvent::TouchUpdate:
    case QEvent::TouchEnd:
      return fingers(static_cast<QTouchEvent&>(event));
    case QEvent::TouchCancel: {
      const bool wasNative = native_;
      cancel();
      return !wasNative;
    }
    case QEvent::Wheel:
      return wheel(static_cast<QWheelEvent&>(event));
    default:
      return false;
  }
}

bool TouchRouter::mouse(QMouseEvent& event) {
  // Where the system makes a mouse out of fingers, the fingers have been seen already.
  if (event.source() != Qt::MouseEventNotSynthesized || finger_ >= 0) return !native_;
  const QPointF at = event.position();
  if (event.type() == QEvent::MouseMove) {
    if (down_) move(at);
  } else if (event.button() != Qt::LeftButton) {
    return !native_;
  } else if (event.type() == QEvent::MouseButtonRelease) {
    const bool wasNative = native_;
    if (down_) end(at);
    return !wasNative;
  } else {
    begin(at);
  }
  return !native_;
}

bool TouchRouter::fingers(QTouchEvent& event) {
  event.accept();
  const auto& points = event.points();
  const auto first =
      std::find_if(points.begin(), points.end(), [&](const auto& point) { return point.id() == finger_; });
  const auto other = std::find_if(points.begin(), points.end(), [&](const auto& point) {
    return point.id() != finger_ && point.state() != QEventPoint::Released;
  });
  touch_.second.reset();
  if (finger_ < 0 || first == points.end()) {
    if (down_ || other == points.end() || other->state() != QEventPoint::Pressed) return !native_;
    finger_ = other->id();
    begin(other->scenePosition());
    return !native_;
  }
  if (other != points.end()) touch_.second = other->scenePosition();
  const bool wasNative = native_;
  if (first->state() == QEventPoint::Released) {
    end(first->scenePosition());
    finger_ = -1;
  } else if (first->state() == QEventPoint::Updated || touch_.second) {
    move(first->scenePosition());
  }
  return !wasNative;
}

/// The wheel goes up from the view under it, so that what blocks touches blocks it too.
bool TouchRouter::wheel(QWheelEvent& event) {
  View* hit = window_.hitTest(event.position());
  for (std::shared_ptr<View> view = hit ? hit->shared_from_this() : nullptr; view;
       view = view->superview() ? view->superview()->shared_from_this() : nullptr) {
    if (view->takesNativeInput()) return false;
    event.ignore();
    QCoreApplication::sendEvent(view.get(), &event);
    if (event.isAccepted()) return true;
  }
  return true;
}

void TouchRouter::begin(QPointF at) {
  if (down_) cancel();
  const double time = now();
  const bool again = time - lastTime_ < doubleTapTime &&
                     std::hypot(at.x() - lastBegan_.x(), at.y() - lastBegan_.y()) < doubleTapReach;
  touch_ = {Touch::Phase::Began, at, time, again ? touch_.taps + 1 : 1, {}, finger_ < 0};
  lastTime_ = time;
  lastBegan_ = at;
  down_ = true;
  native_ = false;
  View* hit = window_.hitTest(at);
  if (!hit) return;

  std::vector<std::shared_ptr<View>> chain;
  for (View* view = hit; view; view = view->superview()) chain.push_back(view->shared_from_this());
  chain_ = chain;
  bool tapsOwned = false;
  for (const auto& view : chain) {
    for (const auto& gesture : view->gestures()) {
      if (!gesture->enabled || (tapsOwned && dynamic_cast<TapGesture*>(gesture.get()))) continue;
      if (gesture->should_receive && !gesture->should_receive(*hit)) continue;
      gestures_.emplace_back(view, gesture);
    }
    tapsOwned = tapsOwned || view->ownsTaps();
  }
  // A double tap is known before the single one that it also is.
  std::stable_sort(gestures_.begin(), gestures_.end(), [](const auto& one, const auto& other) {
    const auto taps = [](const auto& entry) {
      const auto* tap = dynamic_cast<const TapGesture*>(entry.second.get());
      return tap ? tap->taps() : 0;
    };
    return one.first == other.first && taps(one) > taps(other);
  });
  send(Touch::Phase::Began);
  for (const auto& view : chain) {
    if (!down_ || std::any_of(begun_.begin(), begun_.end(), [](Gesture* one) { return one->cancelsTouches; }))
      return;
    if (view->takesNativeInput()) {
      native_ = true;
      return;
    }
    if (!view->touch(touch_)) continue;
    if (down_) taker_ = view;
    return;
  }
}

/// To the gestures: all of them until one has begun, and from then on that one and what goes along with it.
void TouchRouter::send(Touch::Phase phase) {
  touch_.phase = phase;
  touch_.time = now();
  const auto list = gestures_;
  for (const auto& [view, gesture] : list) {
    if (std::none_of(gestures_.begin(), gestures_.end(), [&](const auto& one) { return one.second == gesture; }))
      continue;
    if (gesture->state() != Gesture::State::Failed || phase == Touch::Phase::Began) gesture->touch(touch_);
  }
}

bool TouchRouter::claim(Gesture& wanting) {
  if (std::find(begun_.begin(), begun_.end(), &wanting) != begun_.end()) return true;
  const auto own = std::find_if(gestures_.begin(), gestures_.end(),
                                [&](const auto& one) { return one.second.get() == &wanting; });
  if (!down_ || own == gestures_.end()) return false;
  for (const Gesture* other : begun_)
    if (!other->together && !wanting.together) return false;
  begun_.push_back(&wanting);
  if (!wanting.together) {
    const auto list = std::exchange(gestures_, {});
    std::vector<std::shared_ptr<Gesture>> losers;
    for (const auto& entry : list) {
      const bool stays = entry.second.get() == &wanting || entry.second->together;
      if (stays)
        gestures_.push_back(entry);
      else
        losers.push_back(entry.second);
    }
    Touch over = touch_;
    over.phase = Touch::Phase::Cancelled;
    for (const auto& loser : losers) loser->touch(over);
  }
  if (wanting.cancelsTouches) takeFromView();
  return true;
}

void TouchRouter::takeFromView() {
  if (std::exchange(native_, false))
    if (QQuickItem* item = window_.mouseGrabberItem()) item->ungrabMouse();
  if (const auto view = std::exchange(taker_, nullptr)) {
    Touch over = touch_;
    over.phase = Touch::Phase::Cancelled;
    view->touch(over);
  }
}

void TouchRouter::move(QPointF at) {
  touch_.position = at;
  send(Touch::Phase::Moved);
  const QPointF way = at - lastBegan_;
  if (taker_ && std::hypot(way.x(), way.y()) > tapSlack && !taker_->followsDrags() && isInList(*taker_))
    takeFromView();
  if (const auto view = taker_) view->touch(touch_);
}

void TouchRouter::end(QPointF at) {
  touch_.position = at;
  const auto held = std::exchange(chain_, {});
  send(Touch::Phase::Ended);
  const auto view = std::exchange(taker_, nullptr);
  down_ = native_ = false;
  gestures_.clear();
  begun_.clear();
  letGo();
  if (!view) return;
  if (!view->phoneWindow()) touch_.phase = Touch::Phase::Cancelled;  // taken away under the finger
  view->touch(touch_);
}

void TouchRouter::onceLetGo(std::function<void()> run) { down_ ? waiting_.push_back(std::move(run)) : run(); }

/// After what the touch itself still does.
void TouchRouter::letGo() {
  for (auto& run : std::exchange(waiting_, {})) onMain(std::move(run));
}

void TouchRouter::cancel() {
  finger_ = -1;
  if (!std::exchange(down_, false)) return;
  const auto held = std::exchange(chain_, {});
  send(Touch::Phase::Cancelled);
  takeFromView();
  gestures_.clear();
  begun_.clear();
  letGo();
}

}  // namespace kit
