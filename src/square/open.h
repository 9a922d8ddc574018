#pragma once

#include <QString>

/// Walls of pictures, and the search for them.
namespace square {

void openPictureSearch(const QString& text);

/// Pictures taken near a place, which is given as decimal texts.
void openPicturesNear(const QString& latitude, const QString& longitude);

}  // namespace square
