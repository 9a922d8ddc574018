#include "kit/scroller.h"

#include <algorithm>
#include <cmath>

#include "kit/animation.h"
#include "kit/tasks.h"
#include "kit/window.h"

namespace kit {
namespace {

constexpr double slowing = 2.0;  // share of the speed lost each second, as a rate
constexpr double pull = 11.0;    // how hard a spring pulls to its goal

/// Pulled over an end by x, a view of that size shows this much of it.
double shownOver(double x, double size) { return size * (1 - 1 / (x * 0.55 / size + 1)); }
double pulledFor(double shown, double size) {
  return shown < size ? (1 / (1 - shown / size) - 1) * size / 0.55 : size * 20;
}

double rubber(double at, double least, double most, double size, double (*bend)(double, double)) {
  if (size <= 0) return at;
  if (at < least) return least - bend(least - at, size);
  if (at > most) return most + bend(at - most, size);
  return at;
}

QPointF rubber(QPointF at, const ScrollView& view, double (*bend)(double, double)) {
  const QRectF range = view.range();
  return {rubber(at.x(), range.left(), range.right(), view.width(), bend),
          rubber(at.y(), range.top(), range.bottom(), view.height(), bend)};
}

}  // namespace

QPointF inside(QPointF at, const QRectF& range) {
  return {std::clamp(at.x(), range.left(), range.right()), std::clamp(at.y(), range.top(), range.bottom())};
}

double Glide::endOf(double at, double speed) { return at + speed / slowing; }

bool Glide::step(double seconds, double least, double most) {
  if (goal || at < least || at > most) goal = std::clamp(goal.value_or(at), least, most);  // the range may change
  if (!goal) {
    const double left = std::exp(-slowing * seconds);
    at += speed * (1 - left) / slowing;
    speed *= left;
    return std::abs(speed) > 5;
  }
  const double away = at - *goal, push = speed + pull * away, left = std::exp(-pull * seconds);
  at = *goal + (away + push * seconds) * left;
  speed = (speed - pull * push * seconds) * left;
  if (std::abs(at - *goal) > 0.25 || std::abs(speed) > 10) return true;
  at = *goal;
  return false;
}

Scroller::Scroller(ScrollView& view) : holder(std::make_unique<QQuickItem>()), view_(view) {
  holder->setParentItem(&view);
}

bool Scroller::scrollsDown() const { return enabled && (bouncesDown || view_.range().height() > 0); }
bool Scroller::scrollsAcross() const { return enabled && (bouncesAcross || view_.range().width() > 0); }

bool Scroller::canMove(QPointF by) const {
  const QRectF range = view_.range();
  const QPointF to = inside(view_.offset() + by, range);
  return enabled && (to - inside(view_.offset(), range)).manhattanLength() > 0.01;
}

void Scroller::place(QPointF offset) {
  const double ratio = view_.phoneWindow() ? view_.phoneWindow()->ratio() : 1;
  view_.offset_ = offset;
  holder->setPosition({-std::round(offset.x() * ratio) / ratio, -std::round(offset.y() * ratio) / ratio});
  view_.insideChanged();
  if (down) down->place(offset.y() - view_.range().top(), view_.range().height(), Qt::Vertical);
  if (across) across->place(offset.x() - view_.range().left(), view_.range().width(), Qt::Horizontal);
  view_.didScroll();
}

void Scroller::stop() {
  ++turn;
  heading.reset();
  mode = Mode::Rest;
}

bool Scroller::isAlmostAtRest() const {
  constexpr double near = 3;
  const QPointF at = view_.offset(), end(x_.goal.value_or(Glide::endOf(at.x(), x_.speed)),
                                         y_.goal.value_or(Glide::endOf(at.y(), y_.speed)));
  return (inside(end, view_.range()) - at).manhattanLength() < near;
}

void Scroller::beginDrag() {
  if (mode == Mode::Wheel && view_.on_drag_end) view_.on_drag_end(false);
  // Caught on its way to a page, it goes on from that one.
  const QPointF at = view_.offset();
  dragFrom_ = mode == Mode::Glide ? QPointF(x_.goal.value_or(at.x()), y_.goal.value_or(at.y())) : at;
  stop();
  mode = Mode::Drag;
  dragAt_ = at;
  pulled_ = rubber(at, view_, pulledFor);
  showIndicators();
  if (view_.on_drag_begin) view_.on_drag_begin();
}

void Scroller::drag(QPointF by) {
  if (mode != Mode::Drag) return;
  // Where code has moved the view meanwhile, the finger goes on from there.
  if (view_.offset() != dragAt_) pulled_ = rubber(view_.offset(), view_, pulledFor);
  pulled_ -= by;
  dragAt_ = rubber(pulled_, view_, shownOver);
  place(dragAt_);
}

void Scroller::endDrag(QPointF speed) {
  if (mode != Mode::Drag) return;
  const QRectF range = view_.range();
  const QPointF at = view_.offset();
  const QPointF to = {Glide::endOf(at.x(), speed.x()), Glide::endOf(at.y(), speed.y())};
  const QPointF rest = view_.restFor(dragFrom_, to);
  const auto glide = [](double at, double speed, double to, double rest, double least, double most) {
    Glide made{at, speed, {}};
    if (to != rest) made.goal = std::clamp(rest, least, most);
    return made;
  };
  x_ = glide(at.x(), speed.x(), to.x(), rest.x(), range.left(), range.right());
  y_ = glide(at.y(), speed.y(), to.y(), rest.y(), range.top(), range.bottom());
  const bool moves = inside(at, range) != at || (rest - at).manhattanLength() > 1;
  mode = moves ? Mode::Glide : Mode::Rest;
  if (view_.on_drag_end) view_.on_drag_end(moves);
  if (mode == Mode::Glide) run();
  if (mode == Mode::Rest) showIndicators();
}

bool Scroller::wheel(QPointF by) {
  const double now = kit::now();
  const bool isFurther = now - std::exchange(turned_, now) > 0.3;
  if (!canMove(by)) return push(by.y(), isFurther);
  pushed_.reset();
  if (mode == Mode::Drag) return true;
  if (mode != Mode::Wheel) {
    stop();
    mode = Mode::Wheel;
    wheelGoal_ = wheelAt_ = dragFrom_ = view_.offset();
    if (view_.on_drag_begin) view_.on_drag_begin();
  }
  idle_ = 0;
  wheelGoal_ = inside(wheelGoal_ + by, view_.range());
  showIndicators();
  run();
  return true;
}

/// What still comes of the turn that led to the end only ends there; a touchpad must go as far as a notch.
bool Scroller::push(double by, bool isFurther) {
  constexpr double far = 60;
  if (!enabled || !view_.on_push || by == 0) return false;
  if (isFurther) pushed_ = 0;
  if (!pushed_) return true;
  *pushed_ += by;
  if (std::abs(*pushed_) < far) return true;
  pushed_.reset();
  if (mode == Mode::Rest) view_.on_push(by);
  return true;
}

void Scroller::run() {
  if (running_) return;
  running_ = true;
  eachFrame(view_, [this](double seconds) { return running_ = step(std::min(seconds, 0.1)); });
}

bool Scroller::step(double seconds) {
  if (mode == Mode::Wheel) return stepWheel(seconds);
  if (mode != Mode::Glide) return false;
  const QRectF range = view_.range();
  // Where code has moved the view meanwhile, the movement goes on from there.
  x_.at = view_.offset().x();
  y_.at = view_.offset().y();
  const bool acrossMoves = x_.step(seconds, range.left(), range.right());
  const bool downMoves = y_.step(seconds, range.top(), range.bottom());
  place({x_.at, y_.at});
  if (acrossMoves || downMoves) return mode == Mode::Glide;
  if (mode == Mode::Glide) finish();
  return false;
}

bool Scroller::stepWheel(double seconds) {
  const QPointF at = view_.offset();
  wheelGoal_ += at - wheelAt_;  // where code has moved the view meanwhile, the movement goes on from there
  const QPointF left = inside(wheelGoal_, view_.range()) - at;
  const bool moves = left.manhattanLength() > 0.5;
  wheelAt_ = at + left * (moves ? 1 - std::exp(-20 * seconds) : 1);
  if (wheelAt_ != at) place(wheelAt_);
  if (moves) return true;
  idle_ += seconds;
  if (idle_ < 0.15) return mode == Mode::Wheel;
  mode = Mode::Drag;
  dragFrom_ = at;  // keys may have gone on by several pages
  endDrag({});
  return mode == Mode::Glide;
}

void Scroller::finish() {
  mode = Mode::Rest;
  showIndicators();
  if (view_.on_rest) view_.on_rest();
}

void Scroller::settle() {
  const QPointF rest = heading.value_or(view_.offset()), now = inside(rest, view_.range());
  if (mode == Mode::Rest && now != rest) view_.setOffset(now);
}

void Scroller::zoomTo(double to, QPointF about) {
  View* subview = view_.zoomed ? view_.zoomed() : nullptr;
  if (!subview || to <= 0) return;
  const QPointF content = (view_.offset() + about) / scale;
  scale = to;
  const QSizeF grown = subview->bounds().size() * scale;
  subview->setTransform(QTransform::fromScale(scale, scale));
  subview->setCenter({grown.width() / 2, grown.height() / 2});
  view_.setContentSize(grown);
  place(inside(content * scale - about, view_.range()));
}

void Scroller::showIndicators() {
  for (ScrollIndicator* bar : {down.get(), across.get()})
    if (bar) bar->show();
}

}  // namespace kit
