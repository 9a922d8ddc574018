#include "records/place_data_object.h"

#include "core/app_state.h"
#include "core/session_info.h"
#include "kit/self.h"
#include "kit/view.h"
#include "records/fields.h"
#include "records/news.h"
#include "records/post_views.h"

namespace {

using Place = PlaceDataObject;
constexpr records::Field<Place> fields[] = {
    {"id", &Place::_placeId},
    {"sina_comments_count", &Place::_sina_comments_count},
    {"qq_comments_count", &Place::_qq_comments_count},
    {"comment_count", &Place::_comment_count},
    {"forward_count", &Place::_forward_count},
    {"good_count", &Place::_good_count},
    {"play_count", &Place::_play_count},
    {"create_time", &Place::_create_time},
    {"latitude", &Place::_latitude},
    {"longitude", &Place::_longitude},
    {"location_desc", &Place::_location_desc},
    {"title", &Place::_title},
    {"is_favorite", &Place::_is_favorite},
    {"is_good", &Place::_is_good},
    {"platform", &Place::_platform},
    {"platform_new", &Place::_platform_new},
    {"thumbnail_url", &Place::_thumbnail_url},
    {"s_thumbnail_url", &Place::_s_thumbnail_url},
    {"url", &Place::_url},
    {"webp_thumbnail_url", &Place::_webp_thumbnail_url},
    {"webp_s_thumbnail_url", &Place::_webp_s_thumbnail_url},
    {"webp_url", &Place::_webp_url},
    {"tag", &Place::_tag},
    {"effect_type", &Place::_effect_type},
    {"effect_type_name", &Place::_effect_type_name},
    {"audio", &Place::_audio},
    {"audio_length", &Place::_audio_length},
    {"is_play", &Place::_is_play},
    {"short_link", &Place::_short_link},
    {"video_length", &Place::_video_length},
    {"video", &Place::_video},
};

const QColor labelColor(112, 126, 127);
constexpr int shownComments = 3;

}  // namespace

PlaceDataObject::PlaceDataObject(const QJsonObject& post, bool isEmojiCache) { loadData(post, isEmojiCache); }

/// Whoever tells of something may have changed this very record before.
bool PlaceDataObject::take(const PostNews& news) {
  takeNews(source, news);
  bool isNew = false;
  for (const auto& [key, field] : {records::Field<Place>{"is_good", &Place::_is_good},
                                   {"good_count", &Place::_good_count},
                                   {"is_favorite", &Place::_is_favorite},
                                   {"comment_count", &Place::_comment_count},
                                   {"forward_count", &Place::_forward_count}})
    if (const QString said = reply::text(source, key); std::exchange(this->*field, said) != said) isNew = true;
  const QJsonArray latest = records::objectsOf(reply::list(reply::object(source, "Comments"), "list"));
  if (std::exchange(_commentData.commentList, latest) != latest) {
    updateCommentLab();
    isNew = true;
  }
  if (isNew) setOldHeight(0);
  return isNew;
}

void PlaceDataObject::loadData(const QJsonObject& post, bool isEmojiCache) {
  if (source.isEmpty())
    source = post;
  else
    for (auto each = post.begin(); each != post.end(); ++each) source[each.key()] = each.value();
  if (post.contains("User")) _userData = UserDataObject(reply::object(post, "User"));
  if (post.contains("Comments")) _commentData = CommentArrayDataObject(reply::object(post, "Comments"));
  if (post.contains("tag_new")) _tag_new = records::textsOf(reply::list(post, "tag_new"));
  records::readTexts(*this, post, fields);
  if (isEmojiCache) return;
  updateDecLab();
  updateCommentLab();
  setOldHeight(0);
}

QString PlaceDataObject::pictureUrlOf(const QJsonValue& post) {
  const QString webp = reply::text(post, "webp_thumbnail_url");
  return webp.isEmpty() ? reply::text(post, "thumbnail_url") : webp;
}

void PlaceDataObject::updateDecLab() {
  if (!_title.isEmpty())
    desLab =
        richtext::RichText(records::shownPart(_title), 282, {.color = labelColor, .lines = 8, .fontSize = 14});
}

void PlaceDataObject::updateCommentLab() {
  commentLabs.clear();
  for (const QJsonValue& comment : _commentData.commentList) {
    if (commentLabs.size() == shownComments) return;
    const QString text = records::shownPart(reply::text(comment, "content")).remove('\n');
    commentLabs.emplace_back(text, 241, richtext::Style{.color = labelColor, .lines = 8, .fontSize = 12});
  }
}

double PlaceDataObject::getCellHeight() {
  if (isNoView) return ZRAppState::getScreenHeight() - 20 - 45;

  double height = 55 + (session().viewmode() == 0 ? 216 : 316);
  if (!_title.isEmpty()) height += desLab.height() + 5;

  QStringList tags = _tag_new;
  if (!_effect_type_name.isEmpty()) tags.append(_effect_type_name);
  if (!tags.isEmpty()) height += (_title.isEmpty() ? 0 : 5) + getAlltagsHeight(tags) + 8;

  if (records::isAboveZero(_audio_length)) height += 30;
  height += commentsHeight();
  if (_sina_comments_count.toInt() > 0) height += 30;
  if (_qq_comments_count.toInt() > 0) height += 30;
  height += 43;
  setOldHeight(int(height));
  return height;
}

double PlaceDataObject::commentsHeight() const {
  const int count = std::min(int(_commentData.commentList.size()), shownComments);
  double height = count > 0 ? 9 : 0;
  for (int i = 0; i < count; ++i) height += commentHeight(i);
  return height;
}

double PlaceDataObject::commentHeight(int comment) const {
  const bool spoken = records::isAboveZero(reply::text(_commentData.commentList[comment], "audio_length"));
  double height = 29 + (spoken ? 24 : 0);
  if (comment < int(commentLabs.size()) && !commentLabs[comment].text().isEmpty())
    height += commentLabs[comment].height() - (spoken ? 4 : 0);
  return std::max(height, 44.0);
}

double PlaceDataObject::getAlltagsHeight(const QStringList& tags) {
  return tags.isEmpty() ? 0 : 18 * (placeTags(tags).back().row + 1);
}

std::vector<records::Post::TagPlace> PlaceDataObject::placeTags(const QStringList& tags) {
  return Post::placeTags(tags, {.fontSize = 12, .widest = 270, .left = 34, .right = 309, .gap = 4});
}

std::shared_ptr<kit::View> PlaceDataObject::createEventCell() {
  parent.reset();
  return records::postViews.post(kit::self(this));
}

std::shared_ptr<kit::View> PlaceDataObject::makeTopView() { return records::postViews.header(kit::self(this)); }
