#include "feed/post_photo.h"

#include "core/image_net_manager.h"
#include "core/session_info.h"
#include "feed/g_play_video_manager.h"
#include "kit/animation.h"
#include "kit/self.h"
#include "kit/text_table.h"

namespace feed {

using kit::Picture;

QSizeF PostPhoto::sizeNow() { return session().viewmode() == 0 ? QSizeF(large.width(), 220) : large; }

PostPhoto::PostPhoto(QSizeF size) : View({{0, 0}, size}) {
  setBackground(kit::look::hairline);
  setClipsToBounds(true);
  imageBig_ = add<kit::ImageView>(bounds());
  imageBig_->setFit(kit::ImageView::Fit::Fill);
}

// The photograph

void PostPhoto::show(const QString& url, const QString& smaller) {
  url_ = url;
  smaller_ = smaller;
  load();
}

void PostPhoto::load() {
  imageBig_->setImage({});
  ImageNetManager::Wanted wanted;
  wanted.url = url_;
  wanted.shown = frame().size();
  wanted.progress = [this](double fraction) { showProgress(fraction); };
  wanted.failed = [this] { failed(); };
  const auto isLate = std::make_shared<bool>(false);
  wanted_ = ImageNetManager::want(wanted, [this, isLate](const Picture& picture) {
    if (progressView_) std::exchange(progressView_, nullptr)->removeFromSuperview();
    smallerWanted_.reset();
    if (!imageBig_->image().isNull()) return imageBig_->fadeTo(picture, 0.15);
    imageBig_->setImage(picture);
    if (!*isLate) return;
    imageBig_->setAlpha(0);
    kit::animate(0.15, [this] { imageBig_->setAlpha(1); });
  });
  *isLate = true;
  if (picture().isNull()) loadSmaller();
}

void PostPhoto::loadSmaller() {
  if (smaller_.isEmpty()) return;
  smallerWanted_ =
      ImageNetManager::want({.url = smaller_, .kind = ImageDownloadItem::Small, .shown = frame().size()},
                            [this](const Picture& smaller) { imageBig_->setImage(smaller); });
}

void PostPhoto::showProgress(double fraction) {
  if (!progressView_) {
    progressView_ = kit::make<kit::ProgressBar>(QRectF(width() / 2 - 50, height() / 2 - 1, 100, 2));
    insertSubviewAbove(progressView_, imageBig_.get());
  }
  progressView_->setProgress(fraction);
}

void PostPhoto::failed() {
  if (progressView_) std::exchange(progressView_, nullptr)->removeFromSuperview();
  retry_ = add<kit::Button>(QRectF(0, height() / 2 - 22, width(), 44), [this] {
    std::exchange(retry_, nullptr)->removeFromSuperview();
    load();
  });
  retry_->setTitle(kit::localized("TKN_NetError_ClickToTryAgain"));
  retry_->setTitleColor(kit::look::secondText);
  retry_->setFont(kit::font(14));
}

// The film

void PostPhoto::setFilm(const QString& url, const QString& seconds) {
  film_ = url;
  const QPointF middle = bounds().center();
  playIcon_ =
      add<kit::ImageView>(QRectF(middle - QPointF(28, 28), QSizeF(56, 56)), Picture::named("video_play.png"));
  play_ = add<kit::Button>(QRectF(middle - QPointF(60, 60), QSizeF(120, 120)), [this] { toggleFilm(); });
  spinner_ = add<kit::Spinner>(middle, 36, kit::look::card);
  auto length = add<kit::Label>(QRectF(width() - 19 - 44, height() - 12 - 20, 44, 20), seconds + "″",
                                kit::font(12), kit::look::card);
  length->setAlignment(Qt::AlignHCenter);
  length->setBackground(kit::rgb(0, 0.45));
  length->setCornerRadius(10);
}

void PostPhoto::toggleFilm() {
  GPlayVideoManager& player = GPlayVideoManager::sharePlayer();
  if (player.playUrl() == film_) return player.clearPlayUrl();
  const auto me = kit::self(this);
  player.play(film_, me, [who = std::weak_ptr(me)](GPlayVideoManager::State state) {
    const auto photo = who.lock();
    if (!photo) return;
    state == GPlayVideoManager::Loading ? photo->spinner_->start() : photo->spinner_->stop();
    photo->playIcon_->setHidden(state != GPlayVideoManager::Idle);
    photo->bringToFront(photo->play_.get());  // a tap on the running film ends it
  });
}

}  // namespace feed
