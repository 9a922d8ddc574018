#pragma once

#include <QString>
#include <functional>
#include <memory>

/// Hears of the voice clip it had played.
struct ZRPlayAudioDelegate {
  virtual ~ZRPlayAudioDelegate() = default;
  virtual void changedAudioPlayerState(int /*0 idle, 1 loading, 2 playing*/) {}
  virtual void getTheAudioPlayer(double /*seconds the clip lasts*/) {}
  virtual void getCurrentTime(double /*where it was paused, stopped or ended*/) {}
};

/// The one voice player, and the clips it fetches. Main thread.
namespace comments {

/// Whatever else plays is stopped first. An empty address only does that.
void playVoice(const QString& url, double from, std::weak_ptr<ZRPlayAudioDelegate>);
void toggleVoice(const QString& url, std::weak_ptr<ZRPlayAudioDelegate>);  // a second call pauses, a third goes on
void playRecording(const QString& file, double from, std::weak_ptr<ZRPlayAudioDelegate>);
void pauseVoice();
void stopVoice();

/// A row built anew while its clip plays goes on hearing of it; false: another clip plays, or none.
bool followVoice(const QString& url, std::weak_ptr<ZRPlayAudioDelegate>);

/// The file of a clip or short video, fetched when it isn't there yet; null: it could not be had.
void fetchClip(const QString& url, std::function<void(const QString& file)> then);

}  // namespace comments
