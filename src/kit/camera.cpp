#include "kit/camera.h"

#include <QCamera>
#include <QCameraDevice>
#include <QMediaCaptureSession>
#include <QMediaDevices>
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

class ComputerCamera : public Camera {
 public:
  bool isThere(Side side) const override { return !device(side).isNull(); }

  void start(Side side) override {
    running_ = std::make_unique<Running>(device(side));
    QObject::connect(&running_->pictures, &QVideoSink::videoFrameChanged, &running_->camera,
                     [this](const QVideoFrame& frame) { see(frame); });
    QObject::connect(&running_->camera, &QCamera::errorOccurred, &running_->camera,
                     [this](auto, const QString& why) {
                       if (on_error) on_error(why);
                     });
    running_->camera.start();
  }

  void stop() override {
    running_.reset();
    if (const auto then = std::exchange(waiting_, nullptr)) then({});
  }

  bool facesUser() const override {  // as those of most computers do, which don't say
    return running_ && running_->camera.cameraDevice().position() != QCameraDevice::BackFace;
  }

  void takePicture(std::function<void(const QImage&)> then) override {
    if (!running_) return then({});
    waiting_ = std::move(then);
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

  void see(const QVideoFrame& frame) {
    if (!frame.isValid()) return;
    const Frame picture = [frame] { return frame.toImage(); };
    if (auto then = std::exchange(waiting_, nullptr)) work(picture, std::move(then));
    if (on_frame) on_frame(picture);
  }

  std::unique_ptr<Running> running_;
  std::function<void(const QImage&)> waiting_;  // for the next frame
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

}  // namespace kit
