#include "voice/zr_play_progress.h"

#include <cmath>

#include "voice/zr_play_audio_manager.h"

ZRPlayProgress::ZRPlayProgress(QRectF frame) : View(frame) {
  image_ = add<View>(QRectF(0, 0, 0, height()));
  image_->setBackground(kit::Picture::named("playProgress.png"));
}

void ZRPlayProgress::setCurrentProgress(double fraction) {
  image_->setFrame({0, 0, (std::isnan(fraction) ? 0 : std::clamp(fraction, 0.0, 1.0)) * width(), height()});
}

void ZRPlayProgress::setCurrentSeconds(double seconds) {
  setCurrentProgress(totleSeconds_ > 0 ? seconds / totleSeconds_ : 0);
}

void ZRPlayProgress::startProgress2WithTotalSeconds(double seconds) {
  if (seconds <= 0) return;
  totleSeconds_ = seconds;
  time_.start(0.01, [this] { doAction2(); });
}

void ZRPlayProgress::doAction2() {
  const ZRPlayAudioManager& voice = ZRPlayAudioManager::sharedPlayAudio();
  const kit::SoundPlayer* player = voice.audioPlayer();
  if (voice.getAudioState() == 0) time_.stop();
  if (player && player->duration() > 0) setCurrentProgress(player->position() / player->duration());
}
