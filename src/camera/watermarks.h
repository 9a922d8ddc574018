#pragma once

#include "camera/shot.h"

namespace camera {

/// Something true about a picture, to be written on it.
struct Watermark {
  const char* picture;  // beside it on the shelf
  QString text;
};

/// Its time: at once.
std::vector<Watermark> watermarksAtHand(const Shot&);
/// Its time, its place, and what belongs to the filter. Asks the server: for workers.
std::vector<Watermark> findWatermarks(const Shot&);

}  // namespace camera
