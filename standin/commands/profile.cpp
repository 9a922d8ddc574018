#include "standin/deeds.h"
#include "standin/records.h"

namespace standin {

constexpr int backgrounds = 12;

static QString setting(const Asked& asked, const char* name, const char* otherwise) {
  const QString kept =
      asked.db().text("select value from settings where person = ? and name = ?", {asked.me, name});
  return kept.isNull() ? QString(otherwise) : kept;
}

static void keep(const Asked& asked, const char* name, const QString& value) {
  asked.db().change("insert or replace into settings values (?, ?, ?)", {asked.me, name, value});
}

static Answer profile(const Asked& asked) {
  const QString id = asked.first({"uid"});
  const Row row = asked.db().row("select * from people where id = ?", {id.isEmpty() ? asked.me : id});
  if (row.isEmpty()) return refused(asked.say("There is nobody like that.", "没有这个用户"));
  const QString gender = row["gender"];
  QJsonObject profile{{"name", row["name"]},
                      {"about_me", row["about"]},
                      {"gender", gender.startsWith('M')   ? "MALE"
                                 : gender.startsWith('F') ? "FEMALE"
                                                          : ""},
                      {"birthday", row["birthday"]},
                      {"vellic_verifyinfo", row["verified"]},
                      {"sina_verifyinfo", ""},
                      {"qq_verifyinfo", ""},
                      {"thumbnail_url", picture(asked, row["avatar"], 160)},
                      {"country", row["country"]},
                      {"province", row["province"]},
                      {"city", row["city"]},
                      {"connection_info", connections(asked, row["id"])}};
  if (row["id"] != asked.me) return done(profile);
  const QJsonObject own{{"relationship", row["relationship"]},
                        {"phone_number", row["phone"]},
                        {"login_type", "quarvo"},
                        {"login_name", row["account"]},
                        {"is_changed_birthday", setting(asked, "birthday_changed", "") == "1" ? "false" : "true"}};
  for (auto each = own.begin(); each != own.end(); ++each) profile[each.key()] = each.value();
  static const std::pair<const char*, const char*> kept[] = {{"locpermissions", "PUBLIC"},
                                                             {"searchable", "TRUE"},
                                                             {"permissions", "PUBLIC"},
                                                             {"message_0", "1"},
                                                             {"message_1", "1"},
                                                             {"message_2", "1"},
                                                             {"at", "1"},
                                                             {"comment", "1"}};
  for (const auto& [name, otherwise] : kept) profile[name] = setting(asked, name, otherwise);
  for (const char* name : {"is_sendmsg_limited", "is_sharegood", "is_commonsns"})
    profile[name] = setting(asked, name, "0") == "1";
  return done(profile);
}

static Answer setProfile(const Asked& asked) {
  static const std::pair<const char*, const char*> columns[] = {
      {"country", "country"},  {"province", "province"},         {"city", "city"},
      {"displayname", "name"}, {"birthday", "birthday"},         {"gender", "gender"},
      {"about_me", "about"},   {"relationship", "relationship"}, {"phone_number", "phone"}};
  const QString name = asked.text("displayname").trimmed();
  if (asked.has("displayname") && name.isEmpty()) return refused(asked.say("Please choose a name.", "请输入昵称"));
  if (asked.db().number("select count(*) from people where name = ? and id != ?", {name, asked.me}))
    return refused(asked.say("Somebody has this name already.", "这个昵称已被使用"));
  const QString birthday = asked.db().text("select birthday from people where id = ?", {asked.me});
  if (asked.has("birthday") && asked.text("birthday") != birthday)
    keep(asked, "birthday_changed", "1");  // once only
  for (const auto& [key, column] : columns)
    if (asked.has(key))
      asked.db().change(
          QString("update people set %1 = ? where id = ?").arg(column),
          {column == QString("gender") ? asked.text(key).left(1) : asked.text(key).trimmed(), asked.me});
  return done(QJsonObject{{"setting", "SUCCESS"}});
}

static Answer ownRecord(const Asked& asked) {
  const QJsonObject found = person(asked, asked.text("user_id"));
  return found.isEmpty() ? refused(asked.say("There is nobody like that.", "没有这个用户")) : done(found);
}

static Answer viewMode(const Asked& asked) {
  if (!asked.text("view_mode").isEmpty()) keep(asked, "view_mode", asked.text("view_mode"));
  return done(QJsonObject{{"view_mode", setting(asked, "view_mode", "0")}});
}

static Answer setPicture(const Asked& asked, const char* column) {
  const File* sent = asked.file("image/");
  const QString name = sent ? asked.world.pictures.keep(sent->bytes) : QString();
  if (name.isEmpty()) return refused(asked.say("That picture can't be read.", "图片无法读取"));
  asked.db().change(QString("update people set %1 = ? where id = ?").arg(column), {name, asked.me});
  return done(QJsonObject{{"setimage", "SUCCESS"},
                          {"thumbnail_url", picture(asked, name, 160)},
                          {"original_thumbnail_url", picture(asked, name, 640)}});
}

static Answer setAvatar(const Asked& asked) { return setPicture(asked, "avatar"); }
static Answer setBackground(const Asked& asked) { return setPicture(asked, "background"); }

static QString readyMade(qint64 number) { return QString("cut-%1").arg(300 + number * 3); }

static Answer readyBackgrounds(const Asked& asked) {
  QJsonArray list;
  for (int number = 1; number <= backgrounds; ++number)
    list << QJsonObject{{"number", number}, {"preview_image", picture(asked, readyMade(number), 200)}};
  return done(QJsonObject{{"list", list}});
}

static Answer chooseBackground(const Asked& asked) {
  const qint64 number = asked.number("number");
  if (number < 1 || number > backgrounds)
    return refused(asked.say("There is no such background.", "没有这张背景"));
  asked.db().change("update people set background = ? where id = ?", {readyMade(number), asked.me});
  return done(QJsonObject{{"original_background_url", picture(asked, readyMade(number), 640)}});
}

static Answer feedback(const Asked& asked) {
  keepReport(asked, "feedback", asked.text("backinfo"));
  return done(QJsonObject{{"back", "SUCCESS"}});
}

static Answer permissions(const Asked& asked) {
  for (const char* name : {"searchable", "locpermissions", "permissions"})
    if (asked.has(name)) keep(asked, name, asked.text(name));
  return done(QJsonObject{{"setall", "SUCCESS"}});
}

static Answer push(const Asked& asked) {
  static const char* const names[] = {"message_0", "message_1", "message_2", "at", "comment"};
  QJsonObject kept;
  for (const char* name : names) {
    if (asked.text("action") == "set") keep(asked, name, asked.text(name));
    kept[name] = setting(asked, name, "1");
  }
  return done(kept);
}

static Answer shareLikes(const Asked& asked) {  // with a post: for this one only
  if (!asked.has("place_id")) keep(asked, "is_sharegood", asked.text("shareable"));
  return done();
}
static Answer shareComments(const Asked& asked) {
  return keep(asked, "is_commonsns", asked.text("shareable")), done();
}
static Answer limitMessages(const Asked& asked) {
  return keep(asked, "is_sendmsg_limited", asked.text("is_sendmsg_limited")), done();
}

static Answer addTag(const Asked& asked) {
  if (!asked.text("tag").isEmpty())
    asked.db().change("insert or ignore into own_tags values (?, 'post', ?)", {asked.me, asked.text("tag")});
  return done(QJsonObject{{"success", "true"}});
}
static Answer deleteTag(const Asked& asked) {
  asked.db().change("delete from own_tags where person = ? and kind = 'post' and tag = ?",
                    {asked.me, asked.text("tag")});
  return done(QJsonObject{{"success", "true"}});
}

const Commands profileCommands = {
    {"security_getsetting", {profile}},
    {"security_setting", {setProfile}},
    {"v2_user_getuser", {ownRecord}},
    {"security_mode", {viewMode}},
    {"security_uploadimage", {setAvatar}},
    {"security_uploadbackgroundimage", {setBackground}},
    {"v2_user_getsyspreviewbg", {readyBackgrounds}},
    {"v2_user_setsystembgimage", {chooseBackground}},
    {"support_feedback", {feedback}},
    {"security_allpermissions", {permissions}},
    {"security_push", {push}},
    {"security_sharegood", {shareLikes}},
    {"security_sharecommon", {shareComments}},
    {"people_setsendmsgrule", {limitMessages}},
    {"people_addtag", {addTag}},
    {"people_deletetag", {deleteTag}},
};

}  // namespace standin
