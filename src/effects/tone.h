#pragma once

#include <QPolygonF>

#include "effects/recipe.h"

namespace effects {

/// Colours brought nearer to grey (0) or further from it (above 1), where each counts as bright as it looks.
Recipe::Colors saturated(double amount);

/// A smooth line through the points, from (0, 0) to (1, 1): what becomes of each level. It never turns back
/// between two of them. None: each stays.
struct Curves {
  QPolygonF all, red, green, blue;  // `all` comes last
};
std::vector<QRgba64> lookup(const Curves&);

/// What the user turns by hand, each from -1 to 1.
struct Tone {
  double brightness = 0, contrast = 0, saturation = 0, warmth = 0;
  bool operator==(const Tone&) const = default;
};
Recipe recipe(const Tone&);

}  // namespace effects
