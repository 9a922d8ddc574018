#include <QCamera>
#include <QCameraDevice>
#include <QMediaCaptureSession>
#include <QMediaDevices>

#include "kit/media/devices.h"

namespace kit::media {
namespace {

QCameraDevice device(bool front) {
  const auto wanted = front ? QCameraDevice::FrontFace : QCameraDevice::BackFace;
  for (const QCameraDevice& device : QMediaDevices::videoInputs())
    if (device.position() == wanted) return device;
  return front ? QCameraDevice() : QMediaDevices::defaultVideoInput();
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

class RunningCamera : public CameraDevice {
 public:
  RunningCamera(const QCameraDevice& device, const Watcher& watcher) : camera_(device) {
    camera_.setCameraFormat(formatFor(device));
    session_.setCamera(&camera_);
    session_.setVideoSink(&pictures_);
    watch(pictures_, watcher);
    QObject::connect(&camera_, &QCamera::errorOccurred, &camera_,
                     [tell = watcher.on_error](auto, const QString& why) {
                       if (tell) tell(why);
                     });
    camera_.start();
  }
  bool isAtBack() const override { return camera_.cameraDevice().position() == QCameraDevice::BackFace; }

 private:
  QVideoSink pictures_;
  QCamera camera_;
  QMediaCaptureSession session_;
};

}  // namespace

bool hasCamera(bool front) { return !device(front).isNull(); }

std::unique_ptr<CameraDevice> look(bool front, const Watcher& watcher) {
  return std::make_unique<RunningCamera>(device(front), watcher);
}

}  // namespace kit::media
