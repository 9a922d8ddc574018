#pragma once

#include <QByteArray>
#include <QString>
#include <functional>
#include <memory>

#include "kit/media.h"
#include "kit/tasks.h"

namespace kit {

/// Plays one voice clip. Without a sound card it plays all the same, only unheard. Main thread.
class SoundPlayer {
 public:
  SoundPlayer();
  ~SoundPlayer();

  std::function<void()> on_finish;  // it has played to its end, and is back at its beginning
  std::function<void(bool begins)>
      on_interrupt;  // something louder paused it, or is over: play() again if you like

  bool open(const QByteArray& sound);                 // any usual format; false: no sound in it
  static QByteArray decode(const QByteArray& sound);  // what takes its time in open(), for a worker
  bool openDecoded(const QByteArray& samples);
  void play();
  void pause();  // keeps the position
  bool isPlaying() const { return playing_; }
  double duration() const;  // seconds
  double position() const;
  void setPosition(double seconds);
  void setVolume(double);  // 0 to 1

 private:
  std::unique_ptr<media::Speaker> output_;
  QByteArray samples_;  // 16 bits each, mono
  double from_ = 0, startedAt_ = 0, volume_ = 1;
  bool playing_ = false, interrupted_ = false;
  Delayed end_;
  std::shared_ptr<void> interruption_;
};

}  // namespace kit
