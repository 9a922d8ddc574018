#include <QAudioOutput>
#include <QMediaPlayer>

#include "kit/media/devices.h"

namespace kit::media {
namespace {

class PlayedFilm : public Film {
 public:
  PlayedFilm(const QUrl& source, const Watcher& watcher, bool endless) {
    player_.setAudioOutput(&sound_);
    player_.setVideoSink(&pictures_);
    if (endless) player_.setLoops(QMediaPlayer::Infinite);
    watch(pictures_, watcher);
    QObject::connect(&player_, &QMediaPlayer::mediaStatusChanged, &sound_, [tell = watcher.on_end](auto status) {
      if (status == QMediaPlayer::EndOfMedia && tell) tell();
    });
    QObject::connect(&player_, &QMediaPlayer::errorOccurred, &sound_,
                     [tell = watcher.on_error](auto, const QString& why) {
                       if (tell) tell(why);
                     });
    player_.setSource(source);
  }
  ~PlayedFilm() override {
    pictures_.disconnect();
    player_.disconnect();
    player_.stop();
  }

  void play() override { player_.play(); }
  void pause() override { player_.pause(); }
  bool isPlaying() const override { return player_.playbackState() == QMediaPlayer::PlayingState; }
  double duration() const override { return double(player_.duration()) / 1000; }
  double position() const override { return double(player_.position()) / 1000; }
  void setPosition(double seconds) override { player_.setPosition(qint64(seconds * 1000)); }
  void setMuted(bool muted) override { sound_.setMuted(muted); }

 private:
  QAudioOutput sound_;  // without it no film runs on a machine that has no sound card
  QVideoSink pictures_;
  QMediaPlayer player_;
};

}  // namespace

std::unique_ptr<Film> openFilm(const QUrl& source, const Watcher& watcher, bool endless) {
  return std::make_unique<PlayedFilm>(source, watcher, endless);
}

}  // namespace kit::media
