#include "kit/controls.h"

#include <QPainterPath>
#include <algorithm>

#include "kit/animation.h"

namespace kit {

Spinner::Spinner(QPointF center, double size, QColor color) : View({0, 0, size, size}), color_(color) {
  setCenter(center);
  setTouchable(false);
  setHidden(true);
}

void Spinner::start() {
  if (std::exchange(spinning_, true)) return;
  setHidden(false);
  spin(*this, 0.9);
}

void Spinner::stop() {
  if (!std::exchange(spinning_, false)) return;
  stopAnimations(*this);
  setHidden(true);
}

void Spinner::draw(QPainter& painter) {
  const double line = std::max(1.5, width() / 10);
  QConicalGradient fading(bounds().center(), 0);
  QColor clear = color_;
  clear.setAlpha(0);
  fading.setColorAt(0, color_);
  fading.setColorAt(0.85, clear);
  fading.setColorAt(1, clear);
  painter.setPen(QPen(QBrush(fading), line, Qt::SolidLine, Qt::FlatCap));
  painter.drawArc(bounds().adjusted(line, line, -line, -line), 0, 16 * 320);
}

Switch::Switch(QPointF at) : Control({at, QSizeF(51, 31)}), track_(add<View>(bounds())), knob_(add<View>()) {
  track_->setCornerRadius(15.5);
  track_->setTouchable(false);
  knob_->setFrame({2, 2, 27, 27});
  knob_->setCornerRadius(13.5);
  knob_->setBackground(look::card);
  knob_->setShadow(rgb(0, 0.2), 3, {0, 1});
  knob_->setTouchable(false);
  track_->setBackground(look::hairline);
}

void Switch::setOn(bool on, bool animated) {
  on_ = on;
  animate(animated ? 0.2 : 0, [this] {
    track_->setBackground(on_ ? look::accent : look::hairline);
    knob_->setFrame({on_ ? 22.0 : 2.0, 2, 27, 27});
  });
}

bool Switch::touch(const Touch& touch) {
  const bool pressed = isHighlighted();
  const bool taken = Control::touch(touch);
  if (touch.phase == Touch::Phase::Ended && pressed && isEnabled()) {
    setOn(!on_, true);
    if (on_change) on_change();
  }
  return taken;
}

Slider::Slider(QRectF frame, double least, double most)
    : Control(frame),
      least_(least),
      most_(most),
      value_(std::clamp(0.0, least, most)),
      track_(add<View>()),
      done_(add<View>()),
      knob_(add<View>()) {
  track_->setBackground(look::hairline);
  done_->setBackground(look::accent);
  knob_->setBackground(look::card);
  knob_->setCornerRadius(11);
  knob_->setShadow(rgb(0, 0.25), 3, {0, 1});
  for (const auto& part : {track_, done_, knob_}) part->setTouchable(false);
}

void Slider::setValue(double value) {
  value_ = std::clamp(value, least_, most_);
  layoutSubviews();
}

void Slider::layoutSubviews() {
  const double room = width() - 22, middle = height() / 2;
  const auto at = [&](double value) { return 11 + room * (value - least_) / (most_ - least_); };
  const double from = at(std::clamp(0.0, least_, most_)), to = at(value_);
  track_->setFrame({11, middle - 1, room, 2});
  done_->setFrame({std::min(from, to), middle - 1, std::abs(to - from), 2});
  knob_->setFrame({to - 11, middle - 11, 22, 22});
}

void Slider::choose(double value) {
  const double before = value_;
  setValue(value);
  if (value_ != before && on_change) on_change();
}

bool Slider::touch(const Touch& touch) {
  if (!isEnabled()) return true;
  const double share = (convertFromWindow(touch.position).x() - 11) / (width() - 22);
  const double snap = std::abs(least_ + share * (most_ - least_)) < 0.04 * (most_ - least_) ? 0 : 1;
  if (touch.phase != Touch::Phase::Cancelled) choose(snap * (least_ + share * (most_ - least_)));
  const bool over = touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled;
  if (over && on_rest) on_rest();
  return true;
}

void Slider::step(double by) {
  choose(value_ + by * (most_ - least_));
  resting_.cancel();
  resting_ = after(0.4, [this, alive = weak_from_this()] {
    const auto held = alive.lock();
    if (held && on_rest) on_rest();
  });
}

void Slider::wheelEvent(QWheelEvent* event) {
  event->accept();
  step((event->angleDelta().y() - event->angleDelta().x()) / 120.0 * 0.04);
}

bool Slider::key(const QKeyEvent& event) {
  const auto is = [&](int page, int arrow) {
    return event.key() == page || (takesArrows && event.key() == arrow);
  };
  const int way = is(Qt::Key_PageUp, Qt::Key_Right) ? 1 : is(Qt::Key_PageDown, Qt::Key_Left) ? -1 : 0;
  if (isEnabled() && way != 0) step(0.04 * way);
  return way != 0;
}

ProgressBar::ProgressBar(QRectF frame, QColor color) : View(frame), track_(add<View>()), done_(add<View>()) {
  track_->setBackground(look::hairline);
  done_->setBackground(color);
  for (const auto& bar : {track_, done_}) bar->setCornerRadius(1.5);
}

void ProgressBar::setProgress(double progress, bool animated) {
  progress_ = std::clamp(progress, 0.0, 1.0);
  animate(animated ? 0.25 : 0, [this] { layoutSubviews(); });
}

void ProgressBar::layoutSubviews() {
  track_->setFrame({0, (height() - 3) / 2, width(), 3});
  done_->setFrame({0, (height() - 3) / 2, width() * progress_, 3});
}

PageControl::PageControl(QRectF frame) : View(frame) { setTouchable(false); }

void PageControl::setPages(int count) {
  pages_ = std::max(0, count);
  setPage(page_);
  setNeedsDisplay();
}

void PageControl::setPage(int page) {
  page = std::clamp(page, 0, std::max(0, pages_ - 1));
  if (page != std::exchange(page_, page)) setNeedsDisplay();
}

void PageControl::setColors(QColor off, QColor on) {
  off_ = off;
  on_ = on;
  setNeedsDisplay();
}

void PageControl::draw(QPainter& painter) {
  constexpr double dot = 7, pitch = 16;
  painter.setPen(Qt::NoPen);
  for (int page = 0; page < pages_; ++page) {
    painter.setBrush(page == page_ ? on_ : off_);
    const double x = width() / 2 + (page - (pages_ - 1) / 2.0) * pitch;
    painter.drawEllipse(QPointF(x, height() / 2), dot / 2, dot / 2);
  }
}

SegmentedControl::SegmentedControl(QRectF frame, QStringList titles)
    : Control(frame), titles_(std::move(titles)) {}

void SegmentedControl::select(int segment) {
  selected_ = std::clamp(segment, -1, int(titles_.size()) - 1);
  setNeedsDisplay();
}

bool SegmentedControl::touch(const Touch& touch) {
  const double x = mapFromScene(touch.position).x();
  const int under = std::clamp(int(x / width() * double(titles_.size())), 0, int(titles_.size()) - 1);
  const bool pressed = isHighlighted();
  Control::touch(touch);
  pressed_ = isHighlighted() ? under : -1;
  setNeedsDisplay();
  if (touch.phase == Touch::Phase::Ended && pressed) choose(under);
  return true;
}

void SegmentedControl::choose(int segment) {
  const int before = selected_;
  select(segment);
  if (selected_ != before && on_change) on_change();
}

bool SegmentedControl::keyInside(const QKeyEvent& event) {
  const int way = event.key() == Qt::Key_Left ? -1 : event.key() == Qt::Key_Right ? 1 : 0;
  if (way) choose(std::max(0, selected_ + way));
  return way != 0;
}

void SegmentedControl::draw(QPainter& painter) {
  const QColor tint = isEnabled() ? look::accent : look::hint;
  const QRectF frame = bounds().adjusted(0.5, 0.5, -0.5, -0.5);
  const double wide = frame.width() / double(titles_.size());
  QPainterPath outline;
  outline.addRoundedRect(frame, 4, 4);
  painter.setFont(font(13));
  for (int at = 0; at < titles_.size(); ++at) {
    const QRectF segment(frame.left() + at * wide, frame.top(), wide, frame.height());
    QColor fill = tint;
    if (at != selected_) fill.setAlphaF(at == pressed_ ? 0.15f : 0.0f);
    painter.setClipRect(segment);
    painter.fillPath(outline, fill);
    painter.setClipping(false);
    painter.setPen(tint);
    if (at > 0) painter.drawLine(segment.topLeft(), segment.bottomLeft());
    painter.setPen(at == selected_ ? look::card : tint);
    painter.drawText(segment, Qt::AlignCenter, titles_[at]);
  }
  painter.strokePath(outline, QPen(tint, 1));
}

}  // namespace kit
