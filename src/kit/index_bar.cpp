#include "kit/index_bar.h"

#include <algorithm>

#include "kit/glyph.h"
#include "kit/look.h"

namespace kit {

bool IndexBar::touch(const Touch& touch) {
  if (touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled) {
    picked_.reset();
    return true;
  }
  const double y = mapFromScene(touch.position).y() - top();
  const int letter = std::clamp(int(y / step()), 0, count() - 1) - signs_;
  if (letter != std::exchange(picked_, letter) && on_pick) on_pick(letter);
  return true;
}

void IndexBar::draw(QPainter& painter) {
  painter.setFont(font(10, true));
  painter.setPen(look::accent);
  double y = top();
  if (signs_ > 0) {
    constexpr double side = 10;
    const QRectF place((width() - side) / 2, y + (step() - side) / 2, side, side);
    painter.drawImage(place, glyph(Glyph::Search, side, look::accent).image);
    y += step();
  }
  for (const QString& letter : letters_) {
    painter.drawText(QRectF(0, y, width(), step()), Qt::AlignCenter, letter);
    y += step();
  }
}

}  // namespace kit
