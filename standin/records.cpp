#include "standin/records.h"

#include <QDateTime>
#include <cmath>
#include <numbers>

#include "standin/phrasebook.h"
#include "standin/shop.h"

namespace standin {

QString picture(const Asked& asked, const QString& name, int width, const char* form) {
  return name.isEmpty() ? QString()
                        : asked.world.address(QString("/pictures/%1/%2.%3").arg(name).arg(width).arg(form));
}

QString clip(const Asked& asked, const QString& name) {
  if (name.isEmpty()) return {};
  const bool film = name.startsWith("film") || name.startsWith("shot");
  return asked.world.address("/media/" + name + (film ? ".mp4" : ".aac"));
}

QString metres(double distance) {
  return distance < 1000 ? QString("%1m").arg(std::round(distance))
                         : QString("%1km").arg(distance / 1000, 0, 'f', 1);
}

static QString badge(const Row& row, const char* column) { return row.flag(column) ? "true" : "false"; }

static QJsonObject personFrom(const Asked& asked, const Row& row) {
  const QString id = row["id"], name = row["name"], face = picture(asked, row["avatar"], 160);
  const bool hidden = row["location"] == "PRIVATE" && id != asked.me;
  const double away = whereabouts(asked).metresTo(row["lat"].toDouble(), row["lon"].toDouble());
  const QString distance = hidden ? QString("-1") : QString::number(qint64(away));
  const QString following = badge(row, "following"), vip = badge(row, "vip");
  const qint64 now = asked.world.now(), seen = std::min(now, row["seen"].toLongLong());
  const int age = int((now - QDateTime::fromString(row["birthday"], "yyyy-MM-dd").toSecsSinceEpoch()) / 31557600);
  QJsonObject person{
      {"display_name_pinyin",
       asked.readsEnglish() && inEnglish(name) != name ? inEnglish(name).toLower() : row["pinyin"]},
      {"gender", row["gender"]},
      {"age", row["birthday"].isEmpty() ? QString() : QString::number(age)},
      {"original_thumbnail_url", picture(asked, row["avatar"], 640)},
      {"original_background_url", picture(asked, row["background"], 640)},
      {"background_url", picture(asked, row["background"], 320)},
      {"is_organization", badge(row, "organization")},
      {"is_super_star", badge(row, "star")},
      {"vellic_verifyinfo", row["verified"]},
      {"qq_verifyinfo", ""},
      {"sina_verifyinfo", ""},
      {"about_me", row["about"]},
      {"locdesc", row["city"]},
      {"latitude", hidden ? QString("0") : row["lat"]},
      {"longitude", hidden ? QString("0") : row["lon"]},
      {"place_count", row["posts"]},
      {"followee_count", row["followees"]},
      {"good_count", row["liked"]},
      {"favorite_count", row["kept"]},
      {"received_good_count", row["received"]},
      {"last_login", dateText(seen)},
      {"registration_date", dateText(row["joined"].toLongLong())},
      {"is_being_followed", badge(row, "follower")},
      {"is_two_way", row.flag("follower") && row.flag("following")},
      {"is_block", badge(row, "blocked")},
      {"is_being_blocked", badge(row, "blocking")},
      {"is_sendmsg_limited", row["limited"] == "1"},
      {"recommend_reason", row["reason"]},
      {"zombie_activity", now - seen > 5 * 86400 ? "1" : "0"},  // can be shaken awake
  };
  // Lists grew up at different times and call the same things by different names.
  const std::pair<QStringList, QString> alike[] = {
      {{"id", "user_id", "userid"}, id},
      {{"display_name", "name", "username", "vellic_display_name"}, name},
      {{"thumbnail_url", "userurl"}, face},
      {{"is_vip", "is_quarvo_vip"}, vip},
      {{"is_follow", "isfollow"}, following},
      {{"fan_count", "fans_count"}, row["fans"]},
      {{"distance", "distance_num"}, distance},
      {{"is_online", "online"}, now - seen < 900 ? "true" : "false"}};
  for (const auto& [keys, value] : alike)
    for (const QString& key : keys) person[key] = value;
  return person;
}

QJsonArray people(const Asked& asked, const QString& rest, const Values& values) {
  static const QString columns = R"(select p.*,
    (select count(*) from follows where whom = p.id) as fans,
    (select count(*) from follows where who = p.id) as followees,
    (select count(*) from posts where person = p.id) as posts,
    (select count(*) from likes where person = p.id) as liked,
    (select count(*) from favorites where person = p.id) as kept,
    (select count(*) from likes join posts on posts.id = likes.post where posts.person = p.id) as received,
    exists (select 1 from follows where who = ?1 and whom = p.id) as following,
    exists (select 1 from follows where who = p.id and whom = ?1) as follower,
    exists (select 1 from blocks where who = ?1 and whom = p.id) as blocked,
    exists (select 1 from blocks where who = p.id and whom = ?1) as blocking,
    (select value from settings where person = p.id and name = 'is_sendmsg_limited') as limited,
    (select value from settings where person = p.id and name = 'locpermissions') as location
    from people p )";
  QJsonArray found;
  for (const Row& row : asked.db().rows(columns + rest, Values{asked.me} + values))
    found << personFrom(asked, row);
  return found;
}

QJsonObject person(const Asked& asked, const QString& id) {
  const auto met = asked.met.constFind(id);
  if (met != asked.met.cend()) return *met;
  return asked.met[id] = people(asked, "where p.id = ?", {id}).first().toObject();
}

static QJsonObject commentFrom(const Asked& asked, const Row& row) {
  const bool mine = !asked.me.isEmpty() && (row["person"] == asked.me || row["author"] == asked.me);
  return {{"id", row["id"]},
          {"content", row["content"]},
          {"create_time", dateText(row["at"].toLongLong())},
          {"audio", clip(asked, row["audio"])},
          {"audio_length", row["audio_length"]},
          {"is_can_delete", mine},
          {"User", person(asked, row["person"])}};
}

QJsonObject commentPage(const Asked& asked, const QString& post, int count, qint64 below, int skip) {
  const Rows rows = asked.db().rows(
      "select c.*, o.person as author from comments c join posts o on o.id = c.post "
      "where c.post = ?1 and (?2 = 0 or c.id < ?2) order by c.id desc limit ?3 offset ?4",
      {post, below, count + 1, skip});
  QJsonArray list;
  for (const Row& row : rows.mid(0, count)) list << commentFrom(asked, row);
  return {{"list", list},
          {"total", asked.db().text("select count(*) from comments where post = ?", {post})},
          {"since_id", list.isEmpty() ? "" : list.last()["id"].toString()},
          {"havenextpage", rows.size() > count}};
}

static QJsonObject postFrom(const Asked& asked, const Row& row) {
  const QString id = row["id"], image = row["picture"];
  QJsonArray tags;
  for (const Row& tag : asked.db().rows("select tag from tags where post = ?", {id})) tags << tag["tag"];
  return {{"id", id},
          {"title", row["caption"]},
          {"create_time", dateText(row["at"].toLongLong())},
          {"thumbnail_url", picture(asked, image, 640)},
          {"s_thumbnail_url", picture(asked, image, 200)},
          {"url", picture(asked, image, 960)},
          {"webp_thumbnail_url", id.toLongLong() % 4 ? QString() : picture(asked, image, 640, "webp")},
          {"latitude", row["lat"]},
          {"longitude", row["lon"]},
          {"location_desc", row["place"]},
          {"comment_count", row["comment_count"]},
          {"forward_count", row["forwards"]},
          {"good_count", row["good_count"]},
          {"play_count", row["plays"]},
          {"is_good", badge(row, "liked")},
          {"is_favorite", badge(row, "kept")},
          {"is_play", badge(row, "heard")},
          {"platform_new", row["platform"]},
          {"tag_new", tags},
          {"effect_type", row["effect"]},
          {"effect_type_name", effectName(asked, row["effect"])},
          {"audio", clip(asked, row["audio"])},
          {"audio_length", row["audio_length"]},
          {"video", clip(asked, row["video"])},
          {"video_length", row["video_length"]},
          {"short_link", asked.world.address("/p/" + id)},
          {"sina_comments_count", row["sina"]},
          {"qq_comments_count", row["qq"]},
          {"User", person(asked, row["person"])},
          {"Comments", commentPage(asked, id, 3)}};
}

QJsonArray posts(const Asked& asked, const QString& rest, const Values& values) {
  static const QString columns = R"(select o.*,
    (select count(*) from comments where post = o.id) as comment_count,
    (select count(*) from likes where post = o.id) as good_count,
    (select count(*) from outside_comments where post = o.id and service = 'sina') as sina,
    (select count(*) from outside_comments where post = o.id and service = 'qq') as qq,
    exists (select 1 from likes where post = o.id and person = ?1) as liked,
    exists (select 1 from favorites where post = o.id and person = ?1) as kept,
    exists (select 1 from played where post = o.id and person = ?1) as heard
    from posts o )";
  QJsonArray found;
  for (const Row& row : asked.db().rows(columns + rest, Values{asked.me} + values)) found << postFrom(asked, row);
  return found;
}

QJsonObject post(const Asked& asked, const QString& id) {
  return posts(asked, "where o.id = ?", {id}).first().toObject();
}

QJsonArray services(const Asked& asked) {
  static const struct {
    const char *key, *english, *chinese;
  } known[] = {{"sina2", "Sina Weibo", "新浪微博"},  {"qq2", "Tencent Weibo", "腾讯微博"},
               {"qqzone", "Qzone", "QQ空间"},        {"renren2", "Renren", "人人网"},
               {"kaixin2", "Kaixin", "开心网"},      {"douban", "Douban", "豆瓣"},
               {"facebook", "Facebook", "Facebook"}, {"twitter", "Twitter", "Twitter"}};
  QStringList linked;
  for (const Row& link : asked.db().rows("select service from outside where person = ? and linked", {asked.me}))
    linked << link["service"];
  QJsonArray all;
  for (const auto& [key, english, chinese] : known)
    all << QJsonObject{
        {"en", key}, {"zh", asked.say(english, chinese)}, {"is_connected", linked.contains(key) ? "1" : "0"}};
  return all;
}

QJsonObject connections(const Asked& asked, const QString& person) {
  QJsonArray lists;
  for (const Row& link : asked.db().rows("select service from outside where person = ? and linked", {person}))
    lists << QJsonObject{{"ntype", link["service"]}, {"third_link", asked.world.address("/help")}};
  return {{"lists", lists}};
}

static int pageSize(const Asked& asked, int most = 100) {
  const int asked_for = int(asked.number("num"));
  return asked_for <= 0 ? 20 : std::min(asked_for, most);
}

static QJsonObject pageOf(const QJsonArray& list, qint64 total, const QString& cursor, bool more) {
  return {{"list", list}, {"total", total}, {"since_id", cursor}, {"havenextpage", more}, {"has_next", more}};
}

/// The cursor counts the rows that are left, from -1 for none: what comes or goes before it doesn't shift it.
QJsonObject page(const Asked& asked, qint64 total, const Read& read, int most) {
  const qint64 cursor = asked.number("since_id");
  const int offset = int(std::clamp<qint64>(cursor < 0 ? total + cursor + 1 : asked.number("offset"), 0, total));
  const QJsonArray list = read(pageSize(asked, most), offset);
  const qint64 end = offset + list.size();
  return pageOf(list, total, QString::number(end - total - 1), end < total);
}

QJsonObject peoplePage(const Asked& asked, const QString& rest, const QString& order, const Values& values) {
  const qint64 total = asked.db().number("select count(*) from people p " + rest, values);
  return page(asked, total, [&](int limit, int offset) {
    return people(asked, rest + ' ' + order + " limit ? offset ?", values + Values{limit, offset});
  });
}

QJsonObject postPage(const Asked& asked, const QString& rest, const Values& values) {
  const qint64 total = asked.db().number("select count(*) from posts o " + rest, values);
  const qint64 below = asked.number("since_id");
  const int size = pageSize(asked), offset = below ? 0 : int(std::max<qint64>(0, asked.number("offset")));
  const QString and_ = rest.contains("where") ? " and " : " where ";
  QJsonArray list = posts(asked, rest + and_ + "(? = 0 or o.id < ?) order by o.id desc limit ? offset ?",
                          values + Values{below, below, size + 1, offset});
  const bool more = list.size() > size;
  if (more) list.removeLast();
  return pageOf(list, total, list.isEmpty() ? QString() : list.last()["id"].toString(), more);
}

double Place::metresTo(double otherLat, double otherLon) const {
  const double degree = std::numbers::pi / 180;
  const double across = (otherLon - lon) * std::cos((lat + otherLat) / 2 * degree), up = otherLat - lat;
  return std::hypot(across, up) * degree * 6371000;
}

Place whereabouts(const Asked& asked) {
  const Place said{asked.first({"lat", "latitude"}).toDouble(),
                   asked.first({"lon", "longitude", "long"}).toDouble()};
  if (said.lat != 0 || said.lon != 0) return said;
  const Row home = asked.db().row("select lat, lon from people where id = ?", {asked.me});
  return {home["lat"].toDouble(), home["lon"].toDouble()};
}

/// The square of how far something lies from there, in degrees of latitude.
static QString squaredDistance(const char* table, const Place& from) {
  return QString("(%1.lat - %2) * (%1.lat - %2) + (%1.lon - %3) * (%1.lon - %3) * %4")
      .arg(table)
      .arg(from.lat, 0, 'f', 6)
      .arg(from.lon, 0, 'f', 6)
      .arg(std::pow(std::cos(from.lat * std::numbers::pi / 180), 2), 0, 'f', 6);
}

QString byDistance(const char* table, const Place& from) {
  return "order by " + squaredDistance(table, from) + ", " + table + ".id";
}

QString within(const char* table, const Place& from, double metres) {
  constexpr double degree = 111194.93;  // metres
  return squaredDistance(table, from) + " <= " + QString::number(std::pow(metres / degree, 2), 'g', 12);
}

QString nearest(const Asked& asked, const Place& place) {
  const Row spot = asked.db().row("select city, name from places s " + byDistance("s", place) + " limit 1");
  return spot["city"] + " · " + spot["name"];
}

}  // namespace standin
