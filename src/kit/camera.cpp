#include "kit/camera.h"

#include <QFileInfo>
#include <QImageReader>

#include "kit/media.h"
#include "kit/tasks.h"
#include "kit/the_one.h"

namespace kit {
namespace {

/// What comes as video, from wherever.
class VideoCamera : public Camera {
 public:
  void stop() override {
    if (const auto then = std::exchange(waiting_, nullptr)) then({});
  }
  void takePicture(std::function<void(const QImage&)> then) override { waiting_ = std::move(then); }

 protected:
  media::Watcher watcher() {
    return {.on_frame =
                [this](const Frame& picture) {
                  if (auto then = std::exchange(waiting_, nullptr)) work(picture, std::move(then));
                  if (on_frame) on_frame(picture);
                },
            .on_error =
                [this](const QString& why) {
                  if (on_error) on_error(why);
                }};
  }

 private:
  std::function<void(const QImage&)> waiting_;  // for the next frame
};

class ComputerCamera : public VideoCamera {
 public:
  bool isThere(Side side) const override {
    return media::devices() && media::devices()->hasCamera(side == Side::Front);
  }
  void start(Side side) override {
    if (media::devices()) running_ = media::devices()->look(side == Side::Front, watcher());
  }
  void stop() override {
    running_.reset();
    VideoCamera::stop();
  }
  bool facesUser() const override { return running_ && !running_->isAtBack(); }  // most computers don't say
  void takePicture(std::function<void(const QImage&)> then) override {
    if (!running_) return then({});
    VideoCamera::takePicture(std::move(then));
  }

 private:
  std::unique_ptr<media::CameraDevice> running_;
};

/// Sees a film, over and over.
class FilmCamera : public VideoCamera {
 public:
  explicit FilmCamera(QString file) : file_(std::move(file)) {}
  bool isThere(Side) const override { return true; }
  bool facesUser() const override { return false; }

  void start(Side) override {
    if (!media::devices()) return;
    running_ = media::devices()->openFilm(QUrl::fromLocalFile(file_), watcher(), true);
    running_->setMuted(true);
    running_->play();
  }
  void stop() override {
    running_.reset();
    VideoCamera::stop();
  }

 private:
  const QString file_;
  std::unique_ptr<media::Film> running_;
};

class StillCamera : public Camera {
 public:
  explicit StillCamera(const QImage& image) : image_(image) {}
  bool isThere(Side) const override { return true; }
  void start(Side) override {
    timer_.start(1.0 / 15, [this] {
      ++step_;
      if (on_frame) on_frame([view = view()] { return view; });
    });
  }
  void stop() override { timer_.stop(); }
  bool facesUser() const override { return false; }
  void takePicture(std::function<void(const QImage&)> then) override { then(view()); }

 private:
  /// Nine tenths of the picture, wandering to and fro.
  QImage view() const {
    const QSize size = image_.size() * 9 / 10, room = image_.size() - size;
    const int at = std::abs(step_ % 100 - 50);
    return image_.copy(QRect(QPoint(room.width() * at / 50, room.height() * at / 50), size));
  }

  QImage image_;
  int step_ = 0;
  Timer timer_;
};

}  // namespace

Camera& camera() { return *theOne<Camera, ComputerCamera>(); }
void setCamera(std::unique_ptr<Camera> other) { theOne<Camera, ComputerCamera>() = std::move(other); }
std::unique_ptr<Camera> makeStillCamera(const QImage& image) { return std::make_unique<StillCamera>(image); }

std::unique_ptr<Camera> makePlayedCamera(const QString& file) {
  QImageReader reader(file);
  reader.setAutoTransform(true);
  if (!reader.canRead()) return std::make_unique<FilmCamera>(QFileInfo(file).absoluteFilePath());
  constexpr int enough = 1400;
  const QSize size = reader.size().scaled(enough, enough, Qt::KeepAspectRatioByExpanding);
  if (size.width() < reader.size().width()) reader.setScaledSize(size);
  return makeStillCamera(reader.read());
}

}  // namespace kit
