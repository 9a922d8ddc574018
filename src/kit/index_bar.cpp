#include "kit/index_bar.h"

#include <algorithm>

#include "kit/look.h"

namespace kit {

bool IndexBar::touch(const Touch& touch) {
  if (touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled) {
    picked_ = -1;
    return true;
  }
  const double y = mapFromScene(touch.position).y() - top();
  const int letter = std::clamp(int(y / step()), 0, int(letters_.size()) - 1);
  if (letter != std::exchange(picked_, letter) && on_pick) on_pick(letter);
  return true;
}

void IndexBar::draw(QPainter& painter) {
  painter.setFont(font(10, true));
  painter.setPen(look::accent);
  double y = top();
  for (const QString& letter : letters_) {
    painter.drawText(QRectF(0, y, width(), step()), Qt::AlignCenter, letter);
    y += step();
  }
}

}  // namespace kit
