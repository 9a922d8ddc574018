#pragma once

#include <QByteArray>
#include <QString>
#include <functional>
#include <memory>

#include "kit/tasks.h"

class QAudioSink;
class QBuffer;

namespace kit {

/// Plays one voice clip. Without a sound card it plays all the same, only unheard. Main thread.
class SoundPlayer {
 public:
  SoundPlayer();
  ~SoundPlayer();

  std::function<void()> on_finish;                // it has played to its end
  std::function<void(bool begins)> on_interrupt;  // it was paused by something louder, which now is over

  bool open(const QByteArray& sound);  // any usual format; false: no sound in it
  bool openFile(const QString& path);
  void play();
  void pause();
  void stop();  // as pause; the position stays
  bool isPlaying() const { return playing_; }
  double duration() const;  // seconds
  double position() const;
  void setPosition(double seconds);
  void setVolume(double);  // 0 to 1

 private:
  void startOutput();
  QByteArray samples_;  // 16 bits each, mono
  std::unique_ptr<QBuffer> rest_;
  std::unique_ptr<QAudioSink> output_;
  double from_ = 0, startedAt_ = 0, volume_ = 1;
  bool playing_ = false;
  Delayed end_;
  std::shared_ptr<void> interruption_;
};

}  // namespace kit
