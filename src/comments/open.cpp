#include "comments/open.h"

#include "comments/comment_bar.h"
#include "comments/zr_play_audio_manager.h"
#include "kit/window.h"
#include "screens/open.h"

namespace comments {

namespace {

ZRPlayAudioManager& player() { return ZRPlayAudioManager::sharedPlayAudio(); }

/// Keeps itself until the clip has come or failed.
struct ClipWaiter : SoundDownloadDelegate, std::enable_shared_from_this<ClipWaiter> {
  explicit ClipWaiter(std::function<void(const QString&)> then) : then(std::move(then)) {}

  void soundDownloadFinish(const QByteArray&, const SoundDownloadItem& item) override {
    end(SoundNetManager::soundFilename(item.url));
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

void openComments(const About& about) {
  if (kit::Window* window = kit::Window::main()) CommentBar::show(*window, about);
}

void openServiceComments(const QString&, const QString&, int, std::weak_ptr<ZRControllerDelegate>) {
  screens::notBuiltYet();
}

void playVoice(const QString& url, double from, std::weak_ptr<ZRPlayAudioDelegate> delegate) {
  player().startPlay(url, from, std::move(delegate));
}

void toggleVoice(const QString& url, std::weak_ptr<ZRPlayAudioDelegate> delegate) {
  player().startPlay2(url, std::move(delegate));
}

void playRecording(const QString& file, double from, std::weak_ptr<ZRPlayAudioDelegate> delegate) {
  player().startPlayLocal(file, from, std::move(delegate));
}

void pauseVoice() { player().pausePlayAudio(); }

void stopVoice() { player().stopPlayAudio(); }

bool followVoice(const QString& url, std::weak_ptr<ZRPlayAudioDelegate> delegate) {
  if (!player().isPlaying(url)) return false;
  player().oldDelegate = std::move(delegate);
  return true;
}

void fetchClip(const QString& url, std::function<void(const QString&)> then) {
  if (url.isEmpty()) return then({});
  auto waiter = std::make_shared<ClipWaiter>(std::move(then));
  waiter->self = waiter;
  SoundNetManager::sharedSoundNetManager().reqSound(url, waiter);
}

}  // namespace comments
