#include "kit/sound_recorder.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <utility>
#include <vector>

#include "kit/aac.h"
#include "kit/media.h"
#include "kit/tasks.h"
#include "kit/the_one.h"

namespace kit {
namespace {

class ComputerMicrophone : public Microphone {
 public:
  bool isThere() const override { return media::devices() && media::devices()->hasMicrophone(); }
  bool start() override {
    if (!media::devices()) return false;
    running_ = media::devices()->record(rate, [this](const std::int16_t* samples, int count) {
      if (on_samples) on_samples(samples, count);
    });
    return running_ != nullptr;
  }
  void stop() override { running_.reset(); }

 private:
  std::shared_ptr<void> running_;
};

class ToneMicrophone : public Microphone {
 public:
  explicit ToneMicrophone(double loudness) : loudness_(loudness) {}
  bool isThere() const override { return true; }
  bool start() override {
    at_ = 0;
    timer_.start(every, [this] { sing(); });
    return true;
  }
  void stop() override { timer_.stop(); }

 private:
  static constexpr double every = 0.05;

  void sing() {
    std::vector<std::int16_t> samples(std::size_t(rate * every));
    for (auto& sample : samples) {
      const double time = double(at_++) / rate, swell = 0.6 + 0.4 * std::cos(time * 5);
      sample = std::int16_t(32767 * loudness_ * swell * std::sin(time * 440 * 2 * std::numbers::pi));
    }
    if (on_samples) on_samples(samples.data(), int(samples.size()));
  }

  double loudness_;
  qint64 at_ = 0;
  Timer timer_;
};

}  // namespace

Microphone& microphone() { return *theOne<Microphone, ComputerMicrophone>(); }
void setMicrophone(std::unique_ptr<Microphone> other) {
  theOne<Microphone, ComputerMicrophone>() = std::move(other);
}
std::unique_ptr<Microphone> makeToneMicrophone(double loudness) {
  return std::make_unique<ToneMicrophone>(loudness);
}

struct SoundRecorder::Recording {
  std::unique_ptr<AacWriter> file;
  qint64 left;  // samples
  int peak = 0;
  Delayed end;

  void take(const std::int16_t* samples, int count) {
    for (int i = 0; i < count; ++i) peak = std::max(peak, std::abs(int(samples[i])));
    file->write(samples, count);
    left -= count;
  }
};

SoundRecorder::SoundRecorder() = default;

SoundRecorder::~SoundRecorder() {
  on_finish = nullptr;
  stop();
}

bool SoundRecorder::start(const QString& file, double seconds) {
  if (microphone().on_samples) return false;  // one records at a time
  const qint64 most = seconds > 0 ? std::llround(seconds * Microphone::rate) : std::numeric_limits<qint64>::max();
  auto recording = std::unique_ptr<Recording>(new Recording{writeAac(file, Microphone::rate), most, 0, {}});
  if (!recording->file || !microphone().start()) return false;
  recording_ = std::move(recording);
  microphone().on_samples = [this](const std::int16_t* samples, int count) {
    if (recording_->left == 0) return;
    recording_->take(samples, int(std::min<qint64>(count, recording_->left)));
    if (recording_->left == 0) recording_->end = after(0, [this] { stop(); });  // not while it is talking
  };
  return true;
}

void SoundRecorder::stop() {
  if (!recording_) return;
  microphone().stop();
  microphone().on_samples = nullptr;
  const auto recorded = std::move(recording_);
  recorded->end.cancel();
  const bool complete = recorded->file->finish();
  if (on_finish) on_finish(complete);
}

double SoundRecorder::peak() {
  return recording_ ? std::min(1.0, std::exchange(recording_->peak, 0) / 32767.0) : 0;
}

}  // namespace kit
