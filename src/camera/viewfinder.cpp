#include "camera/viewfinder.h"

#include "camera/film.h"
#include "camera/shot.h"
#include "kit/sound_recorder.h"

namespace camera {

constexpr int side = 640;  // pixels

void Viewfinder::open(kit::Camera::Side which, std::function<void()> failed) {
  close();
  open_ = true;
  kit::Camera& camera = kit::camera();
  camera.on_frame = [this](const kit::Camera::Frame& frame) { see(frame); };
  camera.on_error = [failed = std::move(failed)](const QString&) { kit::onMain(failed); };
  camera.start(which);
}

void Viewfinder::close() {
  if (!std::exchange(open_, false)) return;
  hush();
  film_.reset();
  kit::camera().on_frame = nullptr;
  kit::camera().on_error = nullptr;
  kit::camera().stop();
}

void Viewfinder::see(const kit::Camera::Frame& frame) {
  if (ending_) return;
  const auto [make, show] = look();
  const auto job = [frame, make, mirrored = kit::camera().facesUser(), film = film_, at = filmed()] {
    const QImage made = make(square(frame(), side, mirrored));
    if (film) film->add(made, at);
    return made;
  };
  latest_.want(job, [this, show](const QImage& made) {
    if (open_) show(made);
  });
}

void Viewfinder::takePicture(std::function<void(const QImage&)> then) {
  const bool mirrored = kit::camera().facesUser();
  kit::camera().takePicture([mirrored, then = std::move(then)](const QImage& whole) {
    then(mirrored ? whole.mirrored(true, false) : whole);
  });
}

void Viewfinder::startFilm(const QString& file, const QImage& over) {
  kit::Microphone& microphone = kit::microphone();
  listens_ = !microphone.on_samples && microphone.start();
  film_ = std::make_shared<Film>(file, over, listens_ ? kit::Microphone::rate : 0);
  if (listens_)
    microphone.on_samples = [film = film_](const std::int16_t* samples, int count) { film->hear(samples, count); };
  began_ = kit::now();
}

double Viewfinder::filmed() const { return film_ ? kit::now() - began_ : 0; }

void Viewfinder::stopFilm(std::function<void(bool)> then) {
  hush();
  ending_ = true;  // nothing may come after the end
  const auto good = std::make_shared<bool>();
  const auto end = [film = std::exchange(film_, nullptr), good] {
    *good = film->finish();
    return QImage();
  };
  latest_.want(end, [this, good, then = std::move(then)](const QImage&) {
    ending_ = false;
    then(*good);
  });
}

void Viewfinder::hush() {
  if (!std::exchange(listens_, false)) return;
  kit::microphone().stop();
  kit::microphone().on_samples = nullptr;
}

}  // namespace camera
