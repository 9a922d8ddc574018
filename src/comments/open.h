#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <functional>
#include <memory>

struct ZREventCellDelegate;
struct ZRControllerDelegate;

/// Hears of the voice clip it had played.
struct ZRPlayAudioDelegate {
  virtual ~ZRPlayAudioDelegate() = default;
  virtual void changedAudioPlayerState(int /*0 idle, 1 loading, 2 playing*/) {}
  virtual void getTheAudioPlayer(double /*seconds the clip lasts*/) {}
  virtual void getCurrentTime(double /*where it begins, was paused, stopped or ended*/) {}
};

/// What is said about posts, and the one voice player with the clips it fetches. Main thread.
namespace comments {

/// The comments on a post, with a field to write one.
struct About {
  QString placeId;
  QJsonArray comments;                        // the latest ones, which are at hand already
  bool hasMore = false;                       // than those
  QJsonObject replyTo;                        // one of them; empty: none
  std::weak_ptr<ZREventCellDelegate> screen;  // hears of the new ones
};
void openComments(const About&);

/// Those that the post got on an outside service, "sina" or "qq".
void openServiceComments(const QString& placeId, const QString& service, int count,
                         std::weak_ptr<ZRControllerDelegate>);

// Voices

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
