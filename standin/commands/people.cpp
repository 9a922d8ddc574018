#include "standin/deeds.h"
#include "standin/records.h"

namespace standin {

/// From here on, only what comes later is new.
static void markSeen(const Asked& asked, const char* table) {
  asked.db().change(QString("insert or replace into settings select ?, ?, max(at) from %1").arg(table),
                    {asked.me, QString(table) + "_seen"});
}

static Answer follows(const Asked& asked) {
  return done(peoplePage(asked, "join follows f on f.whom = p.id where f.who = ?", "order by f.at desc",
                         {asked.text("user_id")}));
}

static Answer fans(const Asked& asked) {
  if (asked.text("user_id") == asked.me) markSeen(asked, "follows");
  return done(peoplePage(asked, "join follows f on f.who = p.id where f.whom = ?", "order by f.at desc",
                         {asked.text("user_id")}));
}

static Answer visitors(const Asked& asked) {  // one's own only
  markSeen(asked, "visits");
  return done(
      peoplePage(asked, "join visits v on v.guest = p.id where v.host = ?", "order by v.at desc", {asked.me}));
}

/// Whom I know on an outside service that I have linked.
static QJsonArray outsideFriends(const Asked& asked, const QString& service) {
  QJsonArray friends;
  if (asked.db().number("select count(*) from outside where person = ? and service = ? and linked",
                        {asked.me, service}) == 0)
    return friends;
  for (const QJsonValue& person : people(asked, "where p.id != ? and p.id % 5 = 0 order by p.id", {asked.me}))
    friends << QJsonObject{{"pid", service + person["id"].toString()},
                           {"nick", person["name"]},
                           {"nick_pinyin", person["display_name_pinyin"]},
                           {"avatar", person["thumbnail_url"]},
                           {"account", "w_" + person["display_name_pinyin"].toString()},
                           {"type", service}};
  return friends;
}

/// All I follow, at once, for the client's list of friends; "third": with those on linked services.
static Answer friends(const Asked& asked) {
  QJsonArray all =
      page(
          asked, 3000,
          [&](int limit, int offset) {
            return people(asked,
                          "join follows f on f.whom = p.id where f.who = ? order by f.at desc limit ? offset ?",
                          {asked.me, limit, offset});
          },
          3000)["list"]
          .toArray();
  for (auto each = all.begin(); each != all.end(); ++each) {
    QJsonObject person = each->toObject();
    person["type"] = "vellic";
    *each = person;
  }
  if (asked.text("third") != "1") return done(all);
  const auto list = [](const QJsonArray& friends) { return QJsonObject{{"list", friends}}; };
  return done(QJsonObject{{"vellic", list(all)},
                          {"sina2", list(outsideFriends(asked, "sina2"))},
                          {"qq", list(outsideFriends(asked, "qq2"))}});
}

static Answer addFollow(const Asked& asked) {
  const QString whom = asked.text("followid");
  if (asked.db().number("select count(*) from people where id = ?", {whom}) == 0)
    return refused(asked.say("There is nobody like that.", "没有这个用户"));
  if (asked.db().number("select count(*) from blocks where who = ? and whom = ?", {whom, asked.me}))
    return refused(asked.say("You can't follow this person.", "对方设置了权限，无法关注"));
  follow(asked.world, asked.me, whom);
  return done(QJsonObject{{"follow", "SUCCESS"}});
}

static Answer deleteFollow(const Asked& asked) {
  unfollow(asked.world, asked.me, asked.text("followid"));
  return done(QJsonObject{{"follow", "SUCCESS"}});
}

static Answer block(const Asked& asked) {
  const QString whom = asked.text("userid");
  if (asked.text("action") == "unblock") {
    asked.db().change("delete from blocks where who = ? and whom = ?", {asked.me, whom});
  } else {
    asked.db().change("insert or ignore into blocks values (?, ?)", {asked.me, whom});
    unfollow(asked.world, whom, asked.me);
  }
  return done(QJsonObject{{"block", "SUCCESS"}});
}

static Answer wave(const Asked& asked) {
  notice(asked.world, asked.text("userid"), asked.me, asked.say("waved at you", "向你招了招手"));
  return done(QJsonObject{{"data", "SUCCESS"}});
}

static Answer shake(const Asked& asked) {
  asked.db().change("update people set seen = ? where id = ?", {asked.world.now(), asked.text("user_id")});
  notice(asked.world, asked.text("user_id"), asked.me, asked.say("shook you awake", "把你摇醒了"));
  return done(QJsonObject{{"status", "1"}, {"msg", asked.say("You shook them awake", "你把TA摇醒了")}});
}

/// People I might like: not yet followed, most followed first.
static QJsonArray suggestions(const Asked& asked, int count, const QString& which = "1") {
  return people(asked,
                "where " + which +
                    " and p.id != ?1 and p.complete and p.id not in (select whom from follows where who = ?1)"
                    " and p.id not in (select tag from own_tags where person = ?1 and kind = 'ignored')"
                    " order by fans desc, p.id limit " +
                    QString::number(count));
}

static Answer recommend(const Asked& asked) {
  QJsonArray list = suggestions(asked, 6);
  for (auto each = list.begin(); each != list.end(); ++each) {
    QJsonObject person = each->toObject();
    person["recommend_reason"] = asked.say("Popular near you", "你附近的人都在关注");
    *each = person;
  }
  return done(QJsonObject{{"list", list}});
}

static Answer ignore(const Asked& asked) {
  asked.db().change("insert or ignore into own_tags values (?, 'ignored', ?)", {asked.me, asked.text("user_id")});
  return done();
}

static Answer byInterest(const Asked& asked) {
  return done(QJsonObject{{"list", suggestions(asked, 20)},
                          {"interest_desc_cn", "你可能感兴趣的人"},
                          {"interest_desc_en", "People you may like"}});
}

static Answer friendsOfService(const Asked& asked) { return done(QJsonObject{{"list", suggestions(asked, 20)}}); }

static Answer search(const Asked& asked) {
  QJsonObject found = peoplePage(
      asked,
      "where p.complete and (instr(in_both(p.name), lower(?)) or instr(p.pinyin, lower(?)))"
      " and coalesce((select value from settings where person = p.id and name = 'searchable'), '') != 'FALSE'",
      "order by fans desc, p.id", {asked.text("searchkey"), asked.text("searchkey")});
  found["peoplearray"] = found.take("list");
  return done(found);
}

static Answer searchByCriteria(const Asked& asked) {
  QString which = "where p.complete";
  Values values;
  for (const char* key : {"country", "province", "city", "gender"})
    if (!asked.text(key).isEmpty()) {
      which += QString(" and p.%1 = ?").arg(key);
      values << asked.text(key);
    }
  const QStringList ages = asked.text("age").split('-');  // "18-25", or one age
  if (const int youngest = ages.first().toInt(); youngest > 0) {
    which += " and (strftime('%Y', 'now') - substr(p.birthday, 1, 4)) between ? and ?";
    values << youngest << std::max(youngest, ages.last().toInt());
  }
  QString order = "order by fans desc, p.id";
  if (const double most = asked.text("distance").toDouble(); most > 0) {
    const Place here = whereabouts(asked);
    which += " and p.id != ? and " + within("p", here, most) +
             " and coalesce((select value from settings where person = p.id and name = 'locpermissions'), '') !="
             " 'PRIVATE'";
    values << asked.me;
    order = byDistance("p", here);
  }
  QJsonObject found = peoplePage(asked, which, order, values);
  found["peoplearray"] = found.take("list");
  return done(found);
}

/// Contacts are matched by their numbers and addresses; their names are kept to say who is who.
static Answer loadContacts(const Asked& asked) {
  asked.db().change("delete from settings where person = ? and name like 'contact:%'", {asked.me});
  if (!asked.text("phone").isEmpty())
    asked.db().change("update people set phone = ? where id = ?", {asked.text("phone"), asked.me});
  for (const QJsonValue& contact : asked.data["request"].toArray())
    for (const char* key : {"phone", "email"})
      if (!contact[key].toString().isEmpty())
        asked.db().change("insert or ignore into settings values (?, ?, ?)",
                          {asked.me, "contact:" + contact[key].toString(), contact["username"].toString()});
  return done(QJsonObject{{"success", "true"}});
}

static const char contacts[] =
    "where p.id != ? and exists (select 1 from settings where person = ? and name in ('contact:' || p.phone, "
    "'contact:' || p.email))";

static Answer matchedContacts(const Asked& asked) {
  QJsonObject found = peoplePage(asked, contacts, "order by p.pinyin", {asked.me, asked.me});
  QJsonArray known = found.take("list").toArray();
  for (auto each = known.begin(); each != known.end(); ++each) {
    QJsonObject person = each->toObject();
    person["real_name"] = asked.db().text(
        "select s.value from settings s join people p on s.name in ('contact:' || p.phone, 'contact:' || p.email) "
        "where s.person = ? and p.id = ?",
        {asked.me, person["id"].toString()});
    *each = person;
  }
  found["data"] = known;
  return done(found);
}

static Answer newFriends(const Asked& asked) {
  QJsonObject found =
      peoplePage(asked, "where p.id != ? and p.complete and p.id not in (select whom from follows where who = ?)",
                 "order by fans desc, p.id", {asked.me, asked.me});
  found["data"] = found.take("list");
  const QString known =
      asked.db().text(QString("select count(*) from people p ") + contacts, {asked.me, asked.me});
  return done(QJsonObject{{"recommend_user", found}, {"new_friends", QJsonObject{{"contact", known}}}});
}

static Answer communityFriends(const Asked& asked) {
  QJsonObject found =
      peoplePage(asked, "where p.id != ? and p.complete and p.id % 4 = 0", "order by p.id", {asked.me});
  QJsonArray unfollowed, followed;
  for (const QJsonValue& person : found["list"].toArray())
    (person["is_follow"].toString() == "true" ? followed : unfollowed) << person;
  const bool isFirst = asked.text("since_id").isEmpty();
  const QString page = asked.world.address("/help");
  const QJsonObject outsider{{"pid", "o1"}, {"nick", "Old Schoolmate"}, {"account", "old"}, {"third_link", page}};
  found["list"] = QJsonObject{{"unfollowed", unfollowed},
                              {"followed", followed},
                              {"invite", isFirst ? QJsonArray{outsider} : QJsonArray()}};
  return done(found);
}

/// Whoever invites many at once copies a code first.
static Answer invited(const Asked& asked) {
  constexpr int many = 3;
  const qsizetype receivers = asked.list("phone_no").size() + asked.list("emails").size();
  if (receivers < many || asked.text("authcode") == "123456") return done();
  Answer no = refused(asked.say("Please copy the code in the picture.", "请输入图片中的验证码"));
  no["data"] = QJsonObject{{"err", 2}};
  return no;
}

const Commands peopleCommands = {
    {"v2_user_getfollows", {follows, Command::Anyone}},
    {"v2_user_getfans", {fans, Command::Anyone}},
    {"v2_user_getvisitors", {visitors}},
    {"web_searchmy", {friends}},
    {"people_addfollow", {addFollow}},
    {"people_delfollow", {deleteFollow}},
    {"people_block", {block}},
    {"people_wave", {wave}},
    {"zombie_shake", {shake}},
    {"v2_user_recommend", {recommend}},
    {"v2_relation_recommendignore", {ignore}},
    {"v2_user_comminterest", {byInterest}},
    {"v2_relation_followlist", {friendsOfService}},
    {"search_searchuser", {search, Command::Anyone}},
    {"search_advusersearch", {searchByCriteria, Command::Anyone}},
    {"relation_loadcontact", {loadContacts}},
    {"relation_getrelationfollowee", {matchedContacts}},
    {"relation_follownewfriend", {newFriends}},
    {"v2_relation_getcommunityfriends", {communityFriends}},
    {"v2_user_invite", {invited}},
    {"invite_emailinvite", {invited}},
    {"invite_smsinvite", {invited}},
};

}  // namespace standin
