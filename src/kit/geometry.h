#pragma once

#include <QColor>
#include <QFont>
#include <QMarginsF>
#include <QPointF>
#include <QRectF>
#include <QSizeF>

namespace kit {

/// The phone's screen is 320 points wide; these are the two heights it is made in.
inline constexpr double screenWidth = 320;
inline constexpr double tallScreen = 568;
inline constexpr double shortScreen = 480;
inline constexpr double statusBand = 20;

/// The system font in points, with colour emoji.
QFont font(double points, bool bold = false);

constexpr QColor rgb(unsigned hex, double alpha = 1.0) {
  return QColor(int(hex >> 16 & 255), int(hex >> 8 & 255), int(hex & 255), int(alpha * 255 + 0.5));
}

}  // namespace kit
