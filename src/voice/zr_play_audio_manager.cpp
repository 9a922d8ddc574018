#include "voice/zr_play_audio_manager.h"

#include "core/tell.h"
#include "kit/events.h"
#include "kit/sound_route.h"
#include "kit/text_table.h"

ZRPlayAudioManager& ZRPlayAudioManager::sharedPlayAudio() {
  static const auto* manager = [] {  // never destroyed: the program ends without its sound system
    auto made = std::make_shared<ZRPlayAudioManager>();
    made->listen();
    return new std::shared_ptr(made);
  }();
  return **manager;
}

void ZRPlayAudioManager::listen() {
  news_ = {
      kit::sound::onRouteChange([](kit::sound::RouteChange) { resetSetting(); }),
      kit::sound::onInterrupt([this](bool begins) {
        if (begins && audioState_ == 1) stopPlayAudio();  // else it would begin in the middle of a call
      }),
      kit::sound::onEar([this](bool near) { heldToEar(near); }),
      kit::onLifecycle([this](kit::Lifecycle now) {
        if (now == kit::Lifecycle::Background) enterToBackGround();
        if (now == kit::Lifecycle::Active) activeFromBackGround();
      }),
  };
}

void ZRPlayAudioManager::startPlay2(const QString& url, Delegate delegate) {
  if (!begin(url, delegate)) return;
  isLocal_ = false;
  if (audioPlayer_ && audioPlayer_->isPlaying()) return pausePlayAudio();
  if (playingUrl_ != url) startTime_ = 0;
  ask();
}

void ZRPlayAudioManager::startPlay(const QString& url, double time, Delegate delegate) {
  if (!begin(url, delegate)) return;
  isLocal_ = false;
  startTime_ = time;
  ask();
}

void ZRPlayAudioManager::startPlayLocal(const QString& path, double time, Delegate delegate) {
  if (!begin(path, delegate)) return;
  isLocal_ = true;
  startTime_ = time;
  ask();
}

bool ZRPlayAudioManager::begin(const QString& url, const Delegate& delegate) {
  playAudioUrl_ = url;
  if (oldDelegate.lock() != delegate.lock() || playingUrl_ != url) {
    stopPlayAudio();
    audioPlayer_.reset();  // its position is none of the next clip's
  }
  if (url.isEmpty()) return false;
  oldDelegate = delegate;
  resetSetting();
  return true;
}

void ZRPlayAudioManager::ask() {
  if (!hasHeadset()) kit::sound::watchEar(true);
  ++turn_;
  report(1);
  SoundNetManager& sounds = SoundNetManager::sharedSoundNetManager();
  isLocal_ ? sounds.getSoundFromLocal(playAudioUrl_, weak_from_this())
           : sounds.reqSound(playAudioUrl_, weak_from_this());
}

void ZRPlayAudioManager::soundDownloadFinish(const QByteArray& sound, const SoundDownloadItem& item) {
  if (audioState_ != 1 || item.url != playAudioUrl_) return;
  kit::work([sound] { return kit::SoundPlayer::decode(sound); },
            [this, turn = turn_](const QByteArray& samples) {
              if (audioState_ == 1 && turn == turn_) play(samples);
            });
}

void ZRPlayAudioManager::play(const QByteArray& samples) {
  audioPlayer_ = std::make_unique<kit::SoundPlayer>();
  if (!audioPlayer_->openDecoded(samples)) {
    audioPlayer_.reset();
    if (!isLocal_) SoundNetManager::forgetSound(playAudioUrl_);  // the next try fetches it anew
    report(0);
    core::tell(kit::localized("TKN_AUDIO_DATA_ERROR"));
    return;
  }
  audioPlayer_->on_finish = [this] { finished(); };
  audioPlayer_->on_interrupt = [this](bool begins) { interrupted(begins); };
  audioPlayer_->setPosition(startTime_);
  audioPlayer_->play();
  playingUrl_ = playAudioUrl_;
  if (auto listener = oldDelegate.lock()) listener->getTheAudioPlayer(audioPlayer_->duration());
  reportTime();
  report(2);
}

void ZRPlayAudioManager::soundDownloadFailed(const SoundDownloadItem& item) {
  if (item.url != playAudioUrl_) return;
  startTime_ = 0;
  audioPlayer_.reset();
  report(0);
  core::tell(kit::localized("TKN_AUDIO_DOWNLOAD_FAILED"));
}

void ZRPlayAudioManager::pausePlayAudio() {
  if (!isCloseUser_) kit::sound::watchEar(false);
  startTime_ = position();
  if (audioPlayer_) audioPlayer_->pause();
  reportTime();
  report(0);
}

void ZRPlayAudioManager::stopPlayAudio() {
  stateBg_ = false;
  pausePlayAudio();
}

void ZRPlayAudioManager::finished() {
  if (!isCloseUser_) kit::sound::watchEar(false);
  startTime_ = 0;
  audioPlayer_->setPosition(0);
  reportTime();
  report(0);
}

void ZRPlayAudioManager::interrupted(bool begins) {
  if (begins) return report(0);
  report(2);
  audioPlayer_->setPosition(startTime_);
  audioPlayer_->play();
}

double ZRPlayAudioManager::position() const { return audioPlayer_ ? audioPlayer_->position() : startTime_; }

void ZRPlayAudioManager::report(int state) {
  audioState_ = state;
  if (auto listener = oldDelegate.lock()) listener->changedAudioPlayerState(state);
}

void ZRPlayAudioManager::reportTime() {
  if (auto listener = oldDelegate.lock()) listener->getCurrentTime(startTime_);
}

bool ZRPlayAudioManager::follow(const QString& url, const Delegate& delegate) {
  if (audioState_ == 0 || playAudioUrl_ != url) return false;
  oldDelegate = delegate;
  if (auto listener = delegate.lock()) {
    if (audioPlayer_) listener->getTheAudioPlayer(audioPlayer_->duration());
    listener->getCurrentTime(position());
  }
  report(audioState_);
  return true;
}

void ZRPlayAudioManager::enterToBackGround() {
  if (audioState_ == 0) return;
  stopPlayAudio();
  stateBg_ = true;
}

void ZRPlayAudioManager::activeFromBackGround() {
  if (!std::exchange(stateBg_, false)) return;
  resetSetting();
  ask();
}

bool ZRPlayAudioManager::hasHeadset() {
  const QString route = kit::sound::route();
  return route.contains("Headphone") || route.contains("Headset");
}

void ZRPlayAudioManager::resetSetting() {
  kit::sound::setCategory(kit::sound::Category::Playback);
  kit::sound::useLoudspeaker(!hasHeadset());
}

/// At the ear the sound goes to the earpiece, as in a call.
void ZRPlayAudioManager::heldToEar(bool near) {
  isCloseUser_ = near;
  const bool plays = audioPlayer_ && audioPlayer_->isPlaying();
  if (!near && !plays) kit::sound::watchEar(false);
  kit::sound::setCategory(near ? kit::sound::Category::PlayAndRecord : kit::sound::Category::Playback);
  kit::sound::useLoudspeaker(!near);
}
