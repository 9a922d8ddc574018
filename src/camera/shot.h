#pragma once

#include <QDateTime>
#include <QGeoCoordinate>
#include <QImage>
#include <QVariantMap>
#include <functional>

#include "effects/open.h"

namespace kit {
class Screen;
}

namespace camera {

/// A photograph that was just taken, or chosen from the album, with what goes along to be posted.
struct Shot {
  QImage picture;  // whole, as it was taken
  QImage seen;     // how the screen showed it; null: not yet
  QString file;    // in the album, where one just taken comes to lie if nobody decides on it
  bool fromAlbum = false;
  QDateTime taken = QDateTime::currentDateTime();
  QGeoCoordinate place;  // of an album picture; invalid: unknown
  QVariantMap exif;

  QString tag, effect = effects::unchanged;
  std::vector<effects::Ornament> ornaments;
};

/// Lets the user choose one. No answer comes if they would rather not, only `cancelled`.
void chooseFromAlbum(kit::Screen& over, std::function<void(Shot)> chosen, std::function<void()> cancelled);

/// The middle, no larger than `most` pixels.
QImage square(const QImage&, int most, bool mirrored = false);

}  // namespace camera
