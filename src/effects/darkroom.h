#pragma once

#include "effects/recipe.h"

namespace effects {

/// What `quarvo-darkroom` has to offer. It does the pixel work and stands on large libraries, so it is loaded with
/// the first picture: the program starts without it.
struct Darkroom {
  QImage (*develop)(const Recipe&, const QImage&);
};

}  // namespace effects
