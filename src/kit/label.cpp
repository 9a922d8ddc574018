#include "kit/label.h"

#include <cmath>

#include "kit/view_painter.h"

namespace kit {

Label::Label(QRectF frame, QString text, QFont font, QColor color)
    : View(frame),
      text_(std::move(text)),
      style_{std::move(font), LineBreak::Tail, Qt::AlignLeft, 1},
      color_(color) {}

void Label::setText(const QString& text) {
  if (text == text_) return;
  text_ = text;
  restyle();
}

void Label::setFont(const QFont& font) {
  if (font == style_.font) return;
  style_.font = font;
  restyle();
}

void Label::setColor(QColor color) {
  if (color == color_) return;
  color_ = color;
  setNeedsDisplay();
}

void Label::setAlignment(Qt::Alignment alignment) {
  style_.alignment = alignment & Qt::AlignHorizontal_Mask;
  restyle();
}

void Label::setLines(int lines) {
  if (lines == style_.lines) return;
  style_.lines = lines;
  restyle();
}

void Label::setTextShadow(QColor color, QSizeF offset, double blur) {
  shadow_ = {color, offset, blur};
  setNeedsDisplay();
}

void Label::restyle() {
  laid_ = {};
  setNeedsDisplay();
}

const TextLayout& Label::layout() const {
  if (laid_.isNull() || laidFor_ != bounds().size()) {
    laidFor_ = bounds().size();
    laid_ = TextLayout(text_, style_, laidFor_);
  }
  return laid_;
}

QPointF Label::textPlace() const { return {0, (height() - layout().area().height()) / 2}; }

QRectF Label::drawnArea() const {
  const QRectF text = layout().area();
  if (text.isEmpty()) return {};
  // Some glyphs lean out of their line.
  QRectF all = text.translated(textPlace()).adjusted(-2, -1, 2, 2);
  if (shadow_.color.isValid())
    all |= all.translated(shadow_.offset.width(), shadow_.offset.height())
               .adjusted(-shadow_.blur, -shadow_.blur, shadow_.blur, shadow_.blur);
  return all;
}

void Label::draw(QPainter& painter) { drawText(painter, layout(), textPlace(), color_, shadow_); }

void drawText(QPainter& painter, const TextLayout& text, QPointF at, QColor color, const TextShadow& shadow) {
  const QPointF below = at + QPointF(shadow.offset.width(), shadow.offset.height());
  if (shadow.color.isValid() && shadow.blur > 0) {
    const double ratio = painter.device()->devicePixelRatio() * painter.transform().m11();
    QRectF area = text.area().translated(below).adjusted(-shadow.blur, -shadow.blur, shadow.blur, shadow.blur);
    Picture soft = drawn(area, ratio, [&](QPainter& own) { text.draw(own, below, shadow.color); });
    blur(soft.image, shadow.blur * ratio);
    soft.draw(painter, area);
  } else if (shadow.color.isValid()) {
    text.draw(painter, below, shadow.color);
  }
  text.draw(painter, at, color);
}

QSizeF Label::sizeThatFits(QSizeF room) const {
  // One line takes what it needs; more of them wrap in the width there is.
  return TextLayout(text_, style_, {style_.lines == 1 ? 0 : room.width(), 0}).size();
}

}  // namespace kit
