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

class ComputerCamera : public Camera {
 public:
  bool isThere(Side side) const override { return !device(side).isNull(); }

  void start(Side side) override {
    running_ = std::make_unique<Running>(device(side));
    QObject::connect(&running_->pictures, &QVideoSink::videoFrameChanged, &running_->camera,
                     [this](const QVideoFrame& frame) { see(frame.toImage()); });
    QObject::connect(&running_->camera, &QCamera::errorOccurred, [this](auto, const QString& why) {
      if (on_error) on_error(why);
    });
    running_->camera.start();
  }

  void stop() override {
    running_.reset();
    answer({});
  }

  void takePicture(std::function<void(const QImage&)> then) override {
    if (!running_) return then({});
    waiting_ = std::move(then);
  }

 private:
  struct Running {
    explicit Running(const QCameraDevice& device) : camera(device) {
      session.setCamera(&camera);
      session.setVideoSink(&pictures);
    }
    QVideoSink pictures;
    QCamera camera;
    QMediaCaptureSession session;
  };

  void see(const QImage& image) {
    if (image.isNull()) return;
    answer(image);
    if (on_frame) on_frame(image);
  }

  void answer(const QImage& image) {
    if (const auto then = std::exchange(waiting_, nullptr)) then(image);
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
      if (on_frame) on_frame(view());
    });
  }
  void stop() override { timer_.stop(); }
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
