#include "kit/scroll_view.h"

#include <QKeyEvent>
#include <QWheelEvent>
#include <algorithm>
#include <cmath>

#include "kit/animation.h"
#include "kit/key_focus.h"
#include "kit/look.h"
#include "kit/scroll_gesture.h"
#include "kit/scroller.h"
#include "kit/window.h"

namespace kit {
namespace {

double nearestPage(double from, double to, double page) {
  if (page <= 0) return to;
  return std::clamp(std::round(to / page), std::ceil(from / page - 1), std::floor(from / page + 1)) * page;
}

/// What a tap on the status band means: the topmost list in sight that can be scrolled down.
ScrollView* mainList(const View& page) {
  for (auto each = page.subviews().rbegin(); each != page.subviews().rend(); ++each) {
    if ((*each)->isHidden() || (*each)->alpha() == 0) continue;
    auto* list = dynamic_cast<ScrollView*>(each->get());
    if (list && list->scrollsToTop && list->range().height() > 0) return list;
    if (ScrollView* below = mainList(**each)) return below;
  }
  return nullptr;
}

void listenToStatusBand(Window& window) {
  View& band = window.statusBandView();
  if (!band.gestures().empty()) return;
  band.addGesture(std::make_shared<TapGesture>([&window] {
    const auto screen = window.topScreen();
    if (ScrollView* list = screen ? mainList(*screen->view()) : nullptr) list->scrollToTop();
  }));
}

}  // namespace

ScrollView::ScrollView(QRectF frame) : View(frame), scroller_(std::make_unique<Scroller>(*this)) {
  setClipsToBounds(true);
  setIndicators(true);
  addGesture(std::make_shared<ScrollGesture>(*this, *scroller_));
}

ScrollView::~ScrollView() { removeAllSubviews(); }

QQuickItem* ScrollView::subviewHolder() { return scroller_ ? scroller_->holder.get() : this; }

QQuickItem* ScrollView::contentItem() const { return scroller_->holder.get(); }

QRectF ScrollView::range() const {
  const double left = -insets_.left(), top = -insets_.top();
  return {left, top, std::max(0.0, contentSize_.width() + insets_.right() - width() - left),
          std::max(0.0, contentSize_.height() + insets_.bottom() - height() - top)};
}

QPointF ScrollView::heading() const { return scroller_->heading.value_or(offset_); }

void ScrollView::setContentSize(QSizeF size) {
  if (size == contentSize_) return;
  const QPointF rest = heading();
  const bool rested = inside(rest, range()) == rest;
  contentSize_ = size;
  if (rested) scroller_->settle();
}

void ScrollView::setOffset(QPointF to, bool animated) {
  if (animated) {
    scroller_->stop();
    const unsigned turn = scroller_->turn + 1;
    animate(
        0.3, [&] { setOffset(to); },
        [weak = weak_from_this(), this, turn](bool) {
          if (weak.expired() || turn != scroller_->turn) return;
          scroller_->showIndicators();
          if (on_animation_end) on_animation_end();
        });
    return;
  }
  const QPointF from = offset_;
  const unsigned turn = ++scroller_->turn;
  const bool moves = animateValue(*this, &offset_, [this, from, to, turn](double share) {
    if (turn != scroller_->turn) return;
    if (share == 1) scroller_->heading.reset();
    scroller_->place(from + (to - from) * share);
  });
  scroller_->heading = moves ? std::optional(to) : std::nullopt;
  if (!moves && to != from) scroller_->place(to);
}

void ScrollView::setInsets(QMarginsF insets) {
  if (insets == insets_) return;
  const QRectF before = range();
  insets_ = insets;
  const QPointF rest = heading();
  if (scroller_->mode != Scroller::Mode::Rest || inside(rest, before) != rest) return;
  const QRectF now = range();
  setOffset({rest.x() == before.left() ? now.left() : std::clamp(rest.x(), now.left(), now.right()),
             rest.y() == before.top() ? now.top() : std::clamp(rest.y(), now.top(), now.bottom())});
}

void ScrollView::scrollTo(QRectF content, bool animated) {
  const auto showing = [](double at, double size, double from, double to, double least, double most) {
    if (to > at + size) at = to - size;
    if (from < at) at = from;
    return std::clamp(at, least, most);
  };
  const QRectF ends = range();
  const QPointF to = {showing(offset_.x() + insets_.left(), width() - insets_.left() - insets_.right(),
                              content.left(), content.right(), 0, ends.width()) -
                          insets_.left(),
                      showing(offset_.y() + insets_.top(), height() - insets_.top() - insets_.bottom(),
                              content.top(), content.bottom(), 0, ends.height()) -
                          insets_.top()};
  if (to != offset_) setOffset(to, animated);
}

void ScrollView::scrollToTop(bool animated) { setOffset({offset_.x(), range().top()}, animated); }

void ScrollView::setPaging(bool on) { scroller_->paging = on; }

void ScrollView::setBounces(bool vertical, bool horizontal) {
  scroller_->bouncesDown = vertical;
  scroller_->bouncesAcross = horizontal;
}

void ScrollView::setScrollable(bool on) { scroller_->enabled = on; }

void ScrollView::setIndicators(bool vertical, bool horizontal) {
  scroller_->down = vertical ? std::make_unique<ScrollIndicator>(*this) : nullptr;
  scroller_->across = horizontal ? std::make_unique<ScrollIndicator>(*this) : nullptr;
}

void ScrollView::setZoom(double least, double most) {
  scroller_->least = least;
  scroller_->most = most;
}

double ScrollView::zoomScale() const { return scroller_->scale; }

void ScrollView::setZoomScale(double to, bool animated) {
  const double from = scroller_->scale, goal = std::clamp(to, scroller_->least, scroller_->most);
  const QPointF middle = bounds().center();
  const auto step = [this, from, goal, middle](double share) {
    scroller_->zoomTo(from + (goal - from) * share, middle);
  };
  bool moves = false;
  if (animated)
    animate(0.3, [&] { moves = animateValue(*this, &scroller_->scale, step); });
  else
    moves = animateValue(*this, &scroller_->scale, step);
  if (!moves) step(1);
}

bool ScrollView::isDragging() const {
  return scroller_->mode == Scroller::Mode::Drag || scroller_->mode == Scroller::Mode::Wheel;
}
bool ScrollView::isDecelerating() const { return scroller_->mode == Scroller::Mode::Glide; }

void ScrollView::didScroll() {
  if (on_scroll) on_scroll();
}

QPointF ScrollView::restFor(QPointF from, QPointF to) const {
  if (!scroller_->paging) return to;
  return {nearestPage(from.x(), to.x(), width()), nearestPage(from.y(), to.y(), height())};
}

void ScrollView::geometryChange(const QRectF& now, const QRectF& before) {
  View::geometryChange(now, before);
  if (scroller_ && now.size() != before.size()) scroller_->settle();
}

void ScrollView::didMoveToWindow() {
  if (phoneWindow()) listenToStatusBand(*phoneWindow());
}

void ScrollView::wheelEvent(QWheelEvent* event) {
  constexpr double notch = 60;
  if (event->modifiers() & Qt::ControlModifier && scroller_->most > scroller_->least) {
    const double to = scroller_->scale * std::pow(1.2, event->angleDelta().y() / 120.0);
    event->accept();
    return scroller_->zoomTo(std::clamp(to, scroller_->least, scroller_->most),
                             convertFromWindow(event->scenePosition()));
  }
  const QPointF by =
      event->pixelDelta().isNull() ? QPointF(event->angleDelta()) / 120 * notch : QPointF(event->pixelDelta());
  event->setAccepted(scroller_->wheel(-by));
}

bool ScrollView::key(const QKeyEvent& event) {
  const double page = height() - insets_.top() - insets_.bottom() - 40, line = 60, all = 1e9;
  const std::pair<int, QPointF> ways[] = {{Qt::Key_Down, {0, line}},
                                          {Qt::Key_Up, {0, -line}},
                                          {Qt::Key_PageDown, {0, page}},
                                          {Qt::Key_PageUp, {0, -page}},
                                          {Qt::Key_Space, {0, page}},
                                          {Qt::Key_Home, {0, -all}},
                                          {Qt::Key_End, {0, all}},
                                          {Qt::Key_Left, {scroller_->paging ? -width() : -line, 0}},
                                          {Qt::Key_Right, {scroller_->paging ? width() : line, 0}}};
  const auto way = std::ranges::find(ways, event.key(), &std::pair<int, QPointF>::first);
  if (way == std::end(ways) || !isInReach() || !scroller_->wheel(way->second)) return false;
  phoneWindow()->keys().scrolled(*this);
  return true;
}

}  // namespace kit
