#pragma once

#include <QColor>
#include <QImage>
#include <QPointF>
#include <QRgba64>
#include <array>
#include <vector>

namespace effects {

/// What makes a picture look different: a filter, or what the user turned by hand. It holds for live frames,
/// stills and films alike, whatever their size: places and lengths are shares of the picture's sides. The steps
/// are taken in this order, and those left alone cost nothing.
struct Recipe {
  struct Blur {
    enum Kind { None, Line, Circle, Everywhere } kind = None;
    QPointF center{0.5, 0.5};  // of what stays sharp
    double reach = 0.2;        // from there to where the blur begins
    double angle = 0;          // of the line, in degrees
    double strength = 0.5;     // 0 to 1
    bool operator==(const Blur&) const = default;
  } blur;

  double clarity = 0;  // -1 to 1: how much what is fine stands out; below 0 skin grows smooth, and edges stay
  double glow = 0;     // 0 to 1: what is bright shines over its edges

  /// Red, green and blue, each out of red, green, blue and a constant share of white.
  using Colors = std::array<std::array<float, 4>, 3>;
  static constexpr Colors plain{{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}}};
  Colors colors = plain;
  std::vector<QRgba64> lookup;  // what becomes of the levels 0 to 255, channel by channel; empty: they stay
  double skin = 0;              // 0 to 1: how far reds and oranges keep their own colour through both

  QImage light, shade;  // stretched over the picture: makes it lighter, or darker
  double vignette = 0;  // 0 to 1: how dark the corners are
  double grain = 0;     // 0 to 1
  QImage frame;         // on top of all
};

}  // namespace effects
