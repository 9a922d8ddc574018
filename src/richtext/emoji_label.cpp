#include "richtext/emoji_label.h"

#include <cmath>

#include "kit/button.h"

GEmojiLabel::GEmojiLabel(QRectF frame, const richtext::Style& style) : View(frame), style_(style) {}

GEmojiLabel::GEmojiLabel(QPointF at, richtext::RichText text) : View({at, text.size()}), text_(std::move(text)) {
  addLinks();
}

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
  addLinks();
  setNeedsDisplay();
}

void GEmojiLabel::addLinks() {
  removeAllSubviews();
  for (const auto& token : text_.tokens())
    add<kit::Control>(token.area)->on_tap = [piece = token.piece] { richtext::openToken(piece); };
}

kit::View* GEmojiLabel::hitTest(QPointF point) {
  View* hit = View::hitTest(point);
  return hit == this ? nullptr : hit;
}
