#include "kit/video_view.h"

#include <QAudioOutput>
#include <QMediaPlayer>
#include <QVideoFrame>
#include <QVideoSink>

#include "kit/tasks.h"

namespace kit {

struct VideoView::Film {
  QAudioOutput sound;  // without it no film runs on a machine that has no sound card
  QVideoSink pictures;
  QMediaPlayer player;
  bool started = false;
  qint64 wanted = -1;  // a position asked for before the film knew its length

  explicit Film(VideoView& view) {
    player.setAudioOutput(&sound);
    player.setVideoSink(&pictures);
    QObject::connect(&pictures, &QVideoSink::videoFrameChanged, &player, [this, &view](const QVideoFrame& frame) {
      const QImage image = frame.toImage();
      if (image.isNull()) return;
      view.setImage(image);
      if (wanted >= 0 && player.duration() > 0) player.setPosition(std::exchange(wanted, -1));
      if (!std::exchange(started, true) && view.on_start) view.on_start();
    });
    QObject::connect(&player, &QMediaPlayer::mediaStatusChanged, &view, [&view](auto status) {
      if (status == QMediaPlayer::EndOfMedia && view.on_finish) view.on_finish();
    });
    QObject::connect(&player, &QMediaPlayer::errorOccurred, &view, [&view](auto, const QString& why) {
      if (view.on_fail) view.on_fail(why);
    });
  }
};

VideoView::VideoView(QRectF frame) : ImageView(frame) { setFit(Fit::Inside); }
VideoView::~VideoView() { forget(); }

/// The player may be the one that asks for this, so it ends a little later.
void VideoView::forget() {
  if (!film_) return;
  film_->pictures.disconnect();
  film_->player.disconnect();
  film_->player.stop();
  onMain([last = std::exchange(film_, nullptr)] {});
}

void VideoView::open(const QString& fileOrUrl) {
  forget();
  setImage({});
  if (fileOrUrl.isNull()) return;
  film_ = std::make_shared<Film>(*this);
  film_->player.setSource(fileOrUrl.contains("://") ? QUrl(fileOrUrl) : QUrl::fromLocalFile(fileOrUrl));
}

void VideoView::play() {
  if (film_) film_->player.play();
}

void VideoView::pause() {
  if (film_) film_->player.pause();
}

bool VideoView::isPlaying() const { return film_ && film_->player.playbackState() == QMediaPlayer::PlayingState; }
double VideoView::duration() const { return film_ ? double(film_->player.duration()) / 1000 : 0; }
double VideoView::position() const { return film_ ? double(film_->player.position()) / 1000 : 0; }

void VideoView::setPosition(double seconds) {
  if (!film_) return;
  const auto position = qint64(seconds * 1000);
  if (film_->player.duration() > 0)
    film_->player.setPosition(position);
  else
    film_->wanted = position;
}

void VideoView::setMuted(bool muted) {
  if (film_) film_->sound.setMuted(muted);
}

}  // namespace kit
