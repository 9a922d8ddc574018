#pragma once

#include "kit/camera.h"
#include "kit/latest.h"

namespace camera {

class Film;

/// The square that the camera sees, made into what is shown by a worker. The camera runs from open() to close().
class Viewfinder {
 public:
  struct Look {
    std::function<QImage(const QImage& seen)> make;  // on the worker
    std::function<void(const QImage& made)> show;
  };
  std::function<Look()> look;  // asked for each picture

  ~Viewfinder() { close(); }
  void open(kit::Camera::Side, std::function<void()> failed);
  bool isOpen() const { return open_; }
  void close();                                                     // a film that is being taken is dropped
  void takePicture(std::function<void(const QImage& whole)> then);  // null: it failed

  /// All that is made goes into a film too, with `over` on top and what the microphone hears.
  void startFilm(const QString& file, const QImage& over);
  bool isFilming() const { return film_ != nullptr; }
  double filmed() const;  // seconds
  void stopFilm(std::function<void(bool good)> then);

 private:
  void see(const kit::Camera::Frame&);
  void hush();
  kit::Latest latest_;
  std::shared_ptr<Film> film_;
  double began_ = 0;
  bool open_ = false, listens_ = false, ending_ = false;
};

}  // namespace camera
