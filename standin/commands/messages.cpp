#include "standin/deeds.h"
#include "standin/records.h"
#include "standin/shop.h"

namespace standin {

static QJsonObject messageFrom(const Asked& asked, const Row& row) {
  return {{"id", row["id"]},
          {"sender_id", row["sender"]},
          {"receiver_id", row["receiver"]},
          {"content", row["content"]},
          {"is_read", row["is_read"]},
          {"create_time", dateText(row["at"].toLongLong())},
          {"is_audio", row["audio"].isEmpty() ? "0" : "1"},
          {"audio_length", row["audio_length"]},
          {"audio_path", clip(asked, row["audio"])}};
}

static QJsonArray messagesFrom(const Asked& asked, const Rows& rows) {
  QJsonArray list;
  for (const Row& row : rows) list << messageFrom(asked, row);
  return list;
}

/// What I still keep of the talk between me (?1) and another (?2).
static const QString between =
    " ((sender = ?1 and receiver = ?2 and sender_kept) or (receiver = ?1 and sender = ?2 and receiver_kept)) ";

/// Newest first: from the one that `offset` counts to, or those older than since_id.
static Answer conversation(const Asked& asked) {
  const QString other = asked.text("userid");
  const qint64 below = asked.number("since_id");
  const int count = asked.has("num") ? std::clamp(int(asked.number("num")), 1, 50) : 20;
  const Rows rows = asked.db().rows(
      "select * from messages where" + between + "and (?3 = 0 or id < ?3) order by id desc limit ?4 offset ?5",
      {asked.me, other, below, count + 1, below ? 0 : std::max(0, int(asked.number("offset")) - 1)});
  asked.db().change("update messages set is_read = 1 where receiver = ? and sender = ?", {asked.me, other});
  return done(
      QJsonObject{{"my_summary", person(asked, asked.me)},
                  {"contact_summary", person(asked, other)},
                  {"list", messagesFrom(asked, rows.mid(0, count))},
                  {"total", asked.db().text("select count(*) from messages where" + between, {asked.me, other})},
                  {"since_id", rows.isEmpty() ? "" : rows[std::min<qsizetype>(rows.size(), count) - 1]["id"]},
                  {"havenextpage", rows.size() > count}});
}

/// Everybody I have talked with, the latest first.
static const QString partners =
    "select other, max(id) as last, sum(is_received and not is_read) as unread, count(*) as total from ("
    " select receiver as other, id, 0 as is_received, is_read from messages where sender = ?1 and sender_kept "
    "union all"
    " select sender, id, 1, is_read from messages where receiver = ?1 and receiver_kept) group by other ";

static Answer contactList(const Asked& asked) {
  const qint64 total = asked.db().number("select count(*) from (" + partners + ")", {asked.me});
  return done(page(asked, total, [&](int limit, int offset) {
    QJsonArray list;
    for (const Row& row :
         asked.db().rows(partners + "order by last desc limit ?2 offset ?3", {asked.me, limit, offset})) {
      const Row last = asked.db().row("select * from messages where id = ?", {row["last"]});
      list << QJsonObject{{"id", row["last"]},
                          {"contact_summary", person(asked, row["other"])},
                          {"content", last["content"]},
                          {"is_received", last["receiver"] == asked.me},
                          {"last_time", dateText(last["at"].toLongLong())},
                          {"total_count", row["total"]},
                          {"unread_count", row["unread"]}};
    }
    return list;
  }));
}

/// What has come in since the last time, by sender. A client that knows nothing yet also gets the last word of
/// each conversation, so that its list is complete.
static Answer news(const Asked& asked) {
  if (asked.world.options.isAlive) live(asked.world, asked.me);
  const qint64 since = asked.number("since_id");
  QJsonArray list;
  qint64 newest = since;
  for (const Row& row : asked.db().rows(partners + "order by last", {asked.me})) {
    const Rows fresh =
        asked.db().rows(since ? "select * from messages where receiver = ?1 and sender = ?2 and receiver_kept and "
                                "id > ?3 order by id"
                              : "select * from messages where" + between +
                                    "and (id = ?3 or (receiver = ?1 and not is_read)) order by id",
                        {asked.me, row["other"], since ? since : row.number("last")});
    if (fresh.isEmpty()) continue;
    newest = std::max(newest, fresh.last().number("id"));
    list << QJsonObject{{"contact_summary", person(asked, row["other"])},
                        {"messages", messagesFrom(asked, fresh)},
                        {"create_time", dateText(fresh.last().number("at"))},
                        {"ishavenew", "yes"}};
  }
  return done(QJsonObject{{"since_id", newest}, {"my_summary", person(asked, asked.me)}, {"list", list}});
}

/// Why I may not write to them; empty: I may.
static QString objection(const Asked& asked, const QString& to) {
  const QJsonObject other = person(asked, to);
  if (other.isEmpty() || to == asked.me) return asked.say("There is nobody like that.", "没有这个用户");
  const bool closed = other["is_sendmsg_limited"].toBool() && other["is_being_followed"].toString() != "true";
  if (closed || other["is_being_blocked"].toString() == "true")
    return asked.say("This person doesn't take messages from you.", "对方设置了权限，无法发送私信");
  return {};
}

static Answer send(const Asked& asked) {
  const QString to = asked.text("receiver_id"), content = asked.text("content");
  const File* voice = asked.file("audio/");
  if (const QString no = objection(asked, to); !no.isEmpty()) return refused(no);
  if (content.isEmpty() && !voice) return refused(asked.say("There is nothing to say.", "内容不能为空"));
  const QString audio = voice ? asked.world.media.keep(voice->bytes, false) : QString();
  const qint64 id = message(asked.world, asked.me, to, content, audio, int(asked.number("audio_length")));
  return done(
      QJsonObject{{"is_success", "success"},
                  {"message", messageFrom(asked, asked.db().row("select * from messages where id = ?", {id}))}});
}

static Answer write(const Asked& asked) {
  for (const QString& to : asked.list("list")) {
    if (const QString no = objection(asked, to); !no.isEmpty()) return refused(no);
    message(asked.world, asked.me, to, asked.text("body"));
  }
  return done();
}

static Answer deleteConversation(const Asked& asked) {
  const Values both{asked.me, asked.text("userid")};
  asked.db().change("update messages set sender_kept = 0 where sender = ? and receiver = ?", both);
  asked.db().change("update messages set receiver_kept = 0 where receiver = ? and sender = ?", both);
  return done();
}

static Answer deleteReminders(const Asked& asked) {
  for (const QString& id : asked.list("list"))
    asked.db().change("delete from reminders where id = ? and person = ?", {id, asked.me});
  return done();
}

static QJsonObject reminderFrom(const Asked& asked, const Row& row) {
  // How the rows of the message centre name what happened.
  static const QMap<Kind, int> operations = {
      {Kind::Follow, 1},  {Kind::Like, 2},    {Kind::Comment, 3}, {Kind::Recommendation, 4}, {Kind::Forward, 5},
      {Kind::Mention, 6}, {Kind::Outside, 7}, {Kind::Reply, 8},   {Kind::Notice, 9},         {Kind::Favorite, 2}};
  const Kind kind = Kind(row.number("kind"));
  const QJsonObject about = row["post"].isEmpty() ? QJsonObject() : post(asked, row["post"]);
  const Row said = asked.db().row("select * from comments where id = ?", {row["comment"]});
  const Row quoted = asked.db().row("select * from comments where id = ?", {said["answers"]});
  QJsonObject sender = person(asked, row["actor"]);
  const QJsonValue isFollowed = sender.take("is_follow");  // reminders say it themselves
  QJsonObject quote{{"comment_id", said["id"]}};           // what an answer to this reminder would answer
  if (!quoted.isEmpty()) {
    quote["content"] = quoted["content"];
    quote["audio"] = clip(asked, quoted["audio"]);
    quote["audio_length"] = quoted["audio_length"];
  }
  const QString phrase = kind == Kind::Like     ? asked.say("likes your photo", "喜欢了你的照片")
                         : kind == Kind::Follow ? asked.say("now follows you", "关注了你")
                                                : row["content"];
  return {{"id", row["id"]},
          {"operation_type", operations[kind]},
          {"sender_summary", sender},
          {"receiver_summary", person(asked, asked.me)},
          {"from_is_follow", isFollowed},
          {"title", ""},
          {"content", phrase},
          {"is_read", row["is_read"]},
          {"create_time", dateText(row["at"].toLongLong())},
          {"since_id", row["id"]},
          {"place_id", row["post"].isEmpty() ? "0" : row["post"]},
          {"place_summary", about},
          {"thumbnail_url", about["s_thumbnail_url"]},
          {"place_audio", about["audio"]},
          {"place_audio_length", about["audio_length"]},
          {"place_video", about["video"]},
          {"place_video_length", about["video_length"]},
          {"ext_type", said["audio"].isEmpty() ? "0" : "2"},
          {"audio", clip(asked, said["audio"])},
          {"audio_length", said["audio_length"]},
          {"ext_content", QJsonObject{{"quote", quote}}}};
}

/// A comment from an outside service, as an answer to it needs it.
static QJsonObject outsideReminderFrom(const Asked& asked, const Row& row) {
  const Row said = asked.db().row("select * from outside_comments where id = ?", {row["content"]});
  QJsonObject reminder = reminderFrom(asked, row);
  reminder["sender_summary"] = QJsonObject{
      {"id", ""}, {"display_name", said["name"]}, {"thumbnail_url", picture(asked, "cut-" + said["id"], 160)}};
  reminder["content"] = said["content"];
  reminder["ext_type"] = said["service"] == "qq" ? "5" : "1";
  reminder["ext_content"] =
      QJsonObject{{"weibo_id", said["post"]}, {"comment_id", said["id"]}, {"third_user_name", said["name"]}};
  return reminder;
}

/// The filter has a place for each kind: "1" leaves it out. What is listed counts as read.
static Answer reminders(const Asked& asked) {
  QStringList kinds;
  const QStringList filter = asked.list("is_need_filtrate");
  for (int kind = 0; kind <= int(Kind::Favorite); ++kind)
    if (filter.value(kind) != "1") kinds << QString::number(kind);
  const QString which = " person = ? and kind in (" + kinds.join(',') + ") ";
  const qint64 below = asked.number("since_id");
  const int count = std::clamp(int(asked.number("num")), 1, 50);
  const Rows rows = asked.db().rows(
      "select * from reminders where" + which + "and (? = 0 or id < ?) order by id desc limit ? offset ?",
      {asked.me, below, below, count + 1, below ? 0 : int(asked.number("offset"))});
  QJsonArray list;
  for (const Row& row : rows.mid(0, count))
    list << (Kind(row.number("kind")) == Kind::Outside ? outsideReminderFrom : reminderFrom)(asked, row);
  asked.db().change("update reminders set is_read = 1 where" + which, {asked.me});
  return done(QJsonObject{{"list", list},
                          {"total", asked.db().text("select count(*) from reminders where" + which, {asked.me})},
                          {"since_id", list.isEmpty() ? "" : list.last()["id"].toString()},
                          {"havenextpage", rows.size() > count}});
}

static qint64 unseen(const Asked& asked, const char* table, const char* whose) {
  const QString query =
      "select count(*) from %1 where %2 = ?1 and at > coalesce("
      "(select value from settings where person = ?1 and name = ?2), 0) + 0";
  return asked.db().number(query.arg(table, whose), {asked.me, QString(table) + "_seen"});
}

static QString unread(const Asked& asked, const char* kinds) {
  return asked.db().text(
      QString("select count(*) from reminders where person = ? and not is_read and kind in (%1)").arg(kinds),
      {asked.me});
}

/// The heartbeat: what is new anywhere. The same command brings crash reports.
static Answer poll(const Asked& asked) {
  if (asked.has("log")) {
    const QString log =
        asked.data["log"].isObject() ? asked.data["log"].toObject()["detail"].toString() : asked.text("log");
    keepReport(asked, "crash", log);
    return done();
  }
  if (asked.world.options.isAlive) live(asked.world, asked.me);
  const qint64 shown = asked.number("from_date");
  const qint64 newest = asked.db().number(
      "select max(id) from posts where person in (select whom from follows where who = ?)", {asked.me});
  QJsonObject fan;
  const qint64 fans = unseen(asked, "follows", "whom");
  if (fans > 0) {
    const QJsonObject last =
        people(asked, "join follows f on f.who = p.id where f.whom = ?1 order by f.at desc limit 1")
            .first()
            .toObject();
    fan = {{"thumbnail_url", last["thumbnail_url"]},
           {"display_name", last["display_name"]},
           {"type", "1"},
           {"user_id", last["id"]}};
  }
  const QJsonArray systemTags = quickTexts()["tag_list"].toArray();
  QJsonObject news{
      {"is_new_event", shown > 0 && newest > shown},
      {"unread_good", unread(asked, "0")},
      {"unread_at", unread(asked, "4")},
      {"unread_comment", unread(asked, "2, 6")},
      {"unread_notice", unread(asked, "1, 3, 5, 7, 8, 9")},
      {"new_visitors_num", unseen(asked, "visits", "host")},
      {"new_fans_count", fans},
      {"tags_version", "1"},
      {"tags",
       QJsonArray{QJsonObject{{"tag_type", "user_tag_list"}, {"order", "2"}},
                  QJsonObject{{"tag_type", "activity_tag_list"}, {"order", "1"}, {"tag_list", activityTags()}},
                  QJsonObject{{"tag_type", "system_tag_list"}, {"order", "3"}, {"tag_list", systemTags}}}},
      {"new_flash_adv_version", launchAdVersion(asked)},
      {"new_filter", "1"},
      {"tips_addplace", asked.say("Say something about it...", "说点什么吧…")},
      {"tips_forward", asked.say("Why are you sharing it?", "说说分享的理由…")},
      {"photo_audio_length", "30"},
      {"comment_audio_length", "30"},
      {"is_connection_changed", "false"}};
  if (!fan.isEmpty()) news["new_fan"] = fan;
  return done(news);
}

/// The left drawer's page.
static Answer drawer(const Asked& asked) {
  const int visitors = std::clamp(int(asked.number("visitor_num")), 0, 20);
  return done(QJsonObject{
      {"user", person(asked, asked.me)},
      {"visitors",
       QJsonObject{
           {"list", people(asked, "join visits v on v.guest = p.id where v.host = ?1 order by v.at desc limit ?",
                           {visitors})}}},
      {"new_visitors_num", unseen(asked, "visits", "host")},
      {"advs", QJsonObject{{"list", advertisements(asked, int(asked.number("adv_num")))}}}});
}

const Commands messageCommands = {
    {"v2_message_conversation", {conversation}},
    {"v2_message_contactlist", {contactList}},
    {"v2_message_newconversation", {news}},
    {"v2_message_sendconversation", {send}},
    {"message_write", {write}},
    {"message_deleteall", {deleteConversation}},
    {"message_delete", {deleteReminders}},
    {"v2_message_remindlist", {reminders}},
    {"message_havenewmsg", {poll}},
    {"v2_message_newmsg", {drawer}},
};

}  // namespace standin
