#include "kit/camera.h"

#include <QCamera>
#include <QCameraDevice>
#include <QFileInfo>
#include <QImageReader>
#include <QMediaCaptureSession>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QVideoFrame>
#include <QVideoSink>

#include "kit/tasks.h"
#include "kit/the_one.h"

namespace kit {
namespace {

QCameraDevice device(Camera::Side side) {
  const auto wanted = side == Camera::Side::Front ? QCameraDevice::FrontFace : QCameraDevice::BackFace;
  for (const QCameraDevice& device : QMediaDevices::videoInputs())
    if (device.position() == wanted) return device;
  return side == Camera::Side::Back ? QMediaDevices::defaultVideoInput() : QCameraDevice();
}

/// The smallest that is enough for a photograph and moves smoothly; else the largest that does.
QCameraFormat formatFor(const QCameraDevice& device) {
  constexpr int enough = 1024;
  constexpr float smooth = 24;
  const auto side = [](const QCameraFormat& format) {
    return std::min(format.resolution().width(), format.resolution().height());
  };
  const auto rank = [&](const QCameraFormat& format) {
    return side(format) >= enough ? 1'000'000 - side(format) : side(format);
  };
  QCameraFormat best;
  for (const QCameraFormat& format : device.videoFormats())
    if (format.maxFrameRate() >= smooth && (best.isNull() || rank(format) > rank(best))) best = format;
  return best;
}

/// What comes as video, from wherever.
class VideoCamera : public Camera {
 public:
  void stop() override {
    if (const auto then = std::exchange(waiting_, nullptr)) then({});
  }
  void takePicture(std::function<void(const QImage&)> then) override { waiting_ = std::move(then); }

 protected:
  void watch(QVideoSink& pictures) {
    QObject::connect(&pictures, &QVideoSink::videoFrameChanged, &pictures,
                     [this](const QVideoFrame& frame) { see(frame); });
  }
  void fail(const QString& why) const {
    if (on_error) on_error(why);
  }

 private:
  void see(const QVideoFrame& frame) {
    if (!frame.isValid()) return;
    const Frame picture = [frame] { return frame.toImage(); };
    if (auto then = std::exchange(waiting_, nullptr)) work(picture, std::move(then));
    if (on_frame) on_frame(picture);
  }

  std::function<void(const QImage&)> waiting_;  // for the next frame
};

class ComputerCamera : public VideoCamera {
 public:
  bool isThere(Side side) const override { return !device(side).isNull(); }

  void start(Side side) override {
    running_ = std::make_unique<Running>(device(side));
    watch(running_->pictures);
    QObject::connect(&running_->camera, &QCamera::errorOccurred, &running_->camera,
                     [this](auto, const QString& why) { fail(why); });
    running_->camera.start();
  }

  void stop() override {
    running_.reset();
    VideoCamera::stop();
  }

  bool facesUser() const override {  // as those of most computers do, which don't say
    return running_ && running_->camera.cameraDevice().position() != QCameraDevice::BackFace;
  }

  void takePicture(std::function<void(const QImage&)> then) override {
    if (!running_) return then({});
    VideoCamera::takePicture(std::move(then));
  }

 private:
  struct Running {
    explicit Running(const QCameraDevice& device) : camera(device) {
      camera.setCameraFormat(formatFor(device));
      session.setCamera(&camera);
      session.setVideoSink(&pictures);
    }
    QVideoSink pictures;
    QCamera camera;
    QMediaCaptureSession session;
  };
  std::unique_ptr<Running> running_;
};

/// Sees a film, over and over.
class FilmCamera : public VideoCamera {
 public:
  explicit FilmCamera(QString file) : file_(std::move(file)) {}
  bool isThere(Side) const override { return true; }
  bool facesUser() const override { return false; }

  void start(Side) override {
    running_ = std::make_unique<Running>();
    watch(running_->pictures);
    QObject::connect(&running_->player, &QMediaPlayer::errorOccurred, &running_->player,
                     [this](auto, const QString& why) { fail(why); });
    running_->player.setSource(QUrl::fromLocalFile(file_));
    running_->player.play();
  }

  void stop() override {
    running_.reset();
    VideoCamera::stop();
  }

 private:
  struct Running {
    Running() {
      player.setVideoSink(&pictures);
      player.setLoops(QMediaPlayer::Infinite);
    }
    QVideoSink pictures;
    QMediaPlayer player;
  };
  const QString file_;
  std::unique_ptr<Running> running_;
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
