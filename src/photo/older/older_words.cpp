#include "photo/older/older_words.h"

#include "core/reply.h"
#include "photo/older/event_data_object.h"

namespace photo {
namespace {

using Event = EventDataObject;

struct Word {
  const char *now, *inReply;
  QString Event::*inRecord;
};

constexpr Word postWords[] = {{"id", "id", &Event::tar_id},
                              {"title", "name", &Event::tar_img_name},
                              {"create_time", "creation_datetime", &Event::tar_createTime},
                              {"location_desc", "locdesc", &Event::tar_addr},
                              {"latitude", "latitude", &Event::lat},
                              {"longitude", "longitude", &Event::lon},
                              {"comment_count", "comment_count", &Event::target_place_comment_count},
                              {"forward_count", "forward_count", &Event::target_place_forward_count},
                              {"good_count", "good_count", &Event::target_place_good_count},
                              {"play_count", "play_count", &Event::playCount},
                              {"is_play", "is_play", &Event::isFirstPlay},
                              {"is_good", "comment_good", &Event::comment_good},
                              {"platform_new", "target_platform_new", &Event::plat_from},
                              {"effect_type", "target_effect_type", &Event::effect_num},
                              {"effect_type_name", "target_effect_type_name", &Event::effect_name},
                              {"audio", "audio", &Event::audioUrl},
                              {"audio_length", "audio_length", &Event::audioLength},
                              {"sina_comments_count", "sina_comments_count", &Event::sina_comments_count}};

constexpr Word userWords[] = {{"id", "user_id", &Event::tar_user_id},
                              {"display_name", "display_name", &Event::tar_user_name},
                              {"thumbnail_url", "creator_thumbnail_url", &Event::avatarURL},
                              {"is_vip", "is_quarvo_vip", &Event::isVip},
                              {"is_organization", "is_organization", &Event::is_Organization},
                              {"is_super_star", "is_super_star", &Event::super_star}};

constexpr Word pictureWords[] = {{"short_link", "short_link", &Event::shortLink},
                                 {"thumbnail_url", "thumbnail_url", &Event::tar_img_small},
                                 {"webp_thumbnail_url", "webp_thumbnail_url", &Event::tar_img_small_webp},
                                 {"url", "picurl", &Event::row_pic_url}};

template <size_t count>
void translate(QJsonObject& into, const Word (&words)[count], const QJsonValue& reply) {
  for (const Word& word : words)
    if (const QString said = reply::text(reply, word.inReply); !said.isNull()) into[word.now] = said;
}

template <size_t count>
void translate(QJsonObject& into, const Word (&words)[count], const EventDataObject& record) {
  for (const Word& word : words)
    if (const QString& said = record.*word.inRecord; !said.isNull()) into[word.now] = said;
}

QJsonObject comments(const QJsonArray& older) {
  QJsonArray list;
  for (const QJsonValue each : older) {
    const QString id = reply::text(each, "id");
    const QString user = reply::text(each, "user_id", id);  // then the comment has another key for its own
    QJsonObject comment = each.toObject();
    comment["id"] = reply::text(each, "comment_id", id);
    comment["content"] = reply::text(each, "comment");
    comment["create_time"] = reply::text(each, "creation_datetime");
    comment["User"] = QJsonObject{{"id", user},
                                  {"display_name", reply::text(each, "display_name")},
                                  {"thumbnail_url", reply::text(each, "thumbnail_url")},
                                  {"is_vip", reply::text(each, "is_quarvo_vip")},
                                  {"is_organization", reply::text(each, "is_organization")},
                                  {"is_super_star", reply::text(each, "is_super_star")}};
    list.append(reply::has(each, "content") ? each.toObject() : comment);
  }
  return {{"list", list}};
}

}  // namespace

QJsonObject inNewWords(const EventDataObject& record) {
  QJsonObject post, user;
  translate(post, postWords, record);
  translate(post, pictureWords, record);
  translate(user, userWords, record);
  QStringList tags = record.tags;  // the effect's name stands among them
  if (!record.effect_name.isEmpty()) tags.removeLast();
  post["tag_new"] = QJsonArray::fromStringList(tags);
  post["User"] = user;
  post["Comments"] = comments(record.comment5);
  return post;
}

QJsonObject inNewWords(const QJsonValue& detail) {
  const QJsonObject place = reply::object(detail, "placedata");
  if (place.isEmpty()) return {};
  QJsonObject post, user;
  translate(post, postWords, place);
  translate(post, pictureWords, reply::list(place, "picarray").first());
  translate(user, userWords, place);
  post["tag_new"] = reply::list(place, "target_tag_new");
  post["is_favorite"] = reply::text(detail, "is_fav");
  post["User"] = user;
  post["Comments"] = comments(reply::list(reply::object(detail, "comments"), "commentarray"));
  return post;
}

}  // namespace photo
