#pragma once

#include <QString>

/// Walls of pictures, and the search for them.
namespace square {

void openPictureSearch(const QString& text);

}  // namespace square
