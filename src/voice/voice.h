#pragma once

#include <QRectF>
#include <QString>
#include <functional>
#include <memory>

#include "kit/forward.h"
#include "kit/picture.h"

/// Hears of the voice clip it had played.
struct ZRPlayAudioDelegate {
  virtual ~ZRPlayAudioDelegate() = default;
  virtual void changedAudioPlayerState(int /*0 idle, 1 loading, 2 playing*/) {}
  virtual void getTheAudioPlayer(double /*seconds the clip lasts*/) {}
  virtual void getCurrentTime(double /*where it begins, was paused, stopped or ended*/) {}
};

/// The folder of recordings. A name is that of a file in it: "recordAudio.aac", which each new recording replaces,
/// or the number of the upload that a copy is kept for. Any thread.
namespace ZRRecordUtil {
QString getRecordFilename(const QString& name);
bool existsRecordFile(const QString& name);
QByteArray readRecordFile(const QString& name);  // null: not there
bool deleteRecordFile(const QString& name);      // false: it is still there
bool writeRecordFile(const QString& name, const QByteArray&);
bool writeRecordFileWithString(const QString& from, const QString& toName);  // a copy
}  // namespace ZRRecordUtil

/// The one voice player with the clips it fetches, and the button that records. Main thread.
namespace voice {

/// Whatever else plays is stopped first. An empty address only does that.
void play(const QString& url, double from, std::weak_ptr<ZRPlayAudioDelegate>);
void toggle(const QString& url, std::weak_ptr<ZRPlayAudioDelegate>);  // a second call pauses, a third goes on
void playRecording(const QString& file, double from, std::weak_ptr<ZRPlayAudioDelegate>);
void pause();
void stop();

/// A row built anew while its clip plays or loads hears of it from now on; false: another clip does, or none.
bool follow(const QString& url, std::weak_ptr<ZRPlayAudioDelegate>);

/// A thin bar that shows how far a voice note has played.
struct PlayProgress {
  std::shared_ptr<kit::View> view;
  std::function<void(double at, double length)> rest;  // seconds
  std::function<void(double length)> follow;           // what plays now, until it rests or has ended
};
PlayProgress makePlayProgress(QRectF frame);

/// The file of a clip or short video, fetched when it isn't there yet; null: it could not be had.
void fetchClip(const QString& url, std::function<void(const QString& file)> then);
void forgetClip(const QString& url);  // it is damaged: the next time it is fetched anew
void clearClips();                    // all that were fetched

// Recording

/// Send it or keep a copy before you return: the next one takes its place.
struct Recording {
  QString name;  // in the folder of recordings
  int seconds = 0;
};

/// What one holds while one talks. It shows the seconds and the level over the screen, ends by itself at the
/// longest time, in a call and in the background, and says itself why there is no recording. Leaving the screen
/// drops it.
struct HoldToTalk {
  QRectF frame;
  int maxSeconds = 30;
  std::function<void(const Recording&)> recorded;
  kit::Picture picture, heldPicture;  // null: the look that belongs in a bar for typing, 247 × 29
};
std::shared_ptr<kit::View> makeHoldToTalk(const HoldToTalk&);

}  // namespace voice
