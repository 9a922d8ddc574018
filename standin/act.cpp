#include "standin/deeds.h"
#include "standin/server.h"

namespace standin {

/// A person by id, account or name.
static QString find(World& world, const QJsonValue& who) {
  const QString said = who.isDouble() ? QString::number(who.toInt()) : who.toString();
  return world.database.text("select id from people where id = ?1 or ?1 in (account, name) order by id limit 1",
                             {said});
}

static QString text(const QJsonObject& what, const char* key, const QString& otherwise = {}) {
  const QJsonValue value = what[QLatin1String(key)];
  return value.isDouble() ? QString::number(value.toInt()) : value.toString(otherwise);
}

QJsonObject act(World& world, const QJsonObject& what) {
  const QString deed = text(what, "do"), who = find(world, what["who"]), whom = find(world, what["whom"]);
  const QString newest = world.database.text("select max(id) from posts where ?1 = '' or person = ?1", {whom});
  const QString about = text(what, "post", newest), words = text(what, "text", "你好 [微笑]");
  const int seconds = what["seconds"].toInt();
  const QString voice = seconds > 0 ? "tune-1" : "";
  if (who.isEmpty()) return {{"ok", false}, {"why", "nobody is called that"}};

  Database::Transaction change(world.database);
  qint64 id = 0;
  if (deed == "post") {
    Post made{who, words, QString("cut-%1").arg(about.toLongLong() + 1)};
    made.audio = voice;
    made.audioLength = seconds;
    id = post(world, made);
  } else if (deed == "comment") {
    id = comment(world, {who, about, seconds > 0 ? QString() : words, voice, seconds, text(what, "comment")});
  } else if (deed == "like") {
    like(world, who, about);
  } else if (deed == "unlike") {
    unlike(world, who, about);
  } else if (deed == "forward") {
    forward(world, who, about, words);
  } else if (deed == "message" && !whom.isEmpty()) {
    id = message(world, who, whom, seconds > 0 ? QString() : words, voice, seconds);
  } else if (deed == "follow" && !whom.isEmpty()) {
    follow(world, who, whom);
  } else if (deed == "unfollow" && !whom.isEmpty()) {
    unfollow(world, who, whom);
  } else if (deed == "visit" && !whom.isEmpty()) {
    visit(world, who, whom);
  } else if (deed == "notice" && !whom.isEmpty()) {
    notice(world, whom, who, words);
  } else if (deed == "live") {
    live(world, who, true);
  } else if (deed == "block" && !whom.isEmpty()) {
    world.database.change("insert or ignore into blocks values (?, ?)", {who, whom});
  } else if (deed == "delete") {
    world.database.change("delete from posts where id = ?", {about});
  } else {
    return {{"ok", false}, {"why", "this can't be done"}};
  }
  change.keep();
  return {{"ok", true}, {"id", QString::number(id)}, {"person", who}, {"post", about}};
}

}  // namespace standin
