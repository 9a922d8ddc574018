#include "effects/cut.h"

#include <QTransform>
#include <algorithm>

namespace effects {

static QSize turned(QSize size, const Cut& cut) { return cut.turns % 2 ? size.transposed() : size; }

/// The square's side as shares of the turned picture's sides.
static QSizeF share(const Cut& cut, QSize picture) {
  const QSizeF size = turned(picture, cut);
  const double side = std::min(size.width(), size.height()) / cut.zoom;
  return {side / size.width(), side / size.height()};
}

Cut inside(Cut cut, QSize picture) {
  cut.zoom = std::clamp(cut.zoom, 1.0, mostZoom);
  const QSizeF half = share(cut, picture) / 2;
  cut.center = {std::clamp(cut.center.x(), half.width(), std::max(half.width(), 1 - half.width())),
                std::clamp(cut.center.y(), half.height(), std::max(half.height(), 1 - half.height()))};
  return cut;
}

Cut moved(const Cut& from, QSize picture, QPointF by, double scale) {
  Cut cut = from;
  cut.zoom *= scale;
  const QSizeF side = share(from, picture);
  cut.center -= QPointF(by.x() * side.width(), by.y() * side.height());
  return inside(cut, picture);
}

QImage reduced(const QImage& picture) {
  constexpr int side = 1280;
  const QSize size = picture.size().scaled(side, side, Qt::KeepAspectRatioByExpanding);
  return size.width() < picture.width() ? picture.scaled(size, Qt::KeepAspectRatio, Qt::SmoothTransformation)
                                        : picture;
}

QImage cutOut(const QImage& picture, const Cut& cut, int most) {
  if (picture.isNull()) return {};
  const QSizeF whole = turned(picture.size(), cut);
  const double side = std::min(whole.width(), whole.height()) / cut.zoom;
  const QRectF square(cut.center.x() * whole.width() - side / 2, cut.center.y() * whole.height() - side / 2, side,
                      side);
  // Back to where those pixels lie in the picture as it is.
  QTransform upright;
  upright.translate(whole.width() / 2, whole.height() / 2);
  upright.scale(cut.mirrored ? -1 : 1, 1);
  upright.rotate(90 * cut.turns);
  upright.translate(-picture.width() / 2.0, -picture.height() / 2.0);
  const QRect pixels = upright.inverted().mapRect(square).toRect() & picture.rect();
  const int width = std::min(most, pixels.width());
  QImage part = picture.copy(pixels).scaled(width, width, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  if (cut.turns % 4) part = part.transformed(QTransform().rotate(90 * cut.turns));
  return cut.mirrored ? part.mirrored(true, false) : part;
}

}  // namespace effects
