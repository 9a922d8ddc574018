#include "richtext/emoji_label.h"

#include <cmath>

GEmojiLabel::GEmojiLabel(QRectF frame, const richtext::Style& style) : View(frame), style_(style) {}

GEmojiLabel::GEmojiLabel(QPointF at, richtext::RichText text) : View({at, text.size()}), text_(std::move(text)) {}

std::shared_ptr<GEmojiLabel> GEmojiLabel::createVEmojiLabel(const QString& text, const QStringList& pieces,
                                                            QRectF frame, QColor color, int linenum,
                                                            double fontSize, bool canTag, bool canAt) {
  frame.setWidth(std::ceil(frame.width()));
  auto label = kit::make<GEmojiLabel>(frame, richtext::Style{color, linenum, fontSize, canTag, canAt});
  label->setTexts(pieces, text);
  return label;
}

void GEmojiLabel::setText(const QString& text) { setTexts(splitString(checkText(text)), checkText(text)); }

void GEmojiLabel::setText2(const QString& text) { setTexts(splitEmoji(checkText(text)), checkText(text)); }

void GEmojiLabel::setTexts(const QStringList& pieces, const QString& text) {
  setRichText(richtext::RichText(text, pieces, frame().width(), style_));
}

void GEmojiLabel::setRichText(richtext::RichText text) {
  text_ = std::move(text);
  setFrame({frame().topLeft(), text_.size()});
  setNeedsDisplay();
}

QString GEmojiLabel::tokenAt(QPointF point) const {
  for (const auto& token : text_.tokens())
    if (token.area.contains(point)) return token.piece;
  return {};
}

kit::View* GEmojiLabel::hitTest(QPointF point) {
  return View::hitTest(point) && !tokenAt(point).isNull() ? this : nullptr;
}

bool GEmojiLabel::touch(const kit::Touch& touch) {
  const QString token = tokenAt(convertFromWindow(touch.position));
  if (touch.phase == kit::Touch::Phase::Began) touched_ = token;
  if (touch.phase == kit::Touch::Phase::Ended && !touched_.isNull() && token == touched_)
    richtext::openToken(token);
  return true;
}
