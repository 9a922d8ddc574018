#include "camera/film.h"

#include <QPainter>

namespace camera {

void Film::hear(const std::int16_t* samples, int count) {
  const std::lock_guard guard(lock_);
  heard_.insert(heard_.end(), samples, samples + count);
}

void Film::add(QImage picture, double seconds) {
  if (!writer_) writer_ = kit::writeFilm(file_, picture.size(), soundRate_);
  if (!writer_) return;
  if (!over_.isNull()) QPainter(&picture).drawImage(picture.rect(), over_);
  writeSound();
  writer_->write(picture, seconds);
}

bool Film::finish() {
  if (!writer_) return false;
  writeSound();
  return writer_->finish();
}

void Film::writeSound() {
  const auto sound = [this] {
    const std::lock_guard guard(lock_);
    return std::exchange(heard_, {});
  }();
  writer_->write(sound.data(), int(sound.size()));
}

}  // namespace camera
