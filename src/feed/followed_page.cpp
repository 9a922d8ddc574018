#include "feed/followed_page.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "invite/open.h"
#include "protocol/posts.h"
#include "screens/page_cache.h"
#include "shell/zr_advertisement_cell.h"

namespace feed {

constexpr auto savedPage = "eventlistv2saveid";
constexpr size_t postsBeforePeople = 3;

FollowedPage::FollowedPage() : PostsPage(savedPage) {}

QString FollowedPage::eventid() const { return posts().empty() ? QString() : posts().front()->_placeId; }

PostsPage::Job FollowedPage::ask(const QString& sinceId) {
  return [sinceId, user = QString(session().userID())] {
    return ZRJsonCenter::vl_v2getEventListWithType("follow", "20", user, sinceId, "");
  };
}

void FollowedPage::firstPageCame() {
  noPosts_ = nullptr;
  if (posts().empty()) {
    page_cache::remove(savedPage);
    noPosts_ = std::make_shared<PlaceDataObject>();
    noPosts_->isNoView = true;
    noPosts_->cell_parent = std::static_pointer_cast<FollowedPage>(shared_from_this());
  }
  showAdvertisements();
  if (on_newest) on_newest();
  invite::loadRecommendedUsers([who = weak_from_this(), this] {
    if (const auto held = who.lock()) showRows();
  });
}

ListRows FollowedPage::rows() const {
  if (noPosts_) return {noPosts_};
  ListRows all = PostsPage::rows();
  if (const auto people = invite::recommendedUsers())
    all.insert(all.begin() + long(std::min(all.size(), postsBeforePeople)), people);
  if (advertisements_) all.insert(all.begin(), advertisements_);
  return all;
}

// Advertisements

void FollowedPage::showAdvertisements() {
  const QVariantList closed = preferences().getDeletedAdsIdArray();
  QJsonArray open;
  for (const QJsonValue ad : QJsonArray::fromVariantList(preferences().getOriginalAdsArray()))
    if (reply::has(ad, "op") && !closed.contains(reply::text(ad, "id"))) open.append(ad);
  advertisements_ = open.isEmpty() ? nullptr : std::make_shared<AdvertisementRow>(readAdvertisements(open));
  if (!advertisements_) return;
  advertisements_->strip->on_close = [this](const AdvertisementDataObject& ad, int left) {
    if (!ad.advID.isEmpty()) preferences().setDeletedAdsID(preferences().getDeletedAdsIdArray() << ad.advID);
    if (left > 0) return;
    advertisements_ = nullptr;
    showRows();
  };
}

}  // namespace feed
