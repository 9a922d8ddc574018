#include "camera/shot.h"

#include "kit/photo_album.h"
#include "kit/picture_picker.h"
#include "kit/tasks.h"

namespace camera {

void chooseFromAlbum(kit::Screen& over, std::function<void(Shot)> chosen, std::function<void()> cancelled) {
  kit::pickPhotograph(over, [chosen = std::move(chosen), cancelled = std::move(cancelled)](const QImage& picture,
                                                                                           const QString& file) {
    if (picture.isNull()) return cancelled();
    kit::work([file] { return kit::album::facts(file); },
              [chosen, picture, file](const kit::album::Facts& facts) {
                chosen({.picture = picture,
                        .file = file,
                        .fromAlbum = true,
                        .taken = facts.taken,
                        .place = facts.place,
                        .exif = facts.exif});
              });
  });
}

QImage square(const QImage& whole, int most, bool mirrored) {
  const int side = std::min(whole.width(), whole.height());
  QImage part = whole.copy((whole.width() - side) / 2, (whole.height() - side) / 2, side, side);
  if (side > most) part = part.scaled(most, most, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  return mirrored ? part.mirrored(true, false) : part;
}

}  // namespace camera
