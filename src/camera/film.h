#pragma once

#include <QImage>
#include <mutex>
#include <vector>

#include "kit/film.h"

namespace camera {

/// A film on its way into a file. Sound comes from the main thread, all else from one worker at a time.
class Film {
 public:
  Film(QString file, QImage over, int soundRate)
      : file_(std::move(file)), over_(std::move(over)), soundRate_(soundRate) {}

  void hear(const std::int16_t* samples, int count);
  void add(QImage picture, double seconds);
  bool finish();

 private:
  void writeSound();
  const QString file_;
  const QImage over_;  // lies over each picture
  const int soundRate_;
  std::unique_ptr<kit::FilmWriter> writer_;
  std::mutex lock_;
  std::vector<std::int16_t> heard_;  // since the last picture
};

}  // namespace camera
