#pragma once

#include <QStringList>

#include "effects/recipe.h"
#include "kit/picture.h"

/// A filter of the catalogue, or a package of stickers and watermarks, which comes in the same form.
struct ZRImageFilterObj {
  QString id;      // a decimal number
  QString name;    // in the user's language
  QString notice;  // what its maker says of it to whoever first takes it, in that language
  effects::Recipe recipe;
  kit::Picture icon;  // the sample photograph seen through it

  std::vector<QImage> stickers;
  QStringList watermarks;
  bool isFilter() const { return stickers.empty() && watermarks.isEmpty(); }
};
