#include "kit/video_view.h"

#include "kit/media.h"
#include "kit/tasks.h"

namespace kit {

struct VideoView::Film {
  std::unique_ptr<media::Film> player;
  bool started = false;
  double wanted = -1;  // a position asked for before the film knew its length
};

VideoView::VideoView(QRectF frame) : ImageView(frame) { setFit(Fit::Inside); }
VideoView::~VideoView() { forget(); }

/// The player may be the one that asks for this, so it ends a little later.
void VideoView::forget() {
  if (!film_) return;
  if (film_->player) film_->player->pause();
  onMain([last = std::exchange(film_, nullptr)] {});
}

void VideoView::show(Film& film, const QImage& image) {
  if (image.isNull()) return;
  setImage(image);
  if (film.wanted >= 0 && duration() > 0) film.player->setPosition(std::exchange(film.wanted, -1));
  if (!std::exchange(film.started, true) && on_start) on_start();
}

void VideoView::open(const QString& fileOrUrl) {
  forget();
  setImage({});
  if (fileOrUrl.isNull() || !media::devices()) return;
  film_ = std::make_shared<Film>();
  const auto whileOpen = [this, film = std::weak_ptr(film_)](auto tell) {
    if (const auto shown = film.lock(); shown && shown == film_) tell(*shown);
  };
  const media::Watcher watcher{
      .on_frame = [=, this](const auto& picture) { whileOpen([&](Film& film) { show(film, picture()); }); },
      .on_error =
          [=, this](const QString& why) {
            whileOpen([&](Film&) {
              if (on_fail) on_fail(why);
            });
          },
      .on_end =
          [=, this] {
            whileOpen([&](Film&) {
              if (on_finish) on_finish();
            });
          }};
  const QUrl source = fileOrUrl.contains("://") ? QUrl(fileOrUrl) : QUrl::fromLocalFile(fileOrUrl);
  film_->player = media::devices()->openFilm(source, watcher, false);
}

void VideoView::play() {
  if (film_) film_->player->play();
}

void VideoView::pause() {
  if (film_) film_->player->pause();
}

bool VideoView::isPlaying() const { return film_ && film_->player->isPlaying(); }
double VideoView::duration() const { return film_ ? film_->player->duration() : 0; }
double VideoView::position() const { return film_ ? film_->player->position() : 0; }

void VideoView::setPosition(double seconds) {
  if (!film_) return;
  if (duration() > 0)
    film_->player->setPosition(seconds);
  else
    film_->wanted = seconds;
}

void VideoView::setMuted(bool muted) {
  if (film_) film_->player->setMuted(muted);
}

}  // namespace kit
