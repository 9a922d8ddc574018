#include "kit/glyph.h"

#include <QPainterPath>
#include <cmath>

#include "kit/geometry.h"

namespace kit {
namespace {

struct Drawing {
  bool disc;  // a filled circle with the lines left white
  double line;
  std::initializer_list<std::initializer_list<QPointF>> strokes;  // in a square of 1
};

const Drawing& drawing(Glyph glyph) {
  static const Drawing drawings[] = {
      {false, 0.13, {{{0.34, 0.16}, {0.68, 0.5}, {0.34, 0.84}}}},
      {false, 0.13, {{{0.66, 0.1}, {0.26, 0.5}, {0.66, 0.9}}}},
      {false, 0.13, {{{0.12, 0.54}, {0.39, 0.8}, {0.88, 0.22}}}},
      {true, 0.1, {{{0.32, 0.32}, {0.68, 0.68}}, {{0.68, 0.32}, {0.32, 0.68}}}},
      {false, 0.11, {{{0.69, 0.69}, {0.93, 0.93}}}},
      {true, 0.1, {{{0.26, 0.5}, {0.74, 0.5}}}},
      {true, 0.1, {{{0.26, 0.5}, {0.74, 0.5}}, {{0.5, 0.26}, {0.5, 0.74}}}},
  };
  return drawings[int(glyph)];
}

}  // namespace

Picture glyph(Glyph kind, double size, QColor color) {
  constexpr int ratio = 3;  // sharp on every screen that is likely
  const int pixels = int(std::ceil(size * ratio));
  QImage image(pixels, pixels, QImage::Format_ARGB32_Premultiplied);
  image.fill(Qt::transparent);
  QPainter painter(&image);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.scale(pixels, pixels);
  const Drawing& what = drawing(kind);
  if (what.disc) {
    painter.setPen(Qt::NoPen);
    painter.setBrush(color);
    painter.drawEllipse(QRectF(0, 0, 1, 1));
  }
  painter.setPen(
      QPen(what.disc ? QColor(Qt::white) : color, what.line, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
  painter.setBrush(Qt::NoBrush);
  if (kind == Glyph::Search) painter.drawEllipse(QRectF(0.08, 0.08, 0.68, 0.68));
  for (const auto& stroke : what.strokes) painter.drawPolyline(stroke.begin(), int(stroke.size()));
  painter.end();
  image.setDevicePixelRatio(ratio);
  return image;
}

}  // namespace kit
