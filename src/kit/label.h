#pragma once

#include "kit/look.h"
#include "kit/text_layout.h"
#include "kit/view.h"

namespace kit {

struct TextShadow {
  QColor color;  // invalid: none
  QSizeF offset{0, 0};
  double blur = 0;
};
void drawText(QPainter&, const TextLayout&, QPointF at, QColor, const TextShadow&);

class Label : public View {
 public:
  explicit Label(QRectF frame = {}, QString text = {}, QFont = font(14), QColor = look::text);

  void setText(const QString&);
  const QString& text() const { return text_; }
  void setFont(const QFont&);
  const QFont& labelFont() const { return style_.font; }
  void setColor(QColor);
  QColor color() const { return color_; }
  void setAlignment(Qt::Alignment);  // across; a text is always centred in its height
  void setLines(int);                // 0: as many as fit
  void setTextShadow(QColor, QSizeF offset, double blur = 0);

  QSizeF sizeThatFits(QSizeF room) const override;

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }
  QRectF drawnArea() const override;

 private:
  void restyle();
  const TextLayout& layout() const;
  QPointF textPlace() const;

  QString text_;
  TextStyle style_;
  mutable TextLayout laid_;  // for `laidFor_`
  mutable QSizeF laidFor_;
  QColor color_;
  TextShadow shadow_;
};

}  // namespace kit
