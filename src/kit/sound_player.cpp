#include "kit/sound_player.h"

#include <algorithm>

#include "kit/aac.h"
#include "kit/sound_route.h"

namespace kit {

static constexpr int rate = 16'000;  // voices

SoundPlayer::SoundPlayer() {
  interruption_ = sound::onInterrupt([this](bool begins) {
    if (begins ? !playing_ : !interrupted_) return;
    pause();
    interrupted_ = begins;
    if (on_interrupt) on_interrupt(begins);
  });
}

SoundPlayer::~SoundPlayer() { end_.cancel(); }

bool SoundPlayer::open(const QByteArray& sound) { return openDecoded(decode(sound)); }

QByteArray SoundPlayer::decode(const QByteArray& sound) { return decodeSound(sound, rate); }

bool SoundPlayer::openDecoded(const QByteArray& samples) {
  pause();
  samples_ = samples;
  from_ = 0;
  return !samples_.isNull();
}

void SoundPlayer::play() {
  if (playing_ || samples_.isNull()) return;
  if (from_ >= duration()) from_ = 0;
  playing_ = true;
  interrupted_ = false;
  startedAt_ = now();
  if (media::devices()) output_ = media::devices()->play(samples_.mid(qint64(from_ * rate) * 2), rate, volume_);
  end_ = after(duration() - from_, [this] {  // what the sound card still holds it plays by itself
    playing_ = false;
    from_ = 0;
    if (on_finish) on_finish();
  });
}

void SoundPlayer::pause() {
  from_ = position();
  playing_ = interrupted_ = false;
  end_.cancel();
  output_.reset();
}

double SoundPlayer::duration() const { return double(samples_.size()) / 2 / rate; }

double SoundPlayer::position() const {
  return playing_ ? std::min(duration(), from_ + now() - startedAt_) : from_;
}

void SoundPlayer::setPosition(double seconds) {
  const bool playing = playing_;
  pause();
  from_ = std::clamp(seconds, 0.0, duration());
  if (playing) play();
}

void SoundPlayer::setVolume(double volume) {
  volume_ = std::clamp(volume, 0.0, 1.0);
  if (output_) output_->setVolume(volume_);
}

}  // namespace kit
