#include "standin/phrasebook.h"
#include "standin/records.h"
#include "standin/shop.h"

namespace standin {

constexpr int tileCount = 10;

struct Tile {
  QString type, value;
};

/// What people find on their square before they change it. The last places are free.
static Tile usual(int position) {
  static const Tile tiles[] = {{"hot", ""},         {"star", ""},       {"nearbyplace", ""}, {"tag", "花开了"},
                               {"tag", "好好吃饭"}, {"nearbyuser", ""}, {"hotuser", ""},     {"tag", "山野"}};
  return position <= int(std::size(tiles)) ? tiles[position - 1] : Tile();
}

/// The photograph on a tile, another one each. People nearby have none, to show a tile without.
static QJsonArray firstOf(const Asked& asked, const Tile& tile) {
  if (tile.type == "tag")
    return posts(asked, "join tags t on t.post = o.id where t.tag = ? order by o.id desc limit 1", {tile.value});
  static const QMap<QString, QString> subjects = {
      {"hot", "sunset"}, {"star", "dandelion"}, {"nearbyplace", "lake"}, {"hotuser", "boats"}};
  for (const Row& row : asked.db().rows("select id, picture from posts order by id desc")) {
    const QString subject = asked.world.pictures.subject(row["picture"].section('-', 1).toUInt());
    if (subject == subjects.value(tile.type)) return {post(asked, row["id"])};
  }
  return {};
}

/// Named by what they show; those of a tag carry its name.
static QString titleOf(const Asked& asked, const Tile& tile) {
  static const QMap<QString, std::pair<const char*, const char*>> titles = {
      {"hot", {"Popular", "热门照片"}},
      {"star", {"Stars", "明星用户"}},
      {"hotuser", {"People to know", "人气用户"}},
      {"nearbyplace", {"Photos nearby", "附近照片"}},
      {"nearbyuser", {"People nearby", "附近的人"}}};
  const auto title = titles.constFind(tile.type);
  return title == titles.cend() ? tile.value : asked.say(title->first, title->second);
}

static QJsonObject tileFrom(const Asked& asked, const Tile& tile) {
  if (tile.type.isEmpty()) return {};
  const bool ofPeople = tile.type.endsWith("user") || tile.type == "star";
  return {{"type", tile.type},
          {"value", tile.value},
          {"title", titleOf(asked, tile)},
          {"category", ofPeople ? "user" : "place"},
          {"category_ext", tile.type.startsWith("nearby") ? "1" : "0"},
          {"activity", tile.type == "hot" ? "1" : "0"},
          {"placelist", firstOf(asked, tile)}};
}

static QList<Tile> tilesOf(const Asked& asked) {
  QMap<int, Tile> changed;
  for (const Row& row : asked.db().rows("select * from tiles where person = ?", {asked.me}))
    changed[int(row.number("position"))] = {row["type"], row["value"]};
  QList<Tile> tiles;
  for (int position = 1; position <= tileCount; ++position)
    tiles << (changed.contains(position) ? changed[position] : usual(position));
  return tiles;
}

static Answer square(const Asked& asked) {
  QJsonArray list;
  for (const Tile& tile : tilesOf(asked)) list << tileFrom(asked, tile);
  return done(QJsonObject{{"banner", advertisements(asked, 3)}, {"list", list}});
}

static Answer changeTile(const Asked& asked) {  // without a type: empties the place
  const qint64 position = asked.number("index");
  if (position < 1 || position > tileCount) return refused(asked.say("There is no such place.", "没有这个位置"));
  const Tile tile{asked.text("type"), asked.text("value")};
  asked.db().change("insert or replace into tiles values (?, ?, ?, ?)",
                    {asked.me, position, tile.type, tile.value});
  return done(QJsonObject{{"data", tileFrom(asked, tile)}});
}

static QJsonObject tagFrom(const Asked& asked, const QString& tag) {
  const QJsonArray first =
      posts(asked, "join tags t on t.post = o.id where t.tag = ? order by o.id desc limit 1", {tag});
  return {{"title", tag},
          {"type", "tag"},
          {"value", tag},
          {"place", first.isEmpty() ? QJsonValue("") : first.first()["s_thumbnail_url"]},
          {"rss_count", asked.db().text("select count(*) * 7 from tags where tag = ?", {tag})}};
}

/// The usual tiles that aren't tags, for whoever has deleted one and wants it back.
static QJsonArray deletedKinds(const Asked& asked) {
  QStringList there;
  for (const Tile& tile : tilesOf(asked)) there << tile.type;
  QJsonArray kinds;
  for (int position = 1; position <= tileCount; ++position) {
    const Tile tile = usual(position);
    if (tile.type.isEmpty() || there.contains(tile.type)) continue;
    kinds << QJsonObject{{"title", titleOf(asked, tile)},
                         {"type", tile.type},
                         {"value", tile.value},
                         {"place", firstOf(asked, tile).first()["s_thumbnail_url"].toString()},
                         {"rss_count", asked.db().text("select count(*) * 7 from people")}};
  }
  return kinds;
}

static Answer squareTags(const Asked& asked) {
  const bool isSystem = asked.text("type") == "system";
  QJsonArray list = isSystem ? deletedKinds(asked) : QJsonArray();
  for (const QJsonValue& tag : isSystem ? hotTags(asked) : ownTags(asked, "square"))
    list << tagFrom(asked, tag.toString());
  return done(QJsonObject{{"list", list}});
}

static Answer addSquareTag(const Asked& asked) {
  const QString tag = asked.text("tag").trimmed();
  if (tag.isEmpty()) return refused(asked.say("Please type a tag.", "请输入标签"));
  asked.db().change("insert or ignore into own_tags values (?, 'square', ?)", {asked.me, tag});
  return done(tagFrom(asked, tag));
}

static Answer deleteSquareTag(const Asked& asked) {
  asked.db().change("delete from own_tags where person = ? and kind = 'square' and tag = ?",
                    {asked.me, asked.text("tag")});
  return done();
}

/// People, each with the latest of their photographs.
static QJsonObject withPhotos(const Asked& asked, QJsonObject found) {
  QJsonArray list = found["list"].toArray();
  for (auto each = list.begin(); each != list.end(); ++each) {
    QJsonObject person = each->toObject();
    person["placeList"] = posts(asked, "where o.person = ? order by o.id desc limit 5", {person["id"].toString()});
    *each = person;
  }
  found["list"] = list;
  return found;
}

static QJsonObject mostLiked(const Asked& asked) {
  return page(asked, asked.db().number("select count(*) from posts"), [&](int limit, int offset) {
    return posts(asked, "order by good_count desc, o.id desc limit ? offset ?", {limit, offset});
  });
}

static QJsonObject around(const Asked& asked, bool ofPeople) {
  const Place here = whereabouts(asked);
  QJsonObject found =
      ofPeople ? peoplePage(asked, "where p.complete and p.id != ?", byDistance("p", here), {asked.me})
               : page(asked, asked.db().number("select count(*) from posts"), [&](int limit, int offset) {
                   return posts(asked, byDistance("o", here) + " limit ? offset ?", {limit, offset});
                 });
  found["mapPoint"] =
      QJsonObject{{"locdesc", nearest(asked, here)},
                  {"mapUrl", asked.world.address(QString("/map/%1/%2.png").arg(here.lat).arg(here.lon))}};
  return found;
}

/// A wall of the square: what it shows follows from its type.
static QJsonObject wallOf(const Asked& asked) {
  const QString type = asked.text("type"), value = asked.first({"sub_type", "value"}),
                word = asWritten(QString(value).remove('#'));
  if (type == "star")
    return withPhotos(asked, peoplePage(asked, "where p.star or p.organization", "order by fans desc, p.id"));
  if (type == "hotuser")
    return withPhotos(asked, peoplePage(asked, "where p.complete", "order by fans desc, p.id"));
  if (type == "nearbyuser" || type == "nearbyplace") return around(asked, type == "nearbyuser");
  if (type == "tag") return postPage(asked, "join tags t on t.post = o.id where t.tag = ?", {word});
  if (type == "effect") return postPage(asked, "where o.effect = ?", {value});
  if (type == "tagandtitle")
    return postPage(asked,
                    "where (instr(in_both(o.caption), lower(?)) or exists (select 1 from tags where post = o.id "
                    "and instr(in_both(tag), lower(?))))",
                    {word, word});
  return mostLiked(asked);
}

static Answer wall(const Asked& asked) {
  QJsonObject found = wallOf(asked);
  found["update_time"] = dateText(asked.world.now());
  return done(found);
}

static Answer sections(const Asked& asked) {
  QJsonArray categories;
  for (const QJsonValue& tag : hotTags(asked)) {
    if (categories.size() == 4) break;
    categories << QJsonObject{
        {"id", tag},
        {"title", tag},
        {"place", posts(asked, "join tags t on t.post = o.id where t.tag = ? order by o.id desc limit 3",
                        {tag.toString()})}};
  }
  const auto some = [&asked](const char* order) {
    return posts(asked, QString("order by %1 limit 3").arg(order));
  };
  return done(QJsonObject{{"category", categories},
                          {"effect", QJsonObject{{"id", "effect"},
                                                 {"title", asked.say("Filters", "滤镜")},
                                                 {"place", some("o.effect desc, o.id desc")}}},
                          {"hot", some("good_count desc, o.id desc")},
                          {"latest", some("o.id desc")},
                          {"recommend", some("comment_count desc, o.id desc")}});
}

/// Photographs for a word, or of a filter.
static Answer search(const Asked& asked) {
  const QString effect = asked.text("effect_type"), word = asWritten(asked.text("searchkey").remove('#'));
  const int number = int(asked.number("num")), offset = int(asked.number("offset"));
  const QJsonArray found =
      effect.isEmpty()
          ? posts(asked, "where instr(in_both(o.caption), lower(?)) order by o.id desc limit ? offset ?",
                  {word, number + 1, offset})
          : posts(asked, "where o.effect = ? order by o.id desc limit ? offset ?", {effect, number + 1, offset});
  QJsonArray shown;
  for (const QJsonValue& post : found)
    if (shown.size() < number) shown << post;
  return done(QJsonObject{{"data", shown}, {"havenextpage", found.size() > number ? "true" : "false"}});
}

static Answer category(const Asked& asked) {
  return done(withPhotos(
      asked, peoplePage(asked, "where p.complete and p.id != ?", "order by fans desc, p.id", {asked.me})));
}

static Answer nearbyPeople(const Asked& asked) { return done(withPhotos(asked, around(asked, true))); }

const Commands squareCommands = {
    {"place_customizedsquare", {square, Command::Anyone}},
    {"place_square", {sections, Command::Anyone}},
    {"search_place", {search, Command::Anyone}},
    {"search_effect", {search, Command::Anyone}},
    {"place_updatesquareset", {changeTile}},
    {"v2_user_getsquaretag", {squareTags}},
    {"v2_user_addsquaretag", {addSquareTag}},
    {"v2_user_deletesquaretag", {deleteSquareTag}},
    {"v2_place_customizedsquaredetail", {wall, Command::Anyone}},
    {"people_category", {category, Command::Anyone}},
    {"v2_user_nearbyuser", {nearbyPeople}},
};

}  // namespace standin
