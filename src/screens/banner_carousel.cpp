#include "screens/banner_carousel.h"

#include <QJsonArray>

#include "screens/g_image_view.h"
#include "screens/view_extras.h"

namespace screens {

constexpr double secondsEach = 5;

BannerCarousel::BannerCarousel(QRectF frame) : View(frame) {
  pages_ = add<kit::ScrollView>(bounds());
  pages_->setPaging(true);
  pages_->setIndicators(false);
  pages_->setBounces(false);
  pages_->scrollsToTop = false;
  pages_->on_drag_begin = [this] { turning_.stop(); };
  pages_->on_scroll = [this] { dots_->setPage(int(pages_->offset().x() / width() + 0.5)); };
  dots_ = add<kit::PageControl>(QRectF(0, height() - 20, width(), 16));
  dots_->setColors(kit::rgb(0xFFFFFF, 0.5), Qt::white);
  dots_->setTouchable(false);
}

void BannerCarousel::show(const QJsonArray& banners) {
  pages_->removeAllSubviews();
  count_ = 0;
  for (const QJsonValue banner : banners) {
    const BannerItem item(banner.toObject(), count_);
    auto picture = pages_->add<GImageView>(bounds().translated(width() * count_, 0));
    picture->setFit(kit::ImageView::Fit::Fill);
    picture->setBackground(kit::look::hairline);
    picture->loadImage(item.image);
    screens::buildBlankBtn(*picture, [this, item] {
      if (on_tap) on_tap(item);
    });
    ++count_;
  }
  pages_->setContentSize({width() * count_, height()});
  pages_->setOffset({});
  dots_->setPages(count_ > 1 ? count_ : 0);
  if (count_ > 1) turning_.start(secondsEach, [this] { turnTo((dots_->page() + 1) % count_); });
}

void BannerCarousel::turnTo(int page) {
  if (phoneWindow()) pages_->setOffset({width() * page, 0}, true);
}

}  // namespace screens
