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
  people_ = personNews().add([this](const PersonNews& news) {
    if (news.isFollowed) hearOfFollow(news.id, *news.isFollowed);
  });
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
  if (!page.isFurther) left_.clear();
  if (!page.isFurther) recommendation_ = photo::makeRecommendation(reply::object(page.data, "focus_good"));
  PostsPage::show(page);
}

ListRows FollowedPage::rows() const {
  if (noPosts_) return {noPosts_};
  ListRows all;
  for (const auto& post : posts())
    if (!left_.contains(post->_userData.userId)) all.push_back(post);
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

/// The posts of whoever was left go at once, and are back should the user think better of it.
void FollowedPage::hearOfFollow(const QString& user, bool isFollowed) {
  if (isFollowed != left_.contains(user)) return;
  isFollowed ? void(left_.remove(user)) : void(left_.insert(user));
  removeFromSaved([left = left_](const QJsonValue& post) {
    return left.contains(reply::text(reply::object(post, "User"), "id"));
  });
  showRowsInPlace();
  const auto isLeft = [this](const auto& post) { return left_.contains(post->_userData.userId); };
  if (std::ranges::all_of(posts(), isLeft) || list_->_loadState() == PagedList::Refreshing) startAnew(*list_);
}

/// What the user reads stays where it is while posts above it come or go.
void FollowedPage::showRowsInPlace() {
  const ListRows before = list_->cellDataArray(), after = rows();
  const auto inSight = list_->visibleRows();
  const auto read = std::ranges::find_if(
      inSight, [&](kit::IndexPath path) { return std::ranges::count(after, before[size_t(path.section)]) > 0; });
  const double top = list_->offset().y(), place = read == inSight.end() ? 0 : list_->rowRect(*read).y();
  showRows();
  if (read == inSight.end() || list_->heading().y() <= list_->range().top()) return;
  const auto now = std::ranges::find(after, before[size_t(read->section)]);
  const double moved = list_->rowRect({int(now - after.begin()), 0}).y() - place;
  list_->setOffset({0, std::clamp(top + moved, list_->range().top(), list_->range().bottom())});
}

}  // namespace feed
