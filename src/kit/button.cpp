#include "kit/button.h"

#include <algorithm>

namespace kit {
namespace {

constexpr double fingerWidth = 44;

}  // namespace

void Control::setEnabled(bool on) {
  if (on == enabled_) return;
  enabled_ = on;
  if (!on) highlighted_ = false;
  stateChanged();
}

void Control::setSelected(bool on) {
  if (std::exchange(selected_, on) != on) stateChanged();
}

void Control::setHighlighted(bool on) {
  if (std::exchange(highlighted_, on) != on) stateChanged();
}

bool Control::touch(const Touch& touch) {
  if (!enabled_) return true;
  const auto kept = shared_from_this();  // a tap may take the button away
  using Phase = Touch::Phase;
  const double slack = touch.phase == Phase::Began ? 0 : fingerWidth;
  const bool inside = bounds().adjusted(-slack, -slack, slack, slack).contains(convertFromWindow(touch.position));
  if (touch.phase == Phase::Began) {
    setHighlighted(true);
    if (on_down) on_down();
    if (touch.taps == 2 && on_double_down) on_double_down();
  } else if (touch.phase == Phase::Moved) {
    setHighlighted(inside);
  } else {
    setHighlighted(false);
    const auto told = touch.phase == Phase::Ended && inside ? on_tap : on_up_outside;
    if (told) told();
  }
  return true;
}

Button::Button(QRectF frame, std::function<void()> tapped) : Control(frame) {
  on_tap = std::move(tapped);
  faces_[0].color = look::accent;
}

// What a state doesn't have it takes from the normal one; a selected button stays so while it is pressed.
template <class Value>
const Value& Button::current(Value Face::*part, bool (*given)(const Value&)) const {
  const State states[] = {isEnabled() ? State::Normal : State::Disabled,
                          isHighlighted() ? State::Highlighted : State::Normal,
                          isSelected() ? State::Selected : State::Normal};
  for (const State state : states)
    if (state != State::Normal && given(faces_[int(state)].*part)) return faces_[int(state)].*part;
  return faces_[0].*part;
}

const QString& Button::currentTitle() const {
  return current<QString>(&Face::title, [](const QString& title) { return !title.isNull(); });
}
const Picture& Button::currentImage() const {
  return current<Picture>(&Face::image, [](const Picture& picture) { return !picture.isNull(); });
}
const Picture& Button::currentBackground() const {
  return current<Picture>(&Face::background, [](const Picture& picture) { return !picture.isNull(); });
}
QColor Button::currentColor() const {
  return current<QColor>(&Face::color, [](const QColor& color) { return color.isValid(); });
}

void Button::setTitle(const QString& title, State state) {
  if (faces_[int(state)].title == title && faces_[int(state)].title.isNull() == title.isNull()) return;
  faces_[int(state)].title = title;
  stateChanged();
}

QString Button::title() const { return currentTitle(); }

void Button::setTitleColor(QColor color, State state) {
  if (std::exchange(faces_[int(state)].color, color) != color) stateChanged();
}

void Button::setImage(const Picture& picture, State state) {
  if (faces_[int(state)].image.image.cacheKey() == picture.image.cacheKey()) return;
  faces_[int(state)].image = picture;
  stateChanged();
}

void Button::setBackgroundImage(const Picture& picture, State state) {
  faces_[int(state)].background = picture;
  hasBackgrounds_ = hasBackgrounds_ || !picture.isNull();
  stateChanged();
}

void Button::setFont(const QFont& font) {
  if (font == font_) return;
  font_ = font;
  setNeedsDisplay();
}

void Button::setTitleInsets(QMarginsF insets) {
  titleInsets_ = insets;
  setNeedsDisplay();
}

void Button::setImageInsets(QMarginsF insets) {
  imageInsets_ = insets;
  setNeedsDisplay();
}

void Button::setAlignment(Qt::Alignment alignment) {
  alignment_ = alignment;
  setNeedsDisplay();
}

void Button::setLines(int lines) {
  lines_ = lines;
  setNeedsDisplay();
}

void Button::setTextShadow(QColor color, QSizeF offset) {
  shadow_ = {color, offset, 0};
  setNeedsDisplay();
}

void Button::stateChanged() {
  if (hasBackgrounds_) setBackground(currentBackground());
  setNeedsDisplay();
}

/// Picture and title side by side, aligned together; insets then move and squeeze each for itself.
Button::Places Button::arrange() const {
  const auto within = [](const QRectF& all, QMarginsF by) {
    return all.adjusted(by.left(), by.top(), -by.right(), -by.bottom());
  };
  Places places;
  const QSizeF image = currentImage().size();
  const QRectF forTitle = within(bounds(), titleInsets_), forImage = within(bounds(), imageInsets_);
  // Where points aren't whole pixels, a picture takes a little more than it says.
  const double room = std::max(1.0, std::ceil(forTitle.width() - image.width()));
  places.title = TextLayout(currentTitle(), {font_, LineBreak::Tail, Qt::AlignHCenter, lines_}, {room, 0});
  const QSizeF title = places.title.size();
  const auto along = [&](const QRectF& room, double length) {
    if (alignment_ & Qt::AlignLeft) return room.left();
    if (alignment_ & Qt::AlignRight) return room.right() - length;
    return room.center().x() - length / 2;
  };
  const auto down = [&](const QRectF& room, double height) {
    if (alignment_ & Qt::AlignTop) return room.top();
    if (alignment_ & Qt::AlignBottom) return room.bottom() - height;
    return room.center().y() - height / 2;
  };
  const double both = image.width() + title.width();
  places.image = QRectF(QPointF(along(forImage, both), down(forImage, image.height())), image);
  // The text lies in the middle of the room it was laid out for.
  const QPointF at(along(forTitle, both) + image.width(), down(forTitle, places.title.area().height()));
  places.titleAt = at - QPointF(places.title.area().left(), 0);
  places.titleArea = places.title.area().translated(places.titleAt);
  return places;
}

QRectF Button::drawnArea() const {
  const Places places = arrange();
  QRectF all = places.image;
  if (!places.titleArea.isEmpty()) {
    all |= places.titleArea.adjusted(-2, -1, 2, 2);
    if (shadow_.color.isValid())
      all |= places.titleArea.translated(shadow_.offset.width(), shadow_.offset.height());
  }
  return all;
}

void Button::draw(QPainter& painter) {
  const Places places = arrange();
  const auto hasOwnLook = [this](State state) {
    const Face& face = faces_[int(state)];
    return !face.image.isNull() || !face.background.isNull() || face.color.isValid();
  };
  if ((isHighlighted() && !hasOwnLook(State::Highlighted)) || (!isEnabled() && !hasOwnLook(State::Disabled)))
    painter.setOpacity(0.5);
  currentImage().draw(painter, places.image);
  drawText(painter, places.title, places.titleAt, currentColor(), shadow_);
}

QSizeF Button::sizeThatFits(QSizeF) const {
  const QSizeF image = currentImage().size(), title = textSize(currentTitle(), font_);
  const QSizeF inside(image.width() + title.width(), std::max(image.height(), title.height()));
  return inside.expandedTo(currentBackground().size());
}

}  // namespace kit
