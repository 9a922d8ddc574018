#include "records/news.h"

#include "core/reply.h"
#include "records/place_data_object.h"

kit::Listeners<const PostNews&>& postNews() {
  static auto& listeners = *new kit::Listeners<const PostNews&>;
  return listeners;
}

kit::Listeners<const PersonNews&>& personNews() {
  static auto& listeners = *new kit::Listeners<const PersonNews&>;
  return listeners;
}

kit::Listeners<const OwnNews&>& ownNews() {
  static auto& listeners = *new kit::Listeners<const OwnNews&>;
  return listeners;
}

static QString flag(bool on) { return on ? "true" : "false"; }

bool takeNews(QJsonObject& post, const PostNews& news) {
  QJsonObject now = post;
  if (news.isLiked) now["is_good"] = flag(*news.isLiked);
  if (news.isFavorite) now["is_favorite"] = flag(*news.isFavorite);
  const std::pair<const char*, std::optional<int>> counts[] = {
      {"good_count", news.likes}, {"comment_count", news.comments}, {"forward_count", news.forwards}};
  for (const auto& [key, count] : counts)
    if (count) now[key] = QString::number(*count);
  // Some lists come in the words of older pages, which posts can't show.
  if (news.latest && (news.latest->isEmpty() || reply::has(news.latest->first(), "content"))) {
    QJsonObject comments = reply::object(now, "Comments");
    comments["list"] = *news.latest;
    now["Comments"] = comments;
  }
  return std::exchange(post, now) != post;
}

bool takeNews(QJsonArray& posts, const PostNews& news) {
  for (QJsonValueRef each : posts) {
    QJsonObject post = each.toObject();
    if (reply::text(post, "id") != news.id) continue;
    const bool isNew = takeNews(post, news);
    if (isNew) each = post;
    return isNew;
  }
  return false;
}

void tellNews(const PlaceDataObject& post, const PostNews& news) {
  const auto screen = post.cell_parent.lock();
  const auto listener = post.controlDelete.lock();
  postNews().tell(news);
  if (screen && news.isDeleted) screen->doDelPlace(news.id);
  if (listener && news.isLiked) listener->uploadEventViewData(news.id, *news.isLiked, news.likes.value_or(0));
  if (listener && news.latest) listener->upcommentList(*news.latest, news.id);
}
