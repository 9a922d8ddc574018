#pragma once

#include <QString>

#include "effects/recipe.h"
#include "kit/picture.h"

/// A filter of the catalogue.
struct ZRImageFilterObj {
  QString id;      // a decimal number
  QString name;    // in the user's language
  QString notice;  // what its maker says of it to whoever first takes it, in that language
  effects::Recipe recipe;
  kit::Picture icon;  // the sample photograph seen through it
};
