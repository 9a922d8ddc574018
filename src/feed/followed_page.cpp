#include "feed/followed_page.h"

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

/// A page that is on its way may have been made before the new post.
void FollowedPage::hear(const PostNews& news) {
  PostsPage::hear(news);
  if (news.made.isEmpty()) return;
  auto made = std::make_shared<PlaceDataObject>(news.made);
  made->getContentHeight();
  noPosts_ = nullptr;
  addNewest(made);
  if (list_->_loadState() == PagedList::Refreshing) startAnew(*list_);
}

}  // namespace feed
