#pragma once

#include <QImage>
#include <QUrl>
#include <functional>
#include <memory>

/// The computer's loudspeaker, microphone and cameras, and films. What drives them stands on very large libraries,
/// so it is a library of its own that is loaded when one of them is first needed. Main thread.
namespace kit::media {

/// What can be seen now.
struct Watcher {
  std::function<void(const std::function<QImage()>& picture)> on_frame;  // made when asked for: any thread, slow
  std::function<void(const QString& why)> on_error = {};
  std::function<void()> on_end = {};
};

class Speaker {
 public:
  virtual ~Speaker() = default;  // falls silent
  virtual void setVolume(double) = 0;
};

class CameraDevice {
 public:
  virtual ~CameraDevice() = default;  // switches it off
  virtual bool isAtBack() const = 0;
};

class Film {
 public:
  virtual ~Film() = default;
  virtual void play() = 0;
  virtual void pause() = 0;
  virtual bool isPlaying() const = 0;
  virtual double duration() const = 0;  // seconds; 0 until it is known
  virtual double position() const = 0;
  virtual void setPosition(double seconds) = 0;
  virtual void setMuted(bool) = 0;
};

struct Devices {
  std::unique_ptr<Speaker> (*play)(const QByteArray& samples, int rate, double volume);  // null: there is none
  bool (*hasMicrophone)();
  std::shared_ptr<void> (*record)(int rate, std::function<void(const std::int16_t* samples, int count)>);
  bool (*hasCamera)(bool front);
  std::unique_ptr<CameraDevice> (*look)(bool front, const Watcher&);
  std::unique_ptr<Film> (*openFilm)(const QUrl&, const Watcher&, bool endless);
};
const Devices* devices();  // null: the library isn't there

}  // namespace kit::media
