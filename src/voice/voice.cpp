#include "voice/voice.h"

#include <QFile>

#include "voice/long_press_button.h"
#include "voice/zr_play_audio_manager.h"
#include "voice/zr_play_progress.h"

namespace voice {

namespace {

ZRPlayAudioManager& player() { return ZRPlayAudioManager::sharedPlayAudio(); }

/// Keeps itself until the clip has come or failed.
struct ClipWaiter : SoundDownloadDelegate, std::enable_shared_from_this<ClipWaiter> {
  explicit ClipWaiter(std::function<void(const QString&)> then) : then(std::move(then)) {}

  void soundDownloadFinish(const QByteArray&, const SoundDownloadItem& item) override {
    const QString file = SoundNetManager::soundFilename(item.url);
    end(QFile::exists(file) ? file : QString());
  }
  void soundDownloadFailed(const SoundDownloadItem&) override { end({}); }

  void end(const QString& file) {
    const auto held = std::exchange(self, nullptr);
    then(file);
  }

  std::function<void(const QString&)> then;
  std::shared_ptr<ClipWaiter> self;
};

}  // namespace

void play(const QString& url, double from, std::weak_ptr<ZRPlayAudioDelegate> delegate) {
  player().startPlay(url, from, std::move(delegate));
}

void toggle(const QString& url, std::weak_ptr<ZRPlayAudioDelegate> delegate) {
  player().startPlay2(url, std::move(delegate));
}

void playRecording(const QString& file, double from, std::weak_ptr<ZRPlayAudioDelegate> delegate) {
  player().startPlayLocal(file, from, std::move(delegate));
}

void pause() { player().pausePlayAudio(); }

void stop() { player().stopPlayAudio(); }

bool follow(const QString& url, std::weak_ptr<ZRPlayAudioDelegate> delegate) {
  return player().follow(url, delegate);
}

PlayProgress makePlayProgress(QRectF frame) {
  const auto bar = kit::make<ZRPlayProgress>(frame);
  const auto rest = [bar](double at, double length) {
    bar->stopProgress2();
    bar->setTotalSeconds(length);
    bar->setCurrentSeconds(at);
  };
  return {bar, rest, [bar](double length) { bar->startProgress2WithTotalSeconds(length); }};
}

std::shared_ptr<kit::View> makeHoldToTalk(const HoldToTalk& wanted) { return kit::make<LongPressButton>(wanted); }

void forgetClip(const QString& url) { SoundNetManager::forgetSound(url); }

void clearClips() { SoundNetManager::sharedSoundNetManager().clearSoundDir(); }

void fetchClip(const QString& url, std::function<void(const QString&)> then) {
  if (url.isEmpty()) return then({});
  auto waiter = std::make_shared<ClipWaiter>(std::move(then));
  waiter->self = waiter;
  SoundNetManager::sharedSoundNetManager().reqSound(url, waiter);
}

}  // namespace voice
