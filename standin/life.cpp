#include "standin/deeds.h"
#include "standin/seed/texts.h"

namespace standin {
namespace {

/// Who acts without being asked: nobody as whom somebody has logged in or soon will (the first), and nobody whom
/// the user (?1) has blocked.
const QString others =
    "select id from people where complete and id not in (1, ?1) and id not in (select person from sessions)"
    " and id not in (select whom from blocks where who = ?1) ";

struct Scene {
  World& world;
  QString me, other;  // who somebody else is this time
  QString post;       // the user's newest
  QString words;
};

void liking(const Scene& now) { like(now.world, now.other, now.post); }
void commenting(const Scene& now) { comment(now.world, {now.other, now.post, now.words}); }
/// Those first whom the user follows.
void following(const Scene& now) {
  const QString query = others +
                        "and id not in (select who from follows where whom = ?1)"
                        " order by id in (select whom from follows where who = ?1) desc, id limit 1";
  follow(now.world, now.world.database.text(query, {now.me}), now.me);
}
void forwarding(const Scene& now) { forward(now.world, now.other, now.post, now.words); }
void noticing(const Scene& now) { notice(now.world, now.me, "9", "本周话题：#秋天#，等你来拍 [撒花]"); }
void writing(const Scene& now) {
  const QString words = "今天拍了好多照片，你呢？";
  const QString query = "select 1 from messages where receiver = ? and content = ?";
  if (now.world.database.text(query, {now.me, words}).isEmpty()) message(now.world, now.other, now.me, words);
}

/// Nobody there knows a newcomer who has linked no service.
void commentingOutside(const Scene& now) {
  const QString query =
      "select 1 from people where id = ?1 and joined > ?2"
      " and not exists (select 1 from outside where person = ?1 and linked)";
  if (!now.world.database.text(query, {now.me, now.world.now() - 86400}).isEmpty()) return;
  const QString name = now.world.database.text("select name from people where id = ?", {now.other});
  outsideComment(now.world, now.post, now.other.toInt() % 2 ? "sina" : "qq", name, now.words);
}

void mentioning(const Scene& now) {
  const QString name = now.world.database.text("select name from people where id = ?", {now.me});
  const QString post = now.world.database.text("select max(id) from posts where person = ?", {now.other});
  if (!post.isEmpty()) comment(now.world, {now.other, post, '@' + name + " 下次一起去拍吧"});
}

constexpr struct {
  int after;  // seconds since the one before
  bool needsPost;
  void (*happen)(const Scene&);
} happenings[] = {
    {40, false, following},        {60, false, mentioning}, {60, true, liking},   {60, true, commentingOutside},
    {60, false, noticing},         {60, true, forwarding},  {60, false, writing}, {60, true, commenting},
    {60, true, commentingOutside}, {60, true, liking}};

/// What the user does is noticed, and answered once.
class Answers {
 public:
  Answers(World& world, const QString& me, bool hurries) : world(world), me(me), hurries(hurries) {}

  void give() {
    welcome();
    toMessages();
    toComments();
    toPhotograph();
  }

 private:
  World& world;
  const QString me;
  const bool hurries;

  qint64 ago(int seconds) const { return world.now() - (hurries ? 0 : seconds); }
  qint64 longAgo() const { return world.now() - 900; }  // what lies further back was seen at the time
  QString friendly() {
    return world.database.text(
        others + "order by id in (select whom from follows where who = ?1) desc, (id * 7 + ?1) % 31 limit 1",
        {me});
  }

  void welcome() {
    const QString query =
        "select 1 from people where id = ?1 and joined between ?2 and ?3"
        " and not exists (select 1 from messages where receiver = ?1)";
    if (!world.database.text(query, {me, longAgo(), ago(30)}).isEmpty())
      message(world, friendly(), me, "欢迎来到这里！等着看你的第一张照片 [微笑]");
  }

  void toMessages() {
    const QString query =
        "select receiver, content from messages said where sender = ?1 and at between ?2 and ?3"
        " and receiver in (" +
        others +
        ") and not exists (select 1 from messages where id > said.id"
        " and (sender = ?1 and receiver = said.receiver or sender = said.receiver and receiver = ?1))";
    for (const Row& said : world.database.rows(query, {me, longAgo(), ago(5)})) {
      const int turn = int(world.database.number("select count(*) from messages where sender = ? and receiver = ?",
                                                 {me, said["receiver"]}));
      const bool asks = said["content"].contains('?') || said["content"].contains(u'？');
      message(world, said["receiver"], me,
              asks ? "我正在外面拍照，晚点慢慢告诉你！" : texts::answers[(turn - 1) % texts::answers.size()]);
    }
  }

  /// By whoever was answered, or else whose photograph it is.
  void toComments() {
    const QString query =
        "select * from (select said.id, said.post, coalesce(answered.person, posts.person) as other"
        " from comments said join posts on posts.id = said.post"
        " left join comments answered on answered.id = said.answers"
        " where said.person = ?1 and said.at between ?2 and ?3) said where other in (" +
        others +
        ") and not exists (select 1 from comments where post = said.post and person = said.other and id > "
        "said.id)";
    for (const Row& said : world.database.rows(query, {me, longAgo(), ago(15)}))
      comment(world, {said["other"], said["post"], "谢谢你！[开心]", {}, 0, said["id"]});
  }

  void toPhotograph() {
    const Row post = world.database.row(
        "select id, at, (select count(*) from posts where person = ?1) as count,"
        " exists (select 1 from likes where post = posts.id) as is_liked,"
        " exists (select 1 from comments where post = posts.id) as is_discussed"
        " from posts where person = ?1 and at > ?2 order by id desc limit 1",
        {me, longAgo()});
    if (post.isEmpty()) return;
    if (!post.flag("is_liked") && post.number("at") <= ago(5)) like(world, friendly(), post["id"]);
    if (!post.flag("is_discussed") && post.number("at") <= ago(10))
      comment(world,
              {friendly(), post["id"], post.number("count") == 1 ? "第一张就这么好看！欢迎你 [鼓掌]" : "好美！"});
  }
};

constexpr int quietLater = 600;  // who has met something of each kind is left in peace for that long

}  // namespace

void live(World& world, const QString& me, bool hurries) {
  Answers(world, me, hurries).give();
  Database& db = world.database;
  const auto known = [&](const char* name) {
    return db.text("select value from settings where person = ? and name = ?", {me, name});
  };
  const auto keep = [&](const char* name, qint64 value) {
    db.change("insert or replace into settings values (?, ?, ?)", {me, name, value});
  };
  if (known("lived_at").isEmpty() && !hurries) return keep("lived_at", world.now());
  const QString post = db.text("select max(id) from posts where person = ?", {me});
  int step = known("lived").toInt();
  const auto next = [&] { return happenings[size_t(step) % std::size(happenings)]; };
  while (post.isEmpty() && next().needsPost) ++step;
  const int after = step < int(std::size(happenings)) ? next().after : quietLater;
  if (!hurries && world.now() < known("lived_at").toLongLong() + after) return;

  const QString other = db.text(others + "order by (id * 7 + ?2) % 31 limit 1", {me, step * 5});
  if (!other.isEmpty()) next().happen({world, me, other, post, texts::remarks[step % texts::remarks.size()]});
  keep("lived_at", world.now());
  keep("lived", step + 1);
}

}  // namespace standin
