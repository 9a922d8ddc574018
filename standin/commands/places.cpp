#include "standin/records.h"

namespace standin {

static Answer places(const Asked& asked) {
  const Place here = whereabouts(asked);
  const QString query = asked.text("query");
  QJsonObject found = page(
      asked,
      asked.db().number(
          "select count(*) from places s where instr(in_both(s.name) || in_both(s.city), lower(?)) or ? = ''",
          {query, query}),
      [&](int limit, int offset) {
        QJsonArray list;
        for (const Row& row : asked.db().rows(
                 "select * from places s where instr(in_both(s.name) || in_both(s.city), lower(?)) or ? = '' " +
                     byDistance("s", here) + " limit ? offset ?",
                 {query, query, limit, offset}))
          list << QJsonObject{
              {"poiid", row["id"]},
              {"name", row["name"]},
              {"address", row["city"] + " · " + row["name"]},
              {"distance", metres(here.metresTo(row["lat"].toDouble(), row["lon"].toDouble()))},
              {"thumbnail_url", picture(asked, "cut-" + QString::number(row.number("id") * 13), 160)},
              {"latitude", row["lat"]},
              {"longitude", row["lon"]}};
        return list;
      });
  found["poiarray"] = found.take("list");
  if (asked.number("offset") == 0 && query.isEmpty()) found["mylocation"] = nearest(asked, here);
  return done(found);
}

static Answer describe(const Asked& asked) {
  return done(QJsonObject{{"locdesc", nearest(asked, whereabouts(asked))}});
}

static Answer city(const Asked& asked) {
  return done(QJsonObject{{"city", nearest(asked, whereabouts(asked)).section(" · ", 0, 0)}});
}

/// The pins of the map: people, and posts with the names that pins have.
static Answer map(const Asked& asked) {
  const Place here = whereabouts(asked);
  const int count = std::clamp(int(asked.number("num")), 1, 40);
  QJsonArray places;
  for (const QJsonValue& post : posts(asked, byDistance("o", here) + " limit ?", {count}))
    places << QJsonObject{{"id", post["id"]},
                          {"user_id", post["User"]["id"]},
                          {"display_name", post["User"]["display_name"]},
                          {"name", post["title"]},
                          {"locdesc", post["location_desc"]},
                          {"creation_datetime", post["create_time"]},
                          {"thumbnail_url", post["s_thumbnail_url"]},
                          {"latitude", post["latitude"]},
                          {"longitude", post["longitude"]}};
  return done(
      QJsonObject{{"people", people(asked, "where p.id != ?1 " + byDistance("p", here) + " limit ?", {count})},
                  {"place", places},
                  {"selflat", here.lat},
                  {"selflon", here.lon}});
}

/// Country, province, cities: what the profile offers to choose from.
static const QMap<QString, QMap<QString, QStringList>>& regions() {
  static const QMap<QString, QMap<QString, QStringList>> known = {
      {"中国",
       {{"北京", {"北京"}},
        {"上海", {"上海"}},
        {"天津", {"天津"}},
        {"重庆", {"重庆"}},
        {"浙江", {"杭州", "宁波", "温州", "绍兴"}},
        {"江苏", {"南京", "苏州", "无锡"}},
        {"广东", {"广州", "深圳", "珠海", "佛山"}},
        {"福建", {"厦门", "福州", "泉州"}},
        {"四川", {"成都", "乐山", "绵阳"}},
        {"云南", {"昆明", "大理", "丽江"}},
        {"湖北", {"武汉", "宜昌"}},
        {"湖南", {"长沙", "岳阳"}},
        {"陕西", {"西安", "延安"}},
        {"山东", {"济南", "青岛", "烟台"}},
        {"辽宁", {"沈阳", "大连"}},
        {"香港", {"香港"}},
        {"台湾", {"台北", "高雄"}}}},
      {"英国", {{"英格兰", {"伦敦", "曼彻斯特", "布里斯托"}}, {"苏格兰", {"爱丁堡", "格拉斯哥"}}}},
      {"美国", {{"加利福尼亚", {"旧金山", "洛杉矶"}}, {"纽约州", {"纽约"}}, {"华盛顿州", {"西雅图"}}}},
      {"日本", {{"东京都", {"东京"}}, {"京都府", {"京都"}}}}};
  return known;
}

static Answer choices(const char* key, const QStringList& names) {
  QJsonArray list;
  for (const QString& name : names) list << QJsonObject{{key, name}};
  return done(QJsonObject{{"data", list}});
}

static Answer countries(const Asked&) { return choices("country", regions().keys()); }
static Answer provinces(const Asked& asked) {
  return choices("province", regions().value(asked.text("country")).keys());
}
static Answer citiesOf(const Asked& asked) {
  return choices("city", regions().value(asked.text("country")).value(asked.text("province")));
}

const Commands placeCommands = {
    {"search_nearpoi", {places, Command::Anyone}},        {"search_lookup", {places, Command::Anyone}},
    {"location_locdesc", {describe, Command::Anyone}},    {"v2_location_city", {city, Command::Anyone}},
    {"people_getnearlist", {map, Command::Anyone}},       {"search_getcountry", {countries, Command::Anyone}},
    {"search_getprovince", {provinces, Command::Anyone}}, {"search_getcity", {citiesOf, Command::Anyone}},
};

}  // namespace standin
