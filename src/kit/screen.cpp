#include "kit/screen.h"

#include <cxxabi.h>

#include <algorithm>
#include <typeinfo>

#include "kit/animation.h"
#include "kit/tasks.h"
#include "kit/window.h"

namespace kit {
namespace {

constexpr double slideTime = 0.35;

}  // namespace

Screen::~Screen() {
  for (const auto& child : children_) child->parent_ = nullptr;
  if (presented_) presented_->presenter_ = nullptr;
  if (view_) view_->screen_ = nullptr;
}

const std::shared_ptr<View>& Screen::view() {
  if (view_) return view_;
  loadView();
  if (!view_) Screen::loadView();
  view_->screen_ = this;
  viewDidLoad();
  return view_;
}

void Screen::loadView() {
  const Window* window = Window::main();
  setView(make<View>(QRectF(0, 0, screenWidth, window ? window->height() : tallScreen)));
}

void Screen::setView(std::shared_ptr<View> view) { view_ = std::move(view); }

Navigation* Screen::navigation() const {
  for (Screen* around = parent_; around; around = around->parent_)
    if (auto* stack = dynamic_cast<Navigation*>(around)) return stack;
  return nullptr;
}

void Screen::addChild(std::shared_ptr<Screen> child) {
  if (!child || child->parent_ == this) return;
  child->removeFromParent();
  child->parent_ = this;
  children_.push_back(std::move(child));
}

void Screen::removeFromParent() {
  if (!parent_) return;
  auto& list = std::exchange(parent_, nullptr)->children_;
  const auto kept = shared_from_this();
  std::erase(list, kept);
}

QString Screen::className() const {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, &status), &std::free);
  return QString::fromUtf8(name ? name.get() : typeid(*this).name()).section("::", -1);
}

void Screen::appear(bool shown, bool animated, bool finished) {
  const Appearance next = shown ? (finished ? Appearance::There : Appearance::Coming)
                                : (finished ? Appearance::Gone : Appearance::Going);
  // Each is told once, and the end of a movement only where its beginning was.
  const bool told =
      finished ? appearance_ == (shown ? Appearance::Coming : Appearance::Going) : isAppeared() != shown;
  if (!told) return;
  appearance_ = next;
  switch (next) {
    case Appearance::Coming:
      viewWillAppear(animated);
      break;
    case Appearance::There:
      viewDidAppear(animated);
      break;
    case Appearance::Going:
      viewWillDisappear(animated);
      break;
    case Appearance::Gone:
      viewDidDisappear(animated);
      break;
  }
  const auto children = children_;
  for (const auto& child : children)
    if (!child->managed_ && child->view_ && child->view_->phoneWindow()) child->appear(shown, animated, finished);
}

void Screen::viewMoved(bool onScreen) {
  if (managed_ || (onScreen && parent_ && !parent_->isAppeared())) return;
  appear(onScreen, false, false);
  appear(onScreen, false, true);
}

void Screen::goBack() {
  Navigation* stack = navigation();
  if (!leavable) return;
  if (stack && stack->screens().size() > 1)
    stack->pop();
  else if (outermost().presenter_)
    dismiss();
}

void Screen::present(std::shared_ptr<Screen> next, bool animated, std::function<void()> done) {
  Screen& below = outermost();
  if (below.presented_) return below.presented_->present(std::move(next), animated, std::move(done));
  Window* window = view()->phoneWindow() ? view()->phoneWindow() : Window::main();
  if (!next || !window) return;
  next->managed_ = true;
  next->presenter_ = &below;
  below.presented_ = next;
  const std::shared_ptr<View> page = next->view();
  const QRectF place = window->modals().bounds();
  page->setFrame(animated ? place.translated(0, place.height()) : place);
  window->modals().addSubview(page);
  below.appear(false, animated, false);
  next->appear(true, animated, false);
  const auto finish = [covered = below.shared_from_this(), next, animated, done = std::move(done)] {
    if (next->presenter_) {
      // What is covered need not be drawn.
      covered->view()->setHidden(true);
      covered->appear(false, animated, true);
      next->appear(true, animated, true);
    }
    if (done) done();
  };
  if (animated)
    animate(
        slideTime, [&] { page->setFrame(place); }, [finish](bool) { finish(); });
  else
    finish();
}

void Screen::dismiss(bool animated, std::function<void()> done) {
  Screen* below = outermost().presented_ ? &outermost() : outermost().presenter_;
  if (!below || !below->presented_) {
    if (done) done();
    return;
  }
  // What the leaving screen presents itself goes with it, at once.
  if (below->presented_->presented_) below->presented_->dismiss(false);
  const std::shared_ptr<Screen> leaving = std::exchange(below->presented_, nullptr);
  leaving->presenter_ = nullptr;
  const std::shared_ptr<View> page = leaving->view();
  below->view()->setHidden(false);
  leaving->appear(false, animated, false);
  below->appear(true, animated, false);
  const auto finish = [under = below->shared_from_this(), leaving, page, animated, done = std::move(done)] {
    page->removeFromSuperview();
    leaving->appear(false, animated, true);
    if (!under->presented_) under->appear(true, animated, true);
    if (done) done();
  };
  if (animated)
    animate(
        slideTime, [&] { page->setFrame(page->frame().translated(0, page->height())); },
        [finish](bool) { finish(); });
  else {
    finish();
    onMain([leaving] {});  // it may be its own code that dismisses it
  }
}

}  // namespace kit
