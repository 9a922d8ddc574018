#include "standin/deeds.h"

#include <QRegularExpression>

#include "standin/phrasebook.h"

namespace standin {

static QVariant idOrNull(const QString& id) { return id.isEmpty() ? QVariant() : id; }

static void remind(World& world, const QString& person, Kind kind, const QString& actor, qint64 at,
                   const QString& post = {}, const QString& comment = {}, const QString& content = {}) {
  if (person.isEmpty() || person == actor) return;
  world.database.add("reminders", {{"person", person},
                                   {"kind", int(kind)},
                                   {"actor", actor},
                                   {"post", idOrNull(post)},
                                   {"comment", idOrNull(comment)},
                                   {"content", content},
                                   {"at", at}});
}

static QStringList named(const QString& text, const char* pattern) {
  QStringList found;
  auto each = QRegularExpression(pattern, QRegularExpression::UseUnicodePropertiesOption).globalMatch(text);
  while (each.hasNext()) found << each.next().captured(1);
  found.removeDuplicates();
  return found;
}

static void remindMentioned(World& world, const QString& actor, const QString& text, qint64 at,
                            const QString& post, const QString& comment) {
  for (const QString& name : named(text, "@([\\w-]+)"))
    remind(world, world.database.text("select id from people where name = ?", {asWritten(name)}), Kind::Mention,
           actor, at, post, comment, text);
}

static QString authorOf(World& world, const QString& post) {
  return world.database.text("select person from posts where id = ?", {post});
}

qint64 post(World& world, const Post& post, qint64 at) {
  if (!at) at = world.now();
  const qint64 id = world.database.add("posts", {{"person", post.person},
                                                 {"caption", post.caption},
                                                 {"picture", post.picture},
                                                 {"video", post.video},
                                                 {"video_length", post.videoLength},
                                                 {"audio", post.audio},
                                                 {"audio_length", post.audioLength},
                                                 {"lat", post.lat},
                                                 {"lon", post.lon},
                                                 {"place", post.place},
                                                 {"effect", post.effect},
                                                 {"platform", post.platform},
                                                 {"at", at}});
  for (const QString& tag : post.tags + named(post.caption, "#([^\\s#@\\[\\],，。]+)#"))
    world.database.change("insert or ignore into tags values (?, ?)", {id, asWritten(tag)});
  remindMentioned(world, post.person, post.caption, at, QString::number(id), {});
  return id;
}

qint64 comment(World& world, const Comment& comment, qint64 at) {
  if (!at) at = world.now();
  Database& db = world.database;
  const qint64 id = db.add(
      "comments", {{"post", comment.post},
                   {"person", comment.person},
                   {"content", comment.content},
                   {"audio", comment.audio},
                   {"audio_length", comment.audioLength},
                   {"answers", idOrNull(db.text("select id from comments where id = ?", {comment.replyTo}))},
                   {"at", at}});
  const QString made = QString::number(id);
  const QString answered = db.text("select person from comments where id = ?", {comment.replyTo});
  const QString author = authorOf(world, comment.post);
  remind(world, answered, Kind::Reply, comment.person, at, comment.post, made, comment.content);
  if (author != answered)
    remind(world, author, Kind::Comment, comment.person, at, comment.post, made, comment.content);
  remindMentioned(world, comment.person, comment.content, at, comment.post, made);
  return id;
}

void outsideComment(World& world, const QString& post, const QString& service, const QString& name,
                    const QString& content, qint64 at) {
  if (!at) at = world.now();
  const qint64 id =
      world.database.add("outside_comments",
                         {{"post", post}, {"service", service}, {"name", name}, {"content", content}, {"at", at}});
  const QString author = authorOf(world, post);
  // Nobody here wrote it: the reminder stands under its receiver's name and holds the comment's number.
  world.database.add("reminders", {{"person", author},
                                   {"kind", int(Kind::Outside)},
                                   {"actor", author},
                                   {"post", post},
                                   {"content", QString::number(id)},
                                   {"at", at}});
}

bool like(World& world, const QString& who, const QString& post, qint64 at) {
  if (!at) at = world.now();
  if (!world.database.change("insert or ignore into likes values (?, ?, ?)", {post, who, at})) return false;
  remind(world, authorOf(world, post), Kind::Like, who, at, post);
  return true;
}

void unlike(World& world, const QString& who, const QString& post) {
  world.database.change("delete from likes where post = ? and person = ?", {post, who});
  world.database.change("delete from reminders where post = ? and actor = ? and kind = ?",
                        {post, who, int(Kind::Like)});
}

bool follow(World& world, const QString& who, const QString& whom, qint64 at) {
  if (!at) at = world.now();
  if (who == whom || !world.database.change("insert or ignore into follows values (?, ?, ?)", {who, whom, at}))
    return false;
  remind(world, whom, Kind::Follow, who, at);
  return true;
}

void unfollow(World& world, const QString& who, const QString& whom) {
  world.database.change("delete from follows where who = ? and whom = ?", {who, whom});
}

void visit(World& world, const QString& guest, const QString& host, qint64 at) {
  if (guest.isEmpty() || guest == host) return;
  world.database.change("insert or replace into visits values (?, ?, ?)", {host, guest, at ? at : world.now()});
}

void forward(World& world, const QString& who, const QString& post, const QString& content, qint64 at) {
  if (!at) at = world.now();
  world.database.change("update posts set forwards = forwards + 1 where id = ?", {post});
  remind(world, authorOf(world, post), Kind::Forward, who, at, post, {}, content);
}

void notice(World& world, const QString& whom, const QString& from, const QString& content, qint64 at) {
  remind(world, whom, Kind::Notice, from, at ? at : world.now(), {}, {}, content);
}

qint64 message(World& world, const QString& from, const QString& to, const QString& content, const QString& audio,
               int audioLength, qint64 at) {
  return world.database.add("messages", {{"sender", from},
                                         {"receiver", to},
                                         {"content", content},
                                         {"audio", audio},
                                         {"audio_length", audioLength},
                                         {"at", at ? at : world.now()}});
}

}  // namespace standin
