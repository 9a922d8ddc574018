#pragma once

#include <QImage>
#include <functional>
#include <memory>

namespace kit {

/// What the camera sees, upright. Main thread.
class Camera {
 public:
  enum class Side { Back, Front };
  using Frame = std::function<QImage()>;  // the picture is made when asked for: any thread, slow
  virtual ~Camera() = default;
  std::function<void(const Frame&)> on_frame;
  std::function<void(const QString& why)> on_error;
  virtual bool isThere(Side = Side::Back) const = 0;
  virtual void start(Side = Side::Back) = 0;
  virtual void stop() = 0;
  virtual bool facesUser() const = 0;  // the one that runs; people expect a mirror then
  virtual void takePicture(std::function<void(const QImage&)> then) = 0;  // null: it failed
};

/// The computer's own, unless another was set.
Camera& camera();
void setCamera(std::unique_ptr<Camera>);

/// Sees nothing but the given picture, slowly moving.
std::unique_ptr<Camera> makeStillCamera(const QImage&);
/// Plays a picture or a film to those who have no camera.
std::unique_ptr<Camera> makePlayedCamera(const QString& file);

}  // namespace kit
