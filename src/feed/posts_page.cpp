#include "feed/posts_page.h"

#include "core/image_net_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "feed/post_photo.h"
#include "feed/zr_event_top_view_v2.h"
#include "kit/text_table.h"
#include "screens/busy.h"
#include "screens/page_cache.h"

namespace feed {

// Loading

void PostsPage::viewDidLoad() {
  SetVersion7BgColor();
  constexpr double below = 2;  // the list rests that much lower, and its headers must touch the bar
  list_ = view()->add<ExtendableTableViewV2>(view()->bounds().adjusted(0, -below, 0, 0));
  list_->extendDelegate = std::static_pointer_cast<PostsPage>(shared_from_this());
  list_->on_show = [this](kit::IndexPath path, kit::TableCell&) { lookAhead(path.section + 1); };
  openSaved();
}

void PostsPage::openSaved() {
  screens::work(
      *this,
      [name = savedAs_] {
        const auto saved = name.isNull() ? std::nullopt : page_cache::read(name);
        return saved ? read(saved->value("data")) : Page();
      },
      [this](const Page& page) {
        if (posts_.empty() && !page.posts.empty()) show(page, false);
        list_->refreshTable(false);
      });
}

void PostsPage::refreshPage() {
  if (isViewLoaded()) list_->refreshTable(true);
}

void PostsPage::startAnew() {
  posts_.clear();
  showRows();
  refreshPage();
}

bool PostsPage::reloadTableWithData(const QString&) {
  QJsonObject request{{"refresh", "yes"}, {"turn", ++turn_}};
  if (!savedAs_.isNull()) request["saveid"] = savedAs_;
  getContent(request);
  return true;
}

bool PostsPage::loadMoreTableFrom(const QString&, const QString&, const QString&) {
  getContent({{"append", "yes"}, {"turn", turn_}});
  return true;
}

PostsPage::Job PostsPage::getDataFromWeb(const QJsonObject& request) {
  return ask(request.contains("append") ? sinceId_ : QString(""));
}

bool PostsPage::dataLoadFinished(const Reply& reply, const QJsonObject& request) {
  if (request["turn"].toInt() != turn_) return false;
  const bool isFurther = request.contains("append");
  if (!reply.ok()) {
    failed(reply, isFurther);
    return false;
  }
  screens::work(
      *this, [data = reply.data()] { return read(data); },
      [this, isFurther, turn = turn_](const Page& page) {
        if (turn == turn_) show(page, isFurther);
      });
  return false;
}

PostsPage::Page PostsPage::read(const QJsonValue& data) {
  Page page;
  const char* list = reply::has(data, "list") ? "list" : "data";
  for (const QJsonValue post : reply::list(data, list)) {
    auto made = std::make_shared<PlaceDataObject>(post.toObject());
    made->getContentHeight();
    if (!made->_placeId.isEmpty()) page.posts.push_back(made);
  }
  page.sinceId = reply::text(data, "since_id");
  page.hasMore = reply::text(data, "havenextpage") != "false" && !page.posts.empty();
  return page;
}

void PostsPage::failed(const Reply& reply, bool isFurther) {
  isFurther ? list_->resetGetMoreStatus() : list_->loadNormalStatus();
  const QString why = reply.message();
  if (!posts_.empty())
    ZRUtilities::showToast(why.isEmpty() ? kit::localized("TKN_APPLICATION_NETWORKDISCONNECTED") : why);
}

void PostsPage::show(Page page, bool isFurther) {
  const auto me = std::static_pointer_cast<PostsPage>(shared_from_this());
  if (!isFurther) posts_.clear();
  for (const auto& post : page.posts) {
    if (isFurther && rowOf(post->_placeId) >= 0) continue;  // it has moved down since
    post->cell_parent = me;
    post->controlDelete = me;
    posts_.push_back(post);
    ImageNetManager::sharedImageNetManager().checkImageAndDown(post->pictureUrl());
  }
  sinceId_ = page.sinceId;
  list_->setEndOfTable(!page.hasMore);
  if (!isFurther) firstPageCame();
  showRows();
}

// Rows

ListRows PostsPage::rows() const { return {posts_.begin(), posts_.end()}; }
void PostsPage::showRows() { list_->refreshExtendTableWithData(rows()); }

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

void PostsPage::doDelPlace(const QString& placeId) {
  if (std::erase_if(posts_, [&](const auto& post) { return post->_placeId == placeId; }) > 0) showRows();
}

void PostsPage::updateComments(const QString& placeId, const QJsonArray& comments, int commentNum, int, int) {
  const int row = rowOf(placeId);
  if (row < 0) return;
  const auto post = postAt(row);
  if (commentNum > 0) post->_comment_count = QString::number(commentNum);
  upcommentList(comments, placeId);
}

/// Some lists come in the words of older pages, which posts can't show.
void PostsPage::upcommentList(const QJsonArray& comments, const QString& placeId) {
  const int row = rowOf(placeId);
  if (row < 0 || (!comments.isEmpty() && !reply::has(comments.first(), "content"))) return;
  const auto post = postAt(row);
  post->_commentData.commentList = comments;
  post->updateCommentLab();
  reload(row);
}

void PostsPage::updateSinaNum(const QString& count, const QString& placeId, const QString& thirdType) {
  const int row = rowOf(placeId);
  if (row < 0) return;
  (thirdType == "qq" ? postAt(row)->_qq_comments_count : postAt(row)->_sina_comments_count) = count;
  reload(row);
}

void PostsPage::uploadEventViewData(const QString& placeId, bool isGood, int goodNum) {
  if (on_liked) on_liked(placeId, isGood, goodNum);
}

void PostsPage::showLiked(const QString& placeId, bool isGood, int goodNum) {
  const int row = isViewLoaded() ? rowOf(placeId) : -1;
  if (row < 0) return;
  const auto post = postAt(row);
  post->_is_good = isGood ? "true" : "false";
  post->_good_count = QString::number(goodNum);
  reload(row);
}

void PostsPage::go2HotPic() {
  if (on_hot_pictures) on_hot_pictures();
}

}  // namespace feed
