#pragma once

#include "kit/look.h"
#include "kit/text_layout.h"
#include "kit/view.h"

namespace kit {

class Label : public View {
 public:
  explicit Label(QRectF frame = {}, QString text = {}, QFont = font(14), QColor = look::text);

  void setText(const QString&);
  const QString& text() const { return text_; }
  void setFont(const QFont&);
  const QFont& labelFont() const { return style_.font; }
  void setColor(QColor);
  QColor color() const { return color_; }
  void setAlignment(Qt::Alignment);                 // across; a text is always centred in its height
  void setLines(int);                               // 0: as many as fit
  void setLineBreak(LineBreak);
  void setLineSpacing(double);
  void setTextShadow(QColor, QSizeF offset, double blur = 0);
  void setTextLayout(TextLayout);                   // a text laid out elsewhere, drawn at the top left as it is

  QSizeF sizeThatFits(QSizeF room) const override;

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  QString text_;
  TextStyle style_;
  TextLayout given_;
  QColor color_, shadow_;
  QSizeF shadowOffset_;
  double shadowBlur_ = 0;
};

}  // namespace kit
