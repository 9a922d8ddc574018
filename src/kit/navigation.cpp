#include <algorithm>
#include <cmath>

#include "kit/animation.h"
#include "kit/gesture.h"
#include "kit/look.h"
#include "kit/screen.h"
#include "kit/tasks.h"
#include "kit/window.h"

namespace kit {
namespace {

constexpr double slideTime = 0.35;
constexpr double behind = 0.3;  // how far the lower page moves aside, of its width
constexpr double edge = 30;     // a swipe back begins this near to the left edge

}  // namespace

/// The upper page comes from, or leaves to, the right; the lower one moves a little way with it.
struct Navigation::Change {
  std::shared_ptr<Screen> from, to;
  bool forward, animated;
  std::shared_ptr<View> veil;
  bool held = false;  // by the finger that swipes

  View& upper() const { return forward ? *to->view() : *from->view(); }
  View* lower() const { return forward ? (from ? from->view().get() : nullptr) : to->view().get(); }

  void place(double open, QRectF bounds) const {  // 0: the lower page alone; 1: the upper one over it
    upper().setFrame(bounds.translated(bounds.width() * (1 - open), 0));
    if (View* page = lower()) page->setFrame(bounds.translated(-bounds.width() * behind * open, 0));
    veil->setAlpha(open);
  }

  void turnBack() {  // the page comes back, as if it were pushed again
    held = false;
    std::swap(from, to);
    forward = true;
    from->appear(false, true, false);
    to->appear(true, true, false);
  }
};

Navigation::Navigation(std::shared_ptr<Screen> root) {
  if (root) push(std::move(root), false);
}

void Navigation::viewDidLoad() {
  pages_ = make<View>(view()->bounds());
  pages_->setClipsToBounds(true);
  view()->insertSubview(pages_, 0);
  auto back = std::make_shared<PanGesture>([this](PanGesture& pan) { swipe(pan); }, PanGesture::Axis::Horizontal);
  back->should_begin = [this, pan = back.get()] {
    return swipeBack && screens_.size() > 1 && top()->leavable && !change_ && pan->translation().x() > 0 &&
           pan->location().x() - pan->translation().x() < edge;
  };
  pages_->addGesture(back);
  settle(false, true);
}

void Navigation::push(std::shared_ptr<Screen> next, bool animated) {
  if (!next || std::find(screens_.begin(), screens_.end(), next) != screens_.end()) return;
  next->managed_ = true;
  addChild(next);
  screens_.push_back(std::move(next));
  settle(animated, true);
}

std::shared_ptr<Screen> Navigation::pop(bool animated) {
  if (screens_.size() < 2) return nullptr;
  const std::shared_ptr<Screen> leaving = top();
  popTo(screens_[screens_.size() - 2].get(), animated);
  return leaving;
}

void Navigation::popTo(const Screen* screen, bool animated) {
  const auto at =
      std::find_if(screens_.begin(), screens_.end(), [&](const auto& one) { return one.get() == screen; });
  if (at == screens_.end() || at + 1 == screens_.end()) return;
  const std::vector<std::shared_ptr<Screen>> leaving(at + 1, screens_.end());
  screens_.erase(at + 1, screens_.end());
  for (const auto& each : leaving) drop(each);
  settle(animated, false);
}

void Navigation::popToRoot(bool animated) {
  if (presented()) dismiss(false);  // it belongs to what leaves
  if (!screens_.empty()) popTo(screens_.front().get(), animated);
}

void Navigation::setScreens(std::vector<std::shared_ptr<Screen>> screens, bool animated) {
  const auto before = std::exchange(screens_, std::move(screens));
  for (const auto& each : before)
    if (std::find(screens_.begin(), screens_.end(), each) == screens_.end()) drop(each);
  for (const auto& each : screens_) {
    each->managed_ = true;
    addChild(each);
  }
  const bool known = std::find(before.begin(), before.end(), top()) != before.end();
  settle(animated, !known);
}

void Navigation::remove(const Screen* screen) {
  const auto at =
      std::find_if(screens_.begin(), screens_.end(), [&](const auto& one) { return one.get() == screen; });
  if (at == screens_.end()) return;
  const std::shared_ptr<Screen> leaving = *at;
  screens_.erase(at);
  drop(leaving);
  settle(false, false);
}

/// It may be the screen's own code that makes it leave: it lives on until that has returned.
void Navigation::drop(std::shared_ptr<Screen> leaving) {
  leaving->removeFromParent();
  onMain([leaving = std::move(leaving)] {});
}

void Navigation::settle(bool animated, bool forward) {
  if (!pages_ || std::exchange(settling_, true)) return;
  const auto kept = weak_from_this().lock();
  if (change_ && change_->held) finishChange();  // the pages under the finger may be others now
  // Whatever is pushed and popped by the screens meanwhile is seen here when they return.
  for (bool first = true; shown_ != top(); first = false) {
    const std::shared_ptr<Screen> next = top();
    if (next) next->view();
    if (next == top()) show(next, animated && first, forward);
  }
  settling_ = false;
}

void Navigation::show(std::shared_ptr<Screen> next, bool animated, bool forward) {
  finishChange();
  change_ = std::make_shared<Change>();
  change_->from = std::exchange(shown_, next);
  change_->to = next;
  change_->forward = forward;
  change_->animated = animated && change_->from && next && pages_->phoneWindow();
  if (next) {
    next->view()->setFrame(pages_->bounds());
    pages_->insertSubview(next->view(), forward ? int(pages_->subviews().size()) : 0);
  }
  const std::shared_ptr<Change> change = change_;
  if (change->from) change->from->appear(false, change->animated, false);
  if (next && isAppeared()) next->appear(true, change->animated, false);
  if (change_ != change) return;
  if (!change->animated) return finishChange();
  change->veil = make<View>(pages_->bounds());
  change->veil->setBackground(rgb(0, 0.1));
  pages_->insertSubviewBelow(change->veil, &change->upper());
  const QRectF bounds = pages_->bounds();
  withoutAnimation([&] { change->place(forward ? 0 : 1, bounds); });
  pages_->setTouchable(false);
  animate(
      slideTime, 0, Curve::EaseOut, [&] { change->place(forward ? 1 : 0, bounds); },
      [weak = weak_from_this(), this, change](bool) {
        if (!weak.expired() && change_ == change) finishChange();
      });
}

void Navigation::finishChange() {
  const std::shared_ptr<Change> change = std::exchange(change_, nullptr);
  if (!change) return;
  if (change->held) change->turnBack();
  pages_->setTouchable(true);
  if (change->veil) change->veil->removeFromSuperview();
  if (change->from) {
    change->from->view()->removeFromSuperview();
    change->from->appear(false, change->animated, true);
  }
  if (!change->to) return;
  change->to->view()->setFrame(pages_->bounds());
  if (isAppeared()) change->to->appear(true, change->animated, true);
}

/// The page follows the finger; where it lets go decides whether the page leaves.
void Navigation::swipe(PanGesture& pan) {
  using State = Gesture::State;
  const QRectF bounds = pages_->bounds();
  if (pan.state() == State::Began) {
    const std::shared_ptr<Screen> under = screens_[screens_.size() - 2];
    auto change = std::make_shared<Change>();
    *change = {shown_, under, false, true, make<View>(bounds)};
    under->view()->setFrame(bounds);
    pages_->insertSubview(under->view(), 0);
    change->veil->setBackground(rgb(0, 0.1));
    pages_->insertSubviewBelow(change->veil, &change->upper());
    change->held = true;
    change_ = change;
    change->from->appear(false, true, false);
    if (change->held) under->appear(true, true, false);
  }
  const std::shared_ptr<Change> change = change_;
  if (!change || !change->held) return;  // the pages have changed under the finger
  const double open = 1 - std::clamp(pan.translation().x() / bounds.width(), 0.0, 1.0);
  change->place(open, bounds);
  if (pan.state() == State::Began || pan.state() == State::Changed) return;

  const bool leaves =
      pan.state() == State::Ended && (pan.velocity().x() > 300 || (open < 0.5 && pan.velocity().x() > -300));
  pages_->setTouchable(false);
  if (leaves) {
    change->held = false;
    shown_ = change->to;
    const std::shared_ptr<Screen> leaving = top();
    leaving->goBack();   // where that leads is the page's own affair: it may go further, or stay
    settle(true, true);  // if it stays
    if (change_ != change) return;
  } else {
    change->turnBack();
  }
  animate(
      0.25, 0, Curve::EaseOut, [&] { change->place(leaves ? 0 : 1, bounds); },
      [weak = weak_from_this(), this, change](bool) {
        if (!weak.expired() && change_ == change) finishChange();
      });
}

void Navigation::appear(bool shown, bool animated, bool finished) {
  Screen::appear(shown, animated, finished);
  if (shown_) shown_->appear(shown, animated, finished);
}

}  // namespace kit
