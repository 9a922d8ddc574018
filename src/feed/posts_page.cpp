#include "feed/posts_page.h"

#include "core/account.h"
#include "core/image_net_manager.h"
#include "core/session_info.h"
#include "feed/post_photo.h"
#include "feed/zr_event_top_view_v2.h"
#include "kit/self.h"
#include "screens/page_cache.h"

namespace feed {

// Loading

void PostsPage::viewDidLoad() {
  SetVersion7BgColor();
  constexpr double below = 2;  // the list rests that much lower, and its headers must touch the bar
  list_ = view()->add<ExtendableTableViewV2>(view()->bounds().adjusted(0, -below, 0, 0));
  list_->on_show = [this](kit::IndexPath path, kit::TableCell&) { lookAhead(path.section + 1); };
  listening_ = postNews().add([this](const PostNews& news) { hear(news); });
  own(*list_, savedAs_);
  start(*list_);
}

PostsPage::Reader PostsPage::reader(const QString&) {
  return [](const QJsonValue& data) {
    ListRows rows;
    for (const QJsonValue post : reply::list(data, reply::has(data, "list") ? "list" : "data")) {
      auto made = std::make_shared<PlaceDataObject>(post.toObject());
      made->getContentHeight();
      if (!made->_placeId.isEmpty()) rows.push_back(made);
    }
    return rows;
  };
}

void PostsPage::show(const Page& page) {
  const auto me = kit::self(this);
  if (!page.isFurther) posts_.clear();
  for (const auto& row : page.rows) {
    const auto post = std::static_pointer_cast<PlaceDataObject>(row);
    if (page.isFurther && rowOf(post->_placeId) >= 0) continue;  // it has moved down since
    post->cell_parent = me;
    post->takeOverVoice();
    posts_.push_back(post);
    ImageNetManager::sharedImageNetManager().checkImageAndDown(post->pictureUrl());
  }
  if (!page.isFurther) firstPageCame();
  showRows();
}

// Rows

ListRows PostsPage::rows() const { return {posts_.begin(), posts_.end()}; }
void PostsPage::showRows() { list_->refreshExtendTableWithData(rows()); }

void PostsPage::addNewest(const std::shared_ptr<PlaceDataObject>& post) {
  if (post->_placeId.isEmpty() || rowOf(post->_placeId) >= 0) return;  // a refresh was faster
  post->cell_parent = kit::self(this);
  posts_.insert(posts_.begin(), post);
  showRows();
}

std::shared_ptr<PlaceDataObject> PostsPage::postAt(int row) const {
  const ListRows& all = list_->cellDataArray();
  auto post =
      row >= 0 && row < int(all.size()) ? std::dynamic_pointer_cast<PlaceDataObject>(all[size_t(row)]) : nullptr;
  return post && !post->isNoView ? post : nullptr;
}

int PostsPage::rowOf(const QString& placeId) const {
  for (int row = 0; row < int(list_->cellDataArray().size()); ++row)
    if (const auto post = postAt(row); post && post->_placeId == placeId) return row;
  return -1;
}

void PostsPage::reload(int row) {
  if (const auto post = postAt(row)) post->getCellHeight();
  list_->reloadRow({row, 0});
}

std::optional<double> PostsPage::heightForHeaderInSection(int section, PagedList&) {
  return postAt(section) ? ZREventTopViewV2::high : 0;
}

std::shared_ptr<kit::View> PostsPage::viewForHeaderInSection(int section, PagedList&) {
  const auto post = postAt(section);
  if (!post) return nullptr;
  auto header = kit::make<ZREventTopViewV2>(QRectF(0, 0, kit::screenWidth, ZREventTopViewV2::high), post);
  header->loadView();
  return header;
}

/// The photograph that comes into sight next is ready by then.
void PostsPage::lookAhead(int row) {
  const auto next = postAt(row);
  if (next)
    ahead_ = ImageNetManager::want({.url = next->pictureUrl(), .shown = PostPhoto::sizeNow()}, [](auto&) {});
}

/// The user may have chosen another size for photographs since it was last seen.
void PostsPage::viewWillAppear(bool animated) {
  TabPage::viewWillAppear(animated);
  const int mode = session().viewmode();
  if (std::exchange(viewmode_, mode) == mode || posts_.empty()) return;
  for (const auto& post : posts_) post->setOldHeight(0);
  list_->reload();
}

// What happens to posts

/// An older page shows next time until there is a connection, and what has gone shall not be on it.
void PostsPage::removeFromSaved(std::function<bool(const QJsonValue& post)> hasGone) {
  if (savedAs_.isNull()) return;
  const auto remove = [hasGone = std::move(hasGone)](QJsonObject& reply) {
    QJsonObject data = reply["data"].toObject();
    const char* key = data.contains("list") ? "list" : "data";
    QJsonArray left;
    for (const QJsonValue post : reply::list(data, key))
      if (!hasGone(post)) left.append(post);
    data[key] = left;
    reply["data"] = data;
  };
  kit::work([name = savedAs_, remove, asked = account::generation()] { page_cache::change(name, remove, asked); });
}

void PostsPage::hear(const PostNews& news) {
  const int row = rowOf(news.id);
  if (row < 0) return;
  if (news.isDeleted) {
    std::erase_if(posts_, [&](const auto& post) { return post->_placeId == news.id; });
    removeFromSaved([id = news.id](const QJsonValue& post) { return reply::text(post, "id") == id; });
    return showRows();
  }
  if (postAt(row)->take(news)) reload(row);
}

void PostsPage::updateSinaNum(const QString& count, const QString& placeId, const QString& thirdType) {
  const int row = rowOf(placeId);
  if (row < 0) return;
  (thirdType == "qq" ? postAt(row)->_qq_comments_count : postAt(row)->_sina_comments_count) = count;
  reload(row);
}

QJsonArray PostsPage::allPosts() const {
  QJsonArray all;
  for (const auto& post : posts_) all.append(post->source);
  return all;
}

void PostsPage::go2HotPic() {
  if (on_hot_pictures) on_hot_pictures();
}

}  // namespace feed
