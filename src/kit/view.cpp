#include "kit/view.h"

#include <algorithm>
#include <cmath>

#include "kit/animator.h"
#include "kit/stage.h"
#include "kit/view_looks.h"
#include "kit/view_node.h"
#include "kit/view_painter.h"
#include "kit/window.h"

namespace kit {
namespace {

int groups = 0;  // views drawn as one; mostly none, and then nobody looks for them

double between(double from, double to, double share) { return from + (to - from) * share; }

QTransform aboutCenter(const QTransform& transform, QSizeF size) {
  return QTransform::fromTranslate(-size.width() / 2, -size.height() / 2) * transform *
         QTransform::fromTranslate(size.width() / 2, size.height() / 2);
}

/// A transform taken apart, so that a half turn turns instead of shrinking through nothing.
struct Motion {
  double angle, wide, high, lean, x, y;

  explicit Motion(const QTransform& m) : x(m.dx()), y(m.dy()) {
    angle = std::atan2(m.m12(), m.m11());
    wide = std::hypot(m.m11(), m.m12());
    const double c = std::cos(angle), s = std::sin(angle);
    high = m.m22() * c - m.m21() * s;
    lean = high == 0 ? 0 : (m.m21() * c + m.m22() * s) / high;
  }

  QTransform towards(const Motion& to, double share) const {
    const double turn = std::remainder(to.angle - angle, 2 * M_PI);
    const double a = angle + turn * share, c = std::cos(a), s = std::sin(a);
    const double w = between(wide, to.wide, share), h = between(high, to.high, share),
                 k = between(lean, to.lean, share);
    return {w * c, w * s, h * (k * c - s), h * (k * s + c), between(x, to.x, share), between(y, to.y, share)};
  }
};

QColor between(QColor from, QColor to, double share) {
  // A colour that isn't there is the other one, clear.
  if (!from.isValid()) (from = to).setAlpha(0);
  if (!to.isValid()) (to = from).setAlpha(0);
  return QColor::fromRgbF(
      float(between(from.redF(), to.redF(), share)), float(between(from.greenF(), to.greenF(), share)),
      float(between(from.blueF(), to.blueF(), share)), float(between(from.alphaF(), to.alphaF(), share)));
}

}  // namespace

View::View(QRectF frame) : place_(frame) { showFrame(frame); }

View::~View() {
  if (isOne_) --groups;
  Animator::get().forget(*this);
  if (waiting_ && window_) window_->stage().remove(*this);
  for (const auto& view : subviews_) {
    view->superview_ = nullptr;
    view->setParentItem(nullptr);
  }
}

View::Looks& View::looks() {
  if (!looks_) looks_ = std::make_unique<Looks>();
  return *looks_;
}

// Place

QRectF View::frame() const {
  if (!looks_ || looks_->transform.isIdentity()) return place_;
  return aboutCenter(looks_->transform, place_.size()).mapRect(bounds()).translated(place_.topLeft());
}

void View::setFrame(QRectF frame) {
  if (!looks_ || looks_->transform.isIdentity()) return place(frame);
  // The size whose covering rectangle is the one asked for.
  const QTransform& t = looks_->transform;
  const double a = std::abs(t.m11()), b = std::abs(t.m21()), c = std::abs(t.m12()), d = std::abs(t.m22());
  const double determinant = a * d - b * c;
  QSizeF size = place_.size();
  if (std::abs(determinant) > 1e-9)
    size = {(d * frame.width() - b * frame.height()) / determinant,
            (a * frame.height() - c * frame.width()) / determinant};
  QRectF to(QPointF(), size);
  to.moveCenter(frame.center() - QPointF(t.dx(), t.dy()));
  place(to);
}

void View::setCenter(QPointF center) {
  QRectF to = place_;
  to.moveCenter(center);
  place(to);
}

void View::place(QRectF to) {
  // Rectangles are also equal if they nearly are: nothing moves then, but 0 is 0 in the end.
  if (to == place_) return void(place_ = to);
  const bool resized = to.size() != place_.size();
  place_ = to;
  const QRectF from(QQuickItem::position(), QQuickItem::size());
  if (Animator::get().isIdle() || !animateValue(*this, &place_, [this, from, to](double share) {
        showFrame({between(from.x(), to.x(), share), between(from.y(), to.y(), share),
                   between(from.width(), to.width(), share), between(from.height(), to.height(), share)});
      }))
    showFrame(to);
  if (!resized) return;
  Animator::get().layOutLater(*this);
  needsLayout_ = needsDisplay_ = true;
  wake();
}

void View::showFrame(QRectF now) {
  // On whole pixels, or every picture and text would be blurred.
  const double ratio = window_ ? window_->ratio() : 1;
  if (window_) now.moveTopLeft({std::round(now.x() * ratio) / ratio, std::round(now.y() * ratio) / ratio});
  setPosition(now.topLeft());
  setSize(now.size());
  changed();
}

void View::setTransform(const QTransform& to) {
  Looks& own = looks();
  if (to == own.transform) return;
  own.transform = to;
  const Motion from(own.turned ? own.turned->shown : QTransform()), goal(to);
  if (!animateValue(*this, &own.transform, [this, from, goal, to](double share) {
        showTransform(share < 1 ? from.towards(goal, share) : to);
      }))
    showTransform(to);
}

void View::showTransform(const QTransform& now) {
  Looks& own = looks();
  if (!own.turned) own.turned = std::make_unique<CenterTransform>(*this);
  const bool was = own.turned->isTurned();
  own.turned->show(now);
  if (own.turned->isTurned() != was) updateAll();
  changed();
}

bool View::isTurned() const {
  for (const View* view = this; view; view = view->superview_)
    if (view->looks_ && view->looks_->turned && view->looks_->turned->isTurned()) return true;
  return false;
}

void View::updateAll() {
  update();
  for (const auto& view : subviews_) view->updateAll();
}

const void* View::transformKey() const { return &looks_->transform; }

const QTransform& View::transform() const {
  static const QTransform none;
  return looks_ ? looks_->transform : none;
}

QTransform View::toSuperview() const {
  QTransform all = QTransform::fromTranslate(place_.x(), place_.y());
  if (looks_ && !looks_->transform.isIdentity()) all = aboutCenter(looks_->transform, place_.size()) * all;
  if (!superview_) return all;
  const QQuickItem* holder = superview_->subviewHolder();
  return holder == superview_ ? all : all * QTransform::fromTranslate(holder->x(), holder->y());
}

QTransform View::toWindow() const {
  QTransform all = toSuperview();
  for (const View* view = superview_; view; view = view->superview_) all *= view->toSuperview();
  return all;
}

QPointF View::convertTo(const View* other, QPointF point) const {
  const QPointF inWindow = toWindow().map(point);
  return other ? other->toWindow().inverted().map(inWindow) : inWindow;
}

QPointF View::convertFromWindow(QPointF point) const { return toWindow().inverted().map(point); }

QRectF View::convertTo(const View* other, QRectF rect) const {
  const QRectF inWindow = toWindow().mapRect(rect);
  return other ? other->toWindow().inverted().mapRect(inWindow) : inWindow;
}

QSizeF View::sizeThatFits(QSizeF) const { return place_.size(); }

// Tree

void View::hang(const std::shared_ptr<View>& view, size_t index) {
  if (!view || view.get() == this || isInside(view.get())) return;
  const std::shared_ptr<View> kept = view;  // the list it comes from may be the one that holds it
  View* before = view->superview_;
  if (before) {
    before->insideChanged();
    auto& list = before->subviews_;
    const auto at = std::find(list.begin(), list.end(), view);
    if (before == this && size_t(at - list.begin()) < index) --index;
    list.erase(at);
    before->groupingChanged();
  }
  index = std::min(index, subviews_.size());
  subviews_.insert(subviews_.begin() + long(index), kept);
  kept->superview_ = this;
  QQuickItem* holder = subviewHolder();
  kept->setParentItem(holder);
  if (index + 1 < subviews_.size())
    kept->stackBefore(subviews_[index + 1].get());
  else if (holder->childItems().last() != kept.get())
    kept->stackAfter(holder->childItems().last());
  groupingChanged();
  setNeedsLayout();
  insideChanged();
  if (groups && before && before != this) kept->redrawAll();  // it had no pictures of its own, or has none now
}

void View::addSubview(std::shared_ptr<View> view) { hang(view, subviews_.size()); }
void View::insertSubview(std::shared_ptr<View> view, int index) { hang(view, size_t(std::max(index, 0))); }

void View::insertSubviewAbove(std::shared_ptr<View> view, const View* sibling) {
  const auto at =
      std::find_if(subviews_.begin(), subviews_.end(), [&](const auto& one) { return one.get() == sibling; });
  hang(view, at == subviews_.end() ? subviews_.size() : size_t(at - subviews_.begin()) + 1);
}

void View::insertSubviewBelow(std::shared_ptr<View> view, const View* sibling) {
  const auto at =
      std::find_if(subviews_.begin(), subviews_.end(), [&](const auto& one) { return one.get() == sibling; });
  hang(view, size_t(at - subviews_.begin()));
}

void View::removeFromSuperview() {
  if (!superview_) return;
  changed();
  View* before = std::exchange(superview_, nullptr);
  const auto at = std::find_if(before->subviews_.begin(), before->subviews_.end(),
                               [&](const auto& one) { return one.get() == this; });
  const std::shared_ptr<View> kept = std::move(*at);  // until this function has ended
  before->subviews_.erase(at);
  setParentItem(nullptr);
  before->groupingChanged();
  before->setNeedsLayout();
}

void View::removeAllSubviews() {
  while (!subviews_.empty()) subviews_.back()->removeFromSuperview();
}

void View::bringToFront(View* subview) {
  if (subview && subview->superview_ == this) hang(subview->shared_from_this(), subviews_.size());
}

void View::sendToBack(View* subview) {
  if (subview && subview->superview_ == this) hang(subview->shared_from_this(), 0);
}

const std::vector<std::shared_ptr<View>>& View::subviews() const { return subviews_; }

bool View::isInReach() const {
  Window* window = phoneWindow();
  if (!window) return false;
  const QRectF seen = window->content().bounds() & convertTo(nullptr, bounds());
  const View* hit = seen.isEmpty() ? nullptr : window->hitTest(seen.center());
  return hit && hit->isInside(this);
}

bool View::isInside(const View* ancestor) const {
  for (const View* view = this; view; view = view->superview_)
    if (view == ancestor) return true;
  return false;
}

View* View::viewWithTag(int tag) const {
  if (tag_ == tag) return const_cast<View*>(this);
  for (const auto& view : subviews_)
    if (View* found = view->viewWithTag(tag)) return found;
  return nullptr;
}

// Look

void View::setAlpha(double to) {
  to = std::clamp(to, 0.0, 1.0);
  if (to == alpha_) return;
  alpha_ = to;
  const auto show = [this](double now) {
    setOpacity(now);
    changed();
  };
  const double from = opacity();
  if (!animateValue(*this, &alpha_, [=](double share) { show(between(from, to, share)); })) show(to);
}

void View::setHidden(bool hidden) {
  if (hidden == hidden_) return;
  hidden_ = hidden;
  setVisible(!hidden);
  changed();
}

void View::setBackground(QColor to) {
  if (to == background_) return;
  background_ = to;
  const QColor from = shownBackground_;
  if (!animateValue(*this, &background_,
                    [this, from, to](double share) { showBackground(share < 1 ? between(from, to, share) : to); }))
    showBackground(to);
}

void View::showBackground(QColor now) {
  shownBackground_ = now;
  if (now.isValid()) setFlag(ItemHasContents);
  if (looks_ && (looks_->cornerRadius > 0 || looks_->borderWidth > 0)) {
    if (!isVisible()) needsDisplay_ = true;  // made when it comes into sight
    wake();
  }
  update();
  insideChanged();
}

void View::setBackground(const Picture& picture) {
  if (picture.isNull() && !looks_) return;
  looks().backdrop = picture;
  setFlag(ItemHasContents);
  update();
  insideChanged();
}

void View::setCornerRadius(double radius) {
  looks().cornerRadius = radius;
  groupingChanged();
  setNeedsDisplay();
}

void View::setBorder(double width, QColor color) {
  looks().borderWidth = width;
  looks().borderColor = color;
  setNeedsDisplay();
}

void View::setShadow(QColor color, double blur, QSizeF offset) {
  looks().shadowColor = color;
  looks().shadowBlur = blur;
  looks().shadowOffset = offset;
  setNeedsDisplay();
}

void View::setClipsToBounds(bool on) {
  looks().clips = on;
  setClip(on && !childItems().isEmpty());
  groupingChanged();
  setNeedsDisplay();
}

bool View::clipsToBounds() const { return looks_ && looks_->clips; }
double View::cornerRadius() const { return looks_ ? looks_->cornerRadius : 0; }

void View::setFlattened(bool on) {
  looks().flattened = on;
  groupingChanged();
}

// Groups

bool View::drawsAsOne() const {
  return looks_ && (looks_->flattened || (looks_->clips && looks_->cornerRadius > 0)) && !subviews_.empty();
}

bool View::isInGroup() const {
  if (!groups) return false;
  for (const View* view = superview_; view; view = view->superview_)
    if (view->isOne_) return true;
  return false;
}

void View::groupingChanged() {
  if (drawsAsOne() == isOne_) return;
  isOne_ = !isOne_;
  groups += isOne_ ? 1 : -1;
  redrawAll();
}

void View::redrawAll() {
  setNeedsDisplay();
  for (const auto& view : subviews_) view->redrawAll();
}

void View::changed() {
  if (superview_) superview_->insideChanged();
}

void View::insideChanged() {
  if (!groups) return;
  for (View* view = this; view; view = view->superview_)
    if (view->isOne_) {
      view->needsDisplay_ = true;
      view->wake();
    }
}

// Drawing

void View::wake() {
  if (window_) window_->stage().add(*this);
}

void View::setNeedsDisplay() {
  needsDisplay_ = true;
  wake();
  changed();
}

void View::setNeedsLayout() {
  needsLayout_ = true;
  wake();
}

void View::layoutIfNeeded() {
  // Once more when layoutSubviews() itself asked for it, but not for ever.
  for (int round = 0; round < 3 && std::exchange(needsLayout_, false); ++round) layoutSubviews();
  for (size_t i = 0; i < subviews_.size(); ++i) {
    const std::shared_ptr<View> view = subviews_[i];
    view->layoutIfNeeded();
  }
}

Picture View::content(QRectF& place) {
  if (!drawsContent()) return {};
  place = drawnArea();
  return drawn(place, window_ ? window_->ratio() : 1, [this](QPainter& painter) { draw(painter); });
}

void View::prepare() {
  if (!window_ || !isVisible()) return;
  const double ratio = window_->ratio();
  if (looks_) {
    Looks& own = *looks_;
    const bool framed = (own.cornerRadius > 0 || own.borderWidth > 0) && !isOne_;
    own.panel =
        framed ? panel(place_.size(), own.cornerRadius, shownBackground_, own.borderWidth, own.borderColor, ratio)
               : Picture();
    own.shadow = own.shadowColor.isValid()
                     ? shadow(place_.size(), own.cornerRadius, own.shadowColor, own.shadowBlur, ratio)
                     : Picture();
  }
  if (std::exchange(needsDisplay_, false)) {
    if (isInGroup())
      content_ = {};
    else
      content_ = isOne_ ? ViewPainter::whole(*this, ratio, contentPlace_) : content(contentPlace_);
  }
  setFlag(ItemHasContents, looks_ || shownBackground_.isValid() || !content_.isNull());
  update();
}

std::vector<Layer> View::layers() const {
  std::vector<Layer> all;
  if (isInGroup()) return all;
  const QRectF shown(QPointF(), QQuickItem::size());
  if (looks_ && !looks_->shadow.isNull()) {
    const double reach = looks_->shadowBlur;
    all.push_back({shown.translated(looks_->shadowOffset.width(), looks_->shadowOffset.height())
                       .adjusted(-reach, -reach, reach, reach),
                   {},
                   looks_->shadow});
  }
  if (!isOne_) {
    if (looks_ && !looks_->panel.isNull())
      all.push_back({shown, {}, looks_->panel});
    else if (shownBackground_.alpha() > 0 && shownBackground_.isValid())
      all.push_back({shown, shownBackground_, {}});
    if (looks_ && !looks_->backdrop.isNull()) all.push_back({shown, {}, looks_->backdrop});
  }
  if (!content_.isNull()) all.push_back({contentPlaceNow(), {}, content_});
  return all;
}

/// While the size is animated, what was drawn keeps its own and stays at the side it is nearest to; pictures
/// and groups grow with the view.
QRectF View::contentPlaceNow() const {
  const QSizeF now = QQuickItem::size(), goal = place_.size();
  if (now == goal || goal.isEmpty()) return contentPlace_;
  const double wide = now.width() / goal.width(), high = now.height() / goal.height();
  if (drawsContent() && !isOne_) {
    const QPointF middle = contentPlace_.center();
    return contentPlace_.translated(middle.x() * (wide - 1), middle.y() * (high - 1));
  }
  return {contentPlace_.x() * wide, contentPlace_.y() * high, contentPlace_.width() * wide,
          contentPlace_.height() * high};
}

QSGNode* View::updatePaintNode(QSGNode* before, UpdatePaintNodeData*) {
  return ViewNode::showing(layers(), isTurned(), *window(), before);
}

void View::geometryChange(const QRectF& now, const QRectF& before) {
  QQuickItem::geometryChange(now, before);
  if (now.size() != before.size() && flags().testFlag(ItemHasContents)) update();
}

void View::itemChange(ItemChange change, const ItemChangeData& data) {
  QQuickItem::itemChange(change, data);
  if (change == ItemSceneChange) movedTo(dynamic_cast<Window*>(data.window));
  if (change == ItemVisibleHasChanged && data.boolValue && (needsDisplay_ || needsLayout_)) wake();
  if (change == ItemChildAddedChange && looks_ && looks_->clips) setClip(true);
}

void View::movedTo(Window* window) {
  if (window == window_) return;
  if (!window) Animator::get().finish(*this);  // which may ask for one more frame
  if (waiting_) window_->stage().remove(*this);
  window_ = window;
  content_ = {};  // whoever is out of sight keeps no pixels
  needsDisplay_ = true;
  if (window_) {
    showFrame(place_);
    wake();
  }
  didMoveToWindow();
  if (screen_) screen_->viewMoved(window_ != nullptr);
}

// Touch

void View::addGesture(std::shared_ptr<Gesture> gesture) {
  gesture->view_ = this;
  looks().gestures.push_back(std::move(gesture));
}

const std::vector<std::shared_ptr<Gesture>>& View::gestures() const {
  static const std::vector<std::shared_ptr<Gesture>> none;
  return looks_ ? looks_->gestures : none;
}

View* View::hitTest(QPointF point) {
  if (hidden_ || !touchable_ || alpha_ < 0.01 || !bounds().contains(point)) return nullptr;
  for (size_t i = subviews_.size(); i-- > 0;) {
    const std::shared_ptr<View> view = subviews_[i];
    bool invertible = false;
    const QTransform inside = view->toSuperview().inverted(&invertible);
    if (!invertible) continue;
    if (View* hit = view->hitTest(inside.map(point))) return hit;
  }
  return this;
}

bool View::endEditing() {
  View* typing = window_ ? window_->firstResponder() : nullptr;
  if (!typing || !typing->isInside(this)) return false;
  typing->resignFirstResponder();
  return true;
}

}  // namespace kit
