#include "shell/zr_advertisement_cell.h"

#include "core/preference_manager.h"
#include "core/reply.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "shell/open.h"

using kit::Picture;

ZRAdvertisementCell::ZRAdvertisementCell(Advertisements ads)
    : View({0, 0, kit::screenWidth, 48}), ads_(std::move(ads)) {
  constexpr QRectF area(6, 1, 308, 46);
  constexpr double secondsEach = 8;
  picture_ = add<GImageView>(area);
  picture_->setFit(kit::ImageView::Fit::Fill);
  screens::buildImage2(*this, Picture::named("ad_backImg.png"), bounds());
  screens::buildBlankBtn(*this, area, [this] { open(); });
  auto close = screens::buildBlankBtn(*this, {276, 0, 44, 48}, [this] { deleteAdviertisement(); });
  screens::buildImage2(*close, Picture::named("close_ad.png"), {12, 14.5, 19, 19});
  loopAds(0);
  if (ads_.size() > 1) adTimer_.start(secondsEach, [this] { loopAds(curIndex_ + 1); });
}

void ZRAdvertisementCell::loopAds(size_t index) {
  if (ads_.empty()) return;
  curIndex_ = index < ads_.size() ? index : 0;
  picture_->loadImage(ads_[curIndex_].imageURL);
}

void ZRAdvertisementCell::deleteAdviertisement() {
  if (ads_.empty()) return;
  const AdvertisementDataObject closed = ads_[curIndex_];
  ads_.erase(ads_.begin() + long(curIndex_));
  if (ads_.size() < 2) adTimer_.stop();
  loopAds(curIndex_);
  if (on_close) on_close(closed, int(ads_.size()));
}

void ZRAdvertisementCell::open() {
  screens::silence();
  if (ads_.empty() || ads_[curIndex_].advType != "DISPLAY") return;
  ads_[curIndex_].open();
}

std::shared_ptr<records::ListRow> shell::advertisements(std::function<void()> gone) {
  const QVariantList closed = preferences().getDeletedAdsIdArray();
  QJsonArray open;
  for (const QJsonValue ad : QJsonArray::fromVariantList(preferences().getOriginalAdsArray()))
    if (reply::has(ad, "op") && !closed.contains(reply::text(ad, "id"))) open.append(ad);
  if (open.isEmpty()) return nullptr;
  auto row = std::make_shared<AdvertisementRow>(readAdvertisements(open));
  row->strip->on_close = [gone = std::move(gone)](const AdvertisementDataObject& ad, int left) {
    if (!ad.advID.isEmpty()) preferences().setDeletedAdsID(preferences().getDeletedAdsIdArray() << ad.advID);
    if (left == 0) gone();
  };
  return row;
}
