#include <QDateTime>
#include <QLocale>

#include "standin/deeds.h"
#include "standin/phrasebook.h"
#include "standin/records.h"
#include "standin/shop.h"

namespace standin {

static bool exists(const Asked& asked, const QString& post) {
  return asked.db().number("select count(*) from posts where id = ?", {post}) > 0;
}
static Answer gone(const Asked& asked) { return refused(asked.say("This post is gone.", "这张照片已被删除")); }

/// What somebody the user follows has liked of late.
static QJsonObject recommendation(const Asked& asked) {
  const QString who = asked.db().text(
      "select l.person from likes l join follows f on f.whom = l.person where f.who = ? order by l.at desc limit "
      "1",
      {asked.me});
  if (who.isEmpty()) return {};
  const QJsonArray liked =
      posts(asked, "join likes l on l.post = o.id where l.person = ? order by l.at desc limit 5", {who});
  return {{"User", person(asked, who)}, {"target", QJsonObject{{"list", liked}}}};
}

static Answer feed(const Asked& asked) {
  QJsonObject page = postPage(
      asked, "where (o.person = ? or o.person in (select whom from follows where who = ?))", {asked.me, asked.me});
  if (asked.text("since_id").isEmpty()) page["focus_good"] = recommendation(asked);
  return done(page);
}

static Answer hot(const Asked& asked) {
  const QJsonArray list = posts(asked, "order by good_count desc, o.id desc limit ? offset ?",
                                {std::clamp(int(asked.number("num")), 1, 60), int(asked.number("offset"))});
  return done(QJsonObject{{"data", list}});
}

static Answer detail(const Asked& asked) {
  const QJsonObject found = post(asked, asked.text("id"));
  return found.isEmpty() ? gone(asked) : done(QJsonObject{{"placedetail", found}});
}

static QJsonArray olderComments(const QJsonValue& comments) {
  QJsonArray list;
  for (const QJsonValue& each : comments["list"].toArray())
    list << QJsonObject{{"comment_id", each["id"]},
                        {"user_id", each["User"]["id"]},
                        {"display_name", each["User"]["display_name"]},
                        {"thumbnail_url", each["User"]["thumbnail_url"]},
                        {"comment", each["content"]},
                        {"audio", each["audio"]},
                        {"audio_length", each["audio_length"]}};
  return list;
}

/// What is near a post, by ids and thumbnails.
static QJsonArray thumbnails(const QJsonArray& entries, const char* id) {
  QJsonArray list;
  for (const QJsonValue& each : entries)
    list << QJsonObject{{id, each["id"]}, {"thumbnail_url", each["thumbnail_url"]}};
  return list;
}

/// The same post in the words of the older page.
static Answer olderDetail(const Asked& asked) {
  const QJsonObject found = post(asked, asked.text("id")), author = found["User"].toObject();
  if (found.isEmpty()) return gone(asked);
  QJsonObject place{{"id", found["id"]},
                    {"user_id", author["id"]},
                    {"display_name", author["display_name"]},
                    {"creator_thumbnail_url", author["thumbnail_url"]},
                    {"name", found["title"]},
                    {"description", found["title"]},
                    {"new_name", found["title"]},
                    {"creation_datetime", found["create_time"]},
                    {"locdesc", found["location_desc"]},
                    {"platform", found["platform_new"]},
                    {"target_platform_new", found["platform_new"]},
                    {"target_tag_new", found["tag_new"]},
                    {"target_effect_type", found["effect_type"]},
                    {"target_effect_type_name", found["effect_type_name"]},
                    {"comment_good", found["is_good"]},
                    {"is_recommended", "false"},
                    {"picarray", QJsonArray{QJsonObject{{"short_link", found["short_link"]},
                                                        {"webp_thumbnail_url", found["webp_thumbnail_url"]},
                                                        {"thumbnail_url", found["thumbnail_url"]},
                                                        {"picurl", found["url"]}}}}};
  for (const char* same : {"comment_count", "forward_count", "good_count", "play_count", "audio", "audio_length",
                           "is_play", "sina_comments_count", "latitude", "longitude"})
    place[same] = found[same];
  for (const char* same : {"is_quarvo_vip", "is_organization", "is_super_star"}) place[same] = author[same];
  const Place here{found["latitude"].toString().toDouble(), found["longitude"].toString().toDouble()};
  return done(QJsonObject{
      {"placedata", place},
      {"tag", ""},
      {"comments", QJsonObject{{"commentarray", olderComments(found["Comments"])}}},
      {"people_list",
       thumbnails(people(asked, "where p.id != ?1 " + byDistance("p", here) + " limit 6"), "user_id")},
      {"place_list",
       thumbnails(posts(asked, "where o.id != ? " + byDistance("o", here) + " limit 4", {found["id"].toString()}),
                  "id")},
      {"is_fav", found["is_favorite"]}});
}

static Answer play(const Asked& asked) {
  const QString id = asked.text("place_id");
  if (!exists(asked, id)) return gone(asked);
  const bool first = asked.db().change("insert or ignore into played values (?, ?)", {id, asked.me}) > 0;
  asked.db().change("update posts set plays = plays + 1 where id = ?", {id});
  return done(QJsonObject{{"is_success", "true"}, {"first", first}});
}

/// The same command likes and unlikes.
static Answer good(const Asked& asked) {
  const QString id = asked.text("placeid");
  if (!exists(asked, id)) return gone(asked);
  const bool liked = like(asked.world, asked.me, id);
  if (!liked) unlike(asked.world, asked.me, id);
  return done(QJsonObject{{"is_good", liked},
                          {"good_count", asked.db().text("select count(*) from likes where post = ?", {id})}});
}

static Answer likers(const Asked& asked) {
  const QString id = asked.text("place_id");
  return done(page(
      asked, asked.db().number("select count(*) from likes where post = ?", {id}), [&](int limit, int offset) {
        QJsonArray list;
        for (const QJsonValue& person :
             people(asked, "join likes l on l.person = p.id where l.post = ? order by l.at desc limit ? offset ?",
                    {id, limit, offset}))
          list << QJsonObject{{"id", person["id"]}, {"User", person}};
        return list;
      }));
}

static Answer addFavorite(const Asked& asked) {
  if (!exists(asked, asked.text("place_id"))) return gone(asked);
  asked.db().change("insert or ignore into favorites values (?, ?, ?)",
                    {asked.text("place_id"), asked.me, asked.world.now()});
  return done();
}

static Answer removeFavorite(const Asked& asked) {
  asked.db().change("delete from favorites where post = ? and person = ?", {asked.text("place_id"), asked.me});
  return done();
}

static Answer deletePosts(const Asked& asked) {
  const Values which{asked.text("placeids"), asked.me};
  return asked.db().change("delete from posts where id = ? and person = ?", which) ? done() : gone(asked);
}

static Answer report(const Asked& asked) {
  keepReport(asked, "post",
             asked.text("id") + ' ' + asked.text("report_type") + ' ' + asked.text("report_reason"));
  return done();
}

static Answer uploadPicture(const Asked& asked) {
  const File* sent = asked.file("image/");
  const QString name = sent ? asked.world.pictures.keep(sent->bytes) : QString();
  if (name.isEmpty()) return refused(asked.say("That picture can't be read.", "图片无法读取"));
  QJsonObject files{{"file", name}};
  if (const File* voice = asked.file("audio/")) files["audio"] = asked.world.media.keep(voice->bytes, false);
  return done(files);
}

static Answer uploadVideo(const Asked& asked) {
  const File* sent = asked.file("video/");
  const QString video = sent ? asked.world.media.keep(sent->bytes, true) : QString();
  const QString file = asked.world.pictures.keep(asked.world.media.firstPicture(video));
  if (file.isEmpty()) return refused(asked.say("That clip can't be read.", "视频无法读取"));
  return done(QJsonObject{{"file", file}, {"video", video}});
}

static Answer addDetails(const Asked& asked) {
  const QString file = asked.text("file");
  if (!file.startsWith("own-")) return refused(asked.say("The picture is missing.", "缺少图片"));
  Post made{asked.me, asked.text("title").trimmed(), file};
  made.video = asked.text("video");
  made.videoLength = made.video.isEmpty() ? 0 : int(asked.number("video_length"));
  made.audio = asked.text("audio");
  made.audioLength = made.audio.isEmpty() ? 0 : int(asked.number("audio_length"));
  made.lat = asked.decimal("lat");
  made.lon = asked.decimal("long");
  made.place = asked.text("loc_desc").trimmed();
  made.effect = asked.text("effect");
  made.tags = asked.text("tags").split(';', Qt::SkipEmptyParts);
  return done(standin::post(asked, QString::number(standin::post(asked.world, made))));
}

static Answer addForward(const Asked& asked) {
  const QString id = asked.text("placeid"), said = asked.text("comment");
  if (!exists(asked, id)) return gone(asked);
  forward(asked.world, asked.me, id, said);
  if (asked.text("is_comment") == "true" && !said.isEmpty()) comment(asked.world, {asked.me, id, said});
  const QJsonObject found = standin::post(asked, id);
  return done(QJsonObject{{"comment_count", found["comment_count"]},
                          {"forward_count", found["forward_count"]},
                          {"good_count", found["good_count"]},
                          {"Comments", found["Comments"]}});
}

/// Whose page it is, by id or by name; empty: nobody's.
static QString whosePage(const Asked& asked) {
  const QString named = asked.has("display_name") ? asked.db().text("select id from people where name = ?",
                                                                    {asWritten(asked.text("display_name"))})
                                                  : asked.text("id");
  return asked.db().text("select id from people where id = ?", {named});
}

static QJsonObject photosOf(const Asked& asked, const QString& person) {
  return postPage(asked, "where o.person = ?", {person});
}

static Answer photos(const Asked& asked) {
  return done(QJsonObject{{"photos", photosOf(asked, asked.text("user_id"))}});
}

/// A page of days on which there are photographs, the newest first; the cursor is the last day shown.
static QJsonObject daysOf(const Asked& asked, const QString& person) {
  constexpr int daysOnPage = 8;
  const Rows days = asked.db().rows(
      "select date(at, 'unixepoch', 'localtime') as day from posts where person = ?1 group by day"
      " having ?2 = '' or day < ?2 order by day desc limit ?3",
      {person, asked.text("since_id"), daysOnPage + 1});
  QJsonArray entries;
  for (const Row& row : days.mid(0, daysOnPage)) {
    const QDate day = QDate::fromString(row["day"], Qt::ISODate);
    const QLocale words(asked.headers["lang"].toString().startsWith("en") ? "en_GB" : "zh_CN");
    const QJsonArray list =
        posts(asked, "where o.person = ? and date(o.at, 'unixepoch', 'localtime') = ? order by o.id desc",
              {person, row["day"]});
    entries << QJsonObject{{"day", day.toString("dd")},
                           {"week", words.dayName(day.dayOfWeek(), QLocale::ShortFormat)},
                           {"year", day.toString("yyyy-MM")},
                           {"picture", QJsonObject{{"list", list}}}};
  }
  return {{"data", entries},
          {"since_id", days.isEmpty() ? "" : days[std::min<qsizetype>(days.size(), daysOnPage) - 1]["day"]},
          {"havenextpage", days.size() > daysOnPage}};
}

static QJsonObject summary(const Asked& asked, const QString& id) {
  QJsonObject summary = person(asked, id);
  summary["connection_info"] = connections(asked, id);
  return summary;
}

static Answer calendar(const Asked& asked) {
  const QString id = whosePage(asked);
  if (id.isEmpty())
    return done(QJsonObject{{"is_find", "false"}, {"UserSummary", QJsonObject()}, {"data", QJsonArray()}});
  if (asked.text("since_id").isEmpty()) visit(asked.world, asked.me, id);
  QJsonObject days = daysOf(asked, id);
  days["is_find"] = "true";
  days["UserSummary"] = summary(asked, id);
  return done(days);
}

static Answer home(const Asked& asked) {
  const QString id = whosePage(asked);
  if (id.isEmpty()) return done(QJsonObject{{"is_find", "false"}, {"UserSummary", QJsonObject()}});
  visit(asked.world, asked.me, id);
  QJsonObject data{{"is_find", "true"},
                   {"UserSummary", summary(asked, id)},
                   {"photos", photosOf(asked, id)},
                   {"calendar", daysOf(asked, id)}};
  if (id == asked.me)
    data["Visitor"] =
        peoplePage(asked, "join visits v on v.guest = p.id where v.host = ?", "order by v.at desc", {id});
  return done(data);
}

static Answer oneDay(const Asked& asked) {  // "20240507"
  return done(postPage(asked, "where o.person = ? and strftime('%Y%m%d', o.at, 'unixepoch', 'localtime') = ?",
                       {asked.text("user_id"), asked.text("date")}));
}

static Answer marked(const Asked& asked, const QString& table) {
  const Values whose{asked.text("user_id")};
  return done(page(asked, asked.db().number("select count(*) from " + table + " where person = ?", whose),
                   [&](int limit, int offset) {
                     return posts(asked,
                                  "join " + table +
                                      " m on m.post = o.id where m.person = ? order by m.at desc limit ? offset ?",
                                  whose + Values{limit, offset});
                   }));
}

static Answer likedPosts(const Asked& asked) { return marked(asked, "likes"); }
static Answer favorites(const Asked& asked) { return marked(asked, "favorites"); }

static Answer around(const Asked& asked) {
  const Place here = whereabouts(asked);
  return done(QJsonObject{
      {"nearbyplace", QJsonObject{{"list", posts(asked, "where o.id != ? " + byDistance("o", here) + " limit 9",
                                                 {asked.text("place_id")})}}},
      {"nearbyuser",
       QJsonObject{{"list", people(asked, "where p.id != ?1 " + byDistance("p", here) + " limit 8")}}}});
}

static Answer topicPhotos(const Asked& asked) {
  const QString topic = asked.text("topics");
  QJsonObject found =
      topic.isEmpty()
          ? postPage(asked,
                     "join tags t on t.post = o.id and t.tag = (select min(tag) from tags where post = o.id)")
          : postPage(asked, "join tags t on t.post = o.id where t.tag = ?", {topic});
  found["update_time"] = dateText(asked.world.now());
  return done(found);
}

const Commands postCommands = {
    {"v2_event_list", {feed}},
    {"place_hot", {hot, Command::Anyone}},
    {"v2_place_detail", {detail, Command::Anyone}},
    {"place_detail", {olderDetail, Command::Anyone}},
    {"v2_place_play", {play}},
    {"place_addgood", {good}},
    {"v2_place_getgoods", {likers, Command::Anyone}},
    {"v2_place_addfavorite", {addFavorite}},
    {"v2_place_removefavorite", {removeFavorite}},
    {"place_delplace", {deletePosts}},
    {"place_inappropriate", {report}},
    {"v2_place_uploadmedia", {uploadPicture}},
    {"v2_place_uploadvideo", {uploadVideo}},
    {"v2_place_addphotodetail", {addDetails}},
    {"v2_event_addforward", {addForward}},
    {"v2_user_home", {home, Command::Anyone}},
    {"v2_user_photos", {photos, Command::Anyone}},
    {"v2_user_calendarlist", {calendar, Command::Anyone}},
    {"v2_user_photoinsingleday", {oneDay, Command::Anyone}},
    {"v2_user_goodlist", {likedPosts, Command::Anyone}},
    {"v2_user_getfavorites", {favorites, Command::Anyone}},
    {"v2_place_nearbyinfo", {around, Command::Anyone}},
    {"v2_event_topicphotos", {topicPhotos, Command::Anyone}},
};

}  // namespace standin
