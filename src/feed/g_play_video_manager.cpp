#include "feed/g_play_video_manager.h"

#include "kit/scroll_view.h"
#include "kit/text_table.h"
#include "kit/video_view.h"
#include "kit/window.h"
#include "screens/open.h"
#include "voice/voice.h"

GPlayVideoManager& GPlayVideoManager::sharePlayer() {
  static GPlayVideoManager& only = *new GPlayVideoManager;
  return only;
}

void GPlayVideoManager::play(const QString& url, const std::shared_ptr<kit::View>& over,
                             std::function<void(State)> changed) {
  clearPlayUrl();
  voice::stop();
  playUrl_ = url;
  over_ = over;
  changed_ = std::move(changed);
  tell(Loading);
  watch_.start(0.2, [this] {
    if (!isInSight()) clearPlayUrl();
  });
  voice::fetchClip(url, [this, turn = turn_](const QString& file) {
    if (turn == turn_) start(file);
  });
}

void GPlayVideoManager::start(const QString& file) {
  const auto over = over_.lock();
  if (file.isNull() || !over) {
    clearPlayUrl();
    if (over) screens::showToast(kit::localized("TKN_VIDEO_FAILED"));
    return;
  }
  film_ = over->add<kit::VideoView>(over->bounds());
  film_->setFit(kit::ImageView::Fit::Fill);
  film_->setTouchable(false);
  film_->on_start = [this] { tell(Playing); };
  film_->on_finish = [this] { clearPlayUrl(); };
  film_->on_fail = [this](const QString&) {
    voice::forgetClip(playUrl_);
    start({});
  };
  film_->open(file);
  film_->play();
}

void GPlayVideoManager::clearPlayUrl() {
  ++turn_;
  watch_.stop();
  if (const auto film = std::exchange(film_, nullptr)) {
    film->open({});
    film->removeFromSuperview();
    kit::onMain([film] {});  // it may be the one that asks for this
  }
  playUrl_ = QString();
  tell(Idle);
  changed_ = nullptr;
}

void GPlayVideoManager::tell(State state) {
  const auto changed = changed_;
  if (changed) changed(state);
}

bool GPlayVideoManager::isInSight() const {
  const auto over = over_.lock();
  if (!over || !over->phoneWindow()) return false;
  const QRectF whole = over->convertTo(nullptr, over->bounds());
  QRectF seen = whole & QRectF(QPointF(), QSizeF(over->phoneWindow()->size()));
  for (const kit::View* around = over.get(); around; around = around->superview()) {
    if (around->isHidden()) return false;
    if (dynamic_cast<const kit::ScrollView*>(around)) seen &= around->convertTo(nullptr, around->bounds());
  }
  return seen.height() > whole.height() / 3 && seen.width() > whole.width() / 3;
}
