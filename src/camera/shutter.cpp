#include "camera/shutter.h"

namespace camera {

constexpr double across = 66;

Shutter::Shutter(QPointF center) : Control({center - QPointF(across, across) / 2, QSizeF(across, across)}) {}

void Shutter::setFilm(bool film) {
  film_ = film;
  setNeedsDisplay();
}

void Shutter::setTaken(double share) {
  if (std::exchange(taken_, share) != share) setNeedsDisplay();
}

void Shutter::draw(QPainter& painter) {
  const QColor color = film_ ? kit::look::alarm : kit::look::accent;
  const QRectF ring = bounds().adjusted(2, 2, -2, -2);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.setPen(QPen(taken_ > 0 ? kit::look::hairline : color, 3));
  painter.drawEllipse(ring);
  painter.setPen(QPen(color, 3, Qt::SolidLine, Qt::RoundCap));
  if (taken_ > 0) painter.drawArc(ring, 90 * 16, -int(360 * 16 * std::min(1.0, taken_)));

  painter.setPen(Qt::NoPen);
  painter.setBrush(color);
  const double room = taken_ > 0 ? 22 : isHighlighted() ? 10 : 7;
  const double radius = taken_ > 0 ? 5 : across;
  painter.drawRoundedRect(bounds().adjusted(room, room, -room, -room), radius, radius);
}

}  // namespace camera
