#include "photo/zr_image_view_controller.h"

#include "core/image_net_manager.h"
#include "kit/animation.h"
#include "kit/controls.h"
#include "kit/gesture.h"
#include "kit/image_view.h"
#include "kit/photo_album.h"
#include "kit/scroll_view.h"
#include "kit/self.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "screens/open.h"

using kit::localized;

void ZRImageViewController::viewDidLoad() {
  view()->setBackground(Qt::black);
  auto scroller = view()->add<kit::ScrollView>(view()->bounds());
  scroller->setIndicators(false);
  scroller->setZoom(1, 1.8);
  mIV_ = scroller->add<kit::ImageView>(scroller->bounds(), shown_.thumbnail);
  mIV_->setFit(kit::ImageView::Fit::Inside);
  scroller->zoomed = [this] { return mIV_.get(); };
  scroller->addGesture(std::make_shared<kit::TapGesture>([this] { imageViewDidClicked(); }));

  const size_t below = view()->subviews().size();
  initBasicTitle({});
  initLeftButton(false, localized("TKN_CLOSE"));
  initRightButton(localized("TKN_SAVE"));
  navBar_.assign(view()->subviews().begin() + long(below), view()->subviews().end());

  spinner_ = view()->add<kit::Spinner>(view()->bounds().center(), 30, Qt::white);
  spinner_->start();
  if (shown_.url.isEmpty()) return settle(shown_.thumbnail);
  wanted_ = ImageNetManager::want(
      {.url = shown_.url, .kind = ImageDownloadItem::Detail, .failed = [this] { settle(shown_.thumbnail); }},
      [this](const kit::Picture& picture) { settle(picture); });
}

/// This is the best there is.
void ZRImageViewController::settle(const kit::Picture& picture) {
  spinner_->stop();
  mIV_->setImage(picture);
  isSettled_ = true;
  if (std::exchange(isAsked_, false)) rightClick();
}

void ZRImageViewController::imageViewDidClicked() {
  navBarShow_ = !navBarShow_;
  for (const auto& part : navBar_) {
    part->setTouchable(navBarShow_);
    kit::animate(0.3, [&] { part->setAlpha(navBarShow_ ? 1 : 0); });
  }
}

// Keeping it

void ZRImageViewController::rightClick() {
  if (!isSettled_) return void(isAsked_ = true);
  if (mIV_->image().isNull() || std::exchange(isSaved_, true)) return;
  const QImage stamped = stamp(mIV_->image(), shown_.userName);
  mIV_->setImage(stamped);
  kit::album::save(stamped, [who = weak_from_this()](bool saved) {
    screens::showToast(localized(saved ? "TKN_SAVEIMG_SUCCESS_TIP" : "TKN_SAVEIMG_FAIL_TIP"));
    if (const auto held = std::static_pointer_cast<ZRImageViewController>(who.lock())) held->leftClick();
  });
}

static void write(QPainter& painter, const QString& text, QSizeF size, QPointF at) {
  if (text.isEmpty()) return;
  const kit::TextLayout laid(text, {.font = kit::font(16)}, size + QSizeF(20, 20));
  laid.draw(painter, at, kit::rgb(0x565656));
  laid.draw(painter, at - QPointF(1, 1), Qt::white);
}

QImage ZRImageViewController::stamp(const kit::Picture& picture, const QString& userName) {
  QImage stamped = picture.image.convertToFormat(QImage::Format_ARGB32_Premultiplied);
  QPainter painter(&stamped);
  const QString name = userName.isEmpty() ? QString() : '@' + userName, title = localized("TKN_WATERMARK_TITLE");
  const kit::Picture mark = kit::Picture::named("watermark.png");
  const QSizeF whole = picture.size(), marked = mark.size();
  const QSizeF named = kit::textSize(name, kit::font(16)), titled = kit::textSize(title, kit::font(16));
  const int x = int(whole.width() - named.width() - 5 - marked.width() - 30);
  const int y = int(whole.height() - named.height() - 50);
  mark.draw(painter, {QPointF(x, y - 10), marked});
  write(painter, name, named, QPointF(int(x + marked.width() + 5), y));
  write(painter, title, titled, QPointF(int(whole.width() - titled.width() - 30), int(y + named.height() + 5)));
  return stamped;
}
