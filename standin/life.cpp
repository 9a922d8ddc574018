#include "standin/deeds.h"
#include "standin/seed/texts.h"

namespace standin {
namespace {

struct Scene {
  World& world;
  QString me, other;  // who somebody else is this time
  QString post;       // the user's newest
  QString words;
};

void liking(const Scene& now) { like(now.world, now.other, now.post); }
void commenting(const Scene& now) { comment(now.world, {now.other, now.post, now.words}); }
void following(const Scene& now) {
  const QString query =
      "select id from people where id != ?1 and id not in (select who from follows where whom = ?1)";
  follow(now.world, now.world.database.text(query, {now.me}), now.me);
}
void forwarding(const Scene& now) { forward(now.world, now.other, now.post, now.words); }
void noticing(const Scene& now) { notice(now.world, now.me, "9", "本周话题：#秋天#，等你来拍 [撒花]"); }
void writing(const Scene& now) { message(now.world, now.other, now.me, now.words); }

void commentingOutside(const Scene& now) {
  const QString name = now.world.database.text("select name from people where id = ?", {now.other});
  outsideComment(now.world, now.post, now.other.toInt() % 2 ? "sina" : "qq", name, now.words);
}

void mentioning(const Scene& now) {
  const QString name = now.world.database.text("select name from people where id = ?", {now.me});
  const QString post = now.world.database.text("select max(id) from posts where person = ?", {now.other});
  if (!post.isEmpty()) comment(now.world, {now.other, post, '@' + name + ' ' + now.words});
}

constexpr struct {
  int after;  // seconds since the one before
  bool needsPost;
  void (*happen)(const Scene&);
} happenings[] = {{30, true, liking},      {30, true, commenting},        {40, false, following},
                  {60, false, mentioning}, {60, true, commentingOutside}, {60, true, liking},
                  {60, false, noticing},   {60, true, forwarding},        {60, false, writing},
                  {60, true, commenting},  {60, true, commentingOutside}, {600, true, liking}};

}  // namespace

void live(World& world, const QString& me, bool hurries) {
  Database& db = world.database;
  const auto known = [&](const char* name) {
    return db.text("select value from settings where person = ? and name = ?", {me, name});
  };
  const auto keep = [&](const char* name, qint64 value) {
    db.change("insert or replace into settings values (?, ?, ?)", {me, name, value});
  };
  if (known("lived_at").isEmpty() && !hurries) return keep("lived_at", world.now());
  const int step = known("lived").toInt();
  const auto& next = happenings[size_t(step) % std::size(happenings)];
  if (!hurries && world.now() < known("lived_at").toLongLong() + next.after) return;

  keep("lived_at", world.now());
  keep("lived", step + 1);
  const QString post = db.text("select max(id) from posts where person = ?", {me});
  const QString other =
      db.text("select id from people where id != ? order by (id * 7 + ?) % 31 limit 1", {me, step * 5});
  if (!next.needsPost || !post.isEmpty())
    next.happen({world, me, other, post, texts::remarks[step % texts::remarks.size()]});
}

}  // namespace standin
