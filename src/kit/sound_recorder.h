#pragma once

#include <QByteArray>
#include <QString>
#include <functional>
#include <memory>

namespace kit {

/// Sound as it comes in: 16,000 samples a second, mono, on the main thread.
class Microphone {
 public:
  static constexpr int rate = 16'000;
  virtual ~Microphone() = default;
  std::function<void(const std::int16_t* samples, int count)> on_samples;
  virtual bool isThere() const = 0;
  virtual bool start() = 0;
  virtual void stop() = 0;
};

/// The computer's own, unless another was set.
Microphone& microphone();
void setMicrophone(std::unique_ptr<Microphone>);

/// A tone that swells and fades, for tests and machines without a microphone.
std::unique_ptr<Microphone> makeToneMicrophone(double loudness = 0.5);

/// Records the microphone into an AAC file (ADTS, 16 kHz, mono). Main thread.
class SoundRecorder {
 public:
  SoundRecorder();
  ~SoundRecorder();

  std::function<void(bool complete)> on_finish;  // after stop() too; false: the file could not be written

  bool start(const QString& file, double seconds = 0);  // 0: until stopped. False: nothing to record with
  void stop();                                          // the file is complete when this returns
  bool isRecording() const { return recording_ != nullptr; }
  double peak();  // the loudest since last asked, 0 to 1

 private:
  struct Recording;
  std::unique_ptr<Recording> recording_;
};

}  // namespace kit
