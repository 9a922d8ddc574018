#include "feed/followed_page.h"

#include "core/image_file_manager.h"
#include "core/image_net_manager.h"
#include "core/session_info.h"
#include "invite/open.h"
#include "kit/self.h"
#include "photo/open.h"
#include "protocol/posts.h"
#include "screens/page_cache.h"
#include "shell/open.h"

namespace feed {

constexpr auto savedPage = "eventlistv2saveid";
constexpr size_t postsBeforePeople = 3, postsBeforeRecommendation = 4;

FollowedPage::FollowedPage() : PostsPage(savedPage) {}

QString FollowedPage::eventid() const { return posts().empty() ? QString() : posts().front()->_placeId; }

void FollowedPage::viewDidLoad() {
  PostsPage::viewDidLoad();
  strip_ = std::make_unique<UploadStrip>(*view(), *list_);
  strip_->showQueue();
}

PostsPage::Job FollowedPage::ask(const Cursor& from, const QString&) {
  return [sinceId = from.sinceId, user = QString(session().userID())] {
    return ZRJsonCenter::vl_v2getEventListWithType("follow", "20", user, sinceId, "");
  };
}

void FollowedPage::firstPageCame() {
  noPosts_ = nullptr;
  if (posts().empty()) {
    page_cache::remove(savedPage);
    noPosts_ = std::make_shared<PlaceDataObject>();
    noPosts_->isNoView = true;
    noPosts_->cell_parent = kit::self(this);
  }
  advertisements_ = shell::advertisements(kit::guard(this, [this] {
    advertisements_ = nullptr;
    showRows();
  }));
  if (on_newest) on_newest();
  invite::loadRecommendedUsers(kit::guard(this, [this] { showRows(); }));
}

void FollowedPage::show(const Page& page) {
  if (!page.isFurther) recommendation_ = photo::makeRecommendation(reply::object(page.data, "focus_good"));
  PostsPage::show(page);
}

ListRows FollowedPage::rows() const {
  if (noPosts_) return {noPosts_};
  ListRows all = PostsPage::rows();
  if (recommendation_)
    all.insert(all.begin() + long(std::min(all.size(), postsBeforeRecommendation)), recommendation_);
  if (const auto people = invite::recommendedUsers())
    all.insert(all.begin() + long(std::min(all.size(), postsBeforePeople)), people);
  if (advertisements_) all.insert(all.begin(), advertisements_);
  return all;
}

// Uploads

void FollowedPage::uploadBegins(const kit::Picture& preview, ZRUploadCell::Look look) {
  strip_->show(preview, look);
  list_->scrollToTop(false);
}

/// The photograph is here already: nobody needs to fetch it.
static void keepPicture(const QString& name, const QString& url) {
  const QByteArray bytes = ImageFileManager::sharedImageFileManager().getImageAsDataFromImageDirectory(name);
  if (!bytes.isEmpty()) ImageNetManager::sharedImageNetManager().saveImageData(bytes, url);
}

void FollowedPage::uploadEnds(bool success, const QString& name, const QJsonObject& post) {
  if (!success) return strip_->updateState(ZRUploadCell::Failed);
  constexpr double untilDone = 0.5, doneStays = 1;
  auto made = std::make_shared<PlaceDataObject>(post);
  made->getContentHeight();
  kit::work([name, url = made->pictureUrl()] { keepPicture(name, url); });
  kit::after(untilDone, kit::guard(this, [this] { strip_->updateState(ZRUploadCell::Done); }));
  kit::after(untilDone + doneStays, kit::guard(this, [this, made] {
               noPosts_ = nullptr;
               addNewest(made);
               strip_->remove();
               strip_->showQueue();
             }));
}

}  // namespace feed
