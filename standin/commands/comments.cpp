#include "standin/deeds.h"
#include "standin/records.h"

namespace standin {

static int wanted(const Asked& asked) { return std::clamp(int(asked.number("num")), 1, 50); }

static Answer list(const Asked& asked) {
  const qint64 below = asked.number("since_id");
  const int skip = below ? 0 : int(asked.number("offset"));
  return done(commentPage(asked, asked.text("place_id"), wanted(asked), below, skip));
}

/// Older clients and newer ones name the same things differently, and each waits for its own form of answer.
static Answer write(const Asked& asked) {
  const File* voice = asked.file("audio/");
  const QString id = asked.first({"place_id", "placeid", "id"});
  Comment made{asked.me, id, asked.first({"content", "comment"}).trimmed()};
  if (voice) made.audio = asked.world.media.keep(voice->bytes, false);
  if (!made.audio.isEmpty()) made.audioLength = int(asked.number("audio_length"));
  if (made.content.isEmpty() && made.audio.isEmpty())
    return refused(asked.say("There is nothing to say.", "内容不能为空"));
  const QString author = asked.db().text("select person from posts where id = ?", {id});
  if (author.isEmpty()) return refused(asked.say("This post is gone.", "这张照片已被删除"));
  if (asked.db().number("select count(*) from blocks where who = ? and whom = ?", {author, asked.me}))
    return refused(asked.say("You can't comment here.", "对方设置了权限，无法评论"));

  const QString answered = asked.first({"reply_user_id", "reply_uid"});
  if (!answered.isEmpty()) {
    made.replyTo = asked.text("comment_id");
    if (made.replyTo.isEmpty())
      made.replyTo = asked.db().text("select max(id) from comments where post = ? and person = ?", {id, answered});
  }
  comment(asked.world, made);
  const QJsonObject found = post(asked, id), comments = commentPage(asked, id, wanted(asked));
  QJsonObject counts;
  for (const char* count : {"comment_count", "forward_count", "good_count"}) counts[count] = found[count];
  QJsonObject answer = counts, older = counts;
  older["commentarray"] = comments["list"];
  answer["Comments"] = comments;
  answer["comments"] = older;
  return done(answer);
}

static Answer remove(const Asked& asked) {  // one's own, or those under one's own posts
  const int removed = asked.db().change(
      "delete from comments where id = ?1 and (person = ?2 or post in (select id from posts where person = ?2))",
      {asked.text("comment_id"), asked.me});
  return removed ? done(QJsonObject{{"is_success", "true"}})
                 : refused(asked.say("You can't delete this comment.", "无法删除这条评论"));
}

static Answer play(const Asked& asked) {
  asked.db().change("update comments set plays = plays + 1 where id = ?", {asked.text("comment_id")});
  return done(QJsonObject{{"is_success", "true"}});
}

static Answer outsideList(const Asked& asked) {
  const Values which{asked.text("place_id"), asked.text("type")};
  return done(
      page(asked, asked.db().number("select count(*) from outside_comments where post = ? and service = ?", which),
           [&](int limit, int offset) {
             QJsonArray list;
             const Rows rows = asked.db().rows(
                 "select * from outside_comments where post = ? and service = ? order by id desc limit ? offset ?",
                 which + Values{limit, offset});
             for (const Row& row : rows)
               list << QJsonObject{{"id", row["id"]},
                                   {"comment_id", row["id"]},
                                   {"weibo_id", row["post"]},
                                   {"link_id", row["post"]},
                                   {"content", row["content"]},
                                   {"create_time", dateText(row["at"].toLongLong())},
                                   {"avatar", picture(asked, "cut-" + row["id"], 160)},
                                   {"third_user_name", row["name"]},
                                   {"third_user_id", row["id"]},
                                   {"weibo_url", asked.world.address("/p/" + row["post"])},
                                   {"ntype", row["service"]},
                                   {"is_from_vellic", "false"}};
             return list;
           }));
}

static Answer outsideReply(const Asked& asked) {
  const QString service = asked.text("type").isEmpty() ? QString("sina") : asked.text("type");
  const QString name = asked.db().text("select name from people where id = ?", {asked.me});
  outsideComment(asked.world, asked.text("place_id"), service, name, asked.text("content"));
  return done(QJsonObject{{"is_success", "true"}});
}

const Commands commentCommands = {
    {"v2_place_commentlist", {list, Command::Anyone}},
    {"v2_place_comment", {write}},
    {"v2_place_replycomment", {write}},
    {"place_addcomment", {write}},
    {"place_replycomment", {write}},
    {"place_removecomment", {remove}},
    {"v2_place_commentplay", {play}},
    {"v2_place_thirdcommentslist", {outsideList, Command::Anyone}},
    {"v2_place_replythirdcomment", {outsideReply}},
    {"v2_place_replysinacomment", {outsideReply}},
};

}  // namespace standin
