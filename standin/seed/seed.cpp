#include <QRandomGenerator>
#include <functional>

#include "standin/deeds.h"
#include "standin/passwords.h"
#include "standin/seed/texts.h"

namespace standin {

using namespace texts;

constexpr qint64 minute = 60, hour = 60 * minute, day = 24 * hour;
constexpr int postCount = 560;

/// The same network each time, ending now. Everything is first planned and then done in the order of its time,
/// so that ids grow with time as in a network that really lived.
class Seeder {
 public:
  explicit Seeder(World& world) : world(world), now(world.now()), chance(20) {}

  void fill() {
    addPeople();
    addPlaces();
    planFollows();
    planPosts();
    planVisits();
    planTalks();
    std::stable_sort(plan.begin(), plan.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (const auto& [at, deed] : plan) deed(at);
    finish();
  }

 private:
  World& world;
  const qint64 now;
  QRandomGenerator chance;
  QList<std::pair<qint64, std::function<void(qint64)>>> plan;
  QHash<int, QString> posts;

  int any(int count) { return chance.bounded(count); }
  bool once(double share) { return chance.generateDouble() < share; }
  template <class List>
  auto oneOf(const List& list) {
    return list[any(int(list.size()))];
  }
  QString somebody() { return QString::number(1 + any(int(people.size()))); }
  qint64 ago(double days) { return now - 2 * minute - qint64(chance.generateDouble() * days * day); }
  qint64 after(qint64 at, qint64 within) {
    return at + 30 + qint64(chance.generateDouble() * std::min(within, now - at - 31));
  }

  void addPerson(const Person& person, const QString& secret, bool complete, bool interests) {
    const City& city = cities[person.city];
    const int number = int(world.database.number("select count(*) from people"));
    const QString verified = person.badge == ' ' ? "" : person.badge == 'o' ? "机构认证" : "Quarvo 推荐用户";
    const auto two = [this](int most) { return QString::number(1 + any(most)).rightJustified(2, '0'); };
    world.database.add("people", {{"account", person.account},
                                  {"phone", QString::number(13800000001 + number)},
                                  {"secret", secret},
                                  {"name", person.name},
                                  {"pinyin", person.pinyin},
                                  {"about", person.about},
                                  {"gender", QString(person.gender)},
                                  {"birthday", QString("%1-%2-%3").arg(1980 + any(22)).arg(two(12), two(28))},
                                  {"country", city.country},
                                  {"province", city.province},
                                  {"city", city.name},
                                  {"lat", city.lat + any(100) / 1500.0},
                                  {"lon", city.lon + any(100) / 1500.0},
                                  {"avatar", QString("cut-%1").arg(9000 + number * 13)},
                                  {"background", QString("cut-%1").arg(5000 + number * 11)},
                                  {"vip", person.badge == 'v'},
                                  {"star", person.badge == 's'},
                                  {"organization", person.badge == 'o'},
                                  {"verified", verified},
                                  {"complete", complete},
                                  {"has_interests", interests},
                                  {"joined", ago(900)},
                                  {"seen", once(0.2) ? now + 1000 * day : ago(6)}});  // some are always there
  }

  void addPeople() {
    const QString secret = sealed("quarvo1");
    for (const Person& person : people) addPerson(person, secret, true, true);
    addPerson({"xin", "新来的朋友", "xinlaidepengyou", 'F', 2, ' ', ""}, secret, true, false);
    addPerson({"half", "half", "half", 'M', 2, ' ', ""}, secret, false, true);
  }

  void addPlaces() {
    for (const Spot& spot : spots)
      world.database.add(
          "places", {{"name", spot.name}, {"city", cities[spot.city].name}, {"lat", spot.lat}, {"lon", spot.lon}});
  }

  void planFollow(const QString& who, const QString& whom, qint64 at) {
    plan << std::pair(at, [=, this](qint64 at) { follow(world, who, whom, at); });
  }

  void planFollows() {
    for (int who = 1; who <= people.size(); ++who) {
      if (who > 1 && once(0.8)) planFollow(QString::number(who), "1", ago(40));
      if (who > 1 && once(0.7)) planFollow("1", QString::number(who), ago(60));
      for (int i = 8 + any(16); i > 0; --i) planFollow(QString::number(who), somebody(), ago(90));
    }
  }

  QString caption(int cut) {
    const QString subject = world.pictures.subject(quint32(cut));
    QList<const char*> fitting;
    for (const Caption& caption : captions)
      if (caption.subject == subject || (!*caption.subject && once(0.12))) fitting << caption.text;
    return fitting.isEmpty() ? QString() : QString(oneOf(fitting));
  }

  Post newPost(int index) {
    const int cut = index * 13 + 3;  // all photographs, and neighbours show different ones
    Post made;
    made.person = index % 12 == 0 ? "1" : somebody();
    made.caption = caption(cut);
    made.picture = QString("cut-%1").arg(cut);
    if (index % 9 == 4) {
      made.audio = QString("tune-%1").arg(index);
      made.audioLength = Media::tuneLength(index);
    } else if (index % 17 == 8) {
      made.video = QString("film-%1").arg(cut);
      made.videoLength = Media::filmLength;
      made.picture = QString("still-%1").arg(cut);
    }
    const int city = people[made.person.toInt() - 1].city;
    QList<Spot> near;
    for (const Spot& spot : spots)
      if (spot.city == city) near << spot;
    const Spot spot = oneOf(near);
    if (once(0.8)) made.place = QString("%1 · %2").arg(cities[city].name, spot.name);
    made.lat = spot.lat + any(100) / 20000.0;
    made.lon = spot.lon + any(100) / 20000.0;
    made.platform = oneOf(QList<const char*>{"iPhone", "iPhone", "Android", "iPad"});
    if (once(0.4)) made.effect = oneOf(effects).id;
    return made;
  }

  void planPosts() {
    for (int index = 0; index < postCount; ++index) {
      const Post made = newPost(index);
      const qint64 at = now - 4 * minute - qint64(postCount - 1 - index) * 25 * day / postCount;
      plan << std::pair(at, [=, this](qint64 at) { posts[index] = QString::number(post(world, made, at)); });
      planEchoes(index, at, made.person == "1");
    }
  }

  void planEchoes(int index, qint64 at, bool own) {
    for (int i = any(own ? 25 : 14); i > 0; --i)
      plan << std::pair(after(at, 2 * day),
                        [=, this, who = somebody()](qint64 at) { like(world, who, posts[index], at); });
    for (int i = any(own ? 9 : 5); i > 0; --i) {
      Comment said{somebody(), {}, oneOf(remarks)};
      if (once(0.1)) {
        said.content = "";
        said.audioLength = Media::tuneLength(index + i);
        said.audio = QString("tune-%1").arg(index + i);
      }
      const bool answers = once(0.25);
      plan << std::pair(after(at, 3 * day), [=, this](qint64 at) {
        Comment made = said;
        made.post = posts[index];
        if (answers)
          made.replyTo = world.database.text("select max(id) from comments where post = ? and person != ?",
                                             {made.post, made.person});
        comment(world, made, at);
      });
    }
    if (once(0.05))
      plan << std::pair(after(at, day), [=, this, who = somebody()](qint64 at) {
        forward(world, who, posts[index], "分享给大家 [赞]", at);
      });
    if (once(0.08))
      plan << std::pair(after(at, day), [=, this](qint64 at) {
        world.database.change("insert or ignore into favorites values (?, 1, ?)", {posts[index], at});
      });
    if (own)
      for (const char* service : {"sina", "qq"})
        for (int i = any(4); i > 0; --i)
          plan << std::pair(
              after(at, day), [=, this, said = oneOf(remarks), name = oneOf(people).name](qint64 at) {
                outsideComment(world, posts[index], service, QString("微博 · %1").arg(name), said, at);
              });
  }

  void planVisits() {
    for (int host = 1; host <= people.size(); ++host)
      for (int i = host == 1 ? 45 : 5; i > 0; --i)
        plan << std::pair(
            ago(12), [=, this, guest = somebody()](qint64 at) { visit(world, guest, QString::number(host), at); });
    for (const char* text : {"欢迎来到 Quarvo！点一点相机，发出你的第一张照片吧",
                             "本周话题：#秋天#，等你来拍 [撒花]", "你的照片被选进了今日推荐 [鼓掌]"})
      plan << std::pair(ago(20), [=, this](qint64 at) { notice(world, "1", "9", text, at); });
  }

  void planTalks() {
    for (int i = 0; i < 24; ++i) {
      const QString other = QString::number(2 + i * 2 % int(people.size() - 1));
      const QList<const char*> talk = talks[i % talks.size()];
      qint64 at = ago(14);
      for (int line = 0; line < talk.size(); ++line) {
        const bool mine = line % 2 == 1;
        plan << std::pair(at, [=, this](qint64 at) {
          message(world, mine ? "1" : other, mine ? other : "1", talk[line], {}, 0, at);
        });
        at = after(at, 4 * minute);
      }
    }
  }

  void finish() {
    Database& db = world.database;
    // Only the newest of each kind still wait to be read.
    db.change(
        "update reminders set is_read = id not in (select id from (select id, row_number() over"
        " (partition by person, kind order by id desc) as place from reminders) where place <= 2)");
    db.change("update messages set is_read = id not in (select id from messages order by id desc limit 3)");
    db.change("update posts set plays = (select count(*) * 3 from likes where post = posts.id) where audio != ''");
    db.change(
        "insert or ignore into favorites select post, person, at from likes where person != 1 and post % 7 = 0");
    for (const char* table : {"follows", "visits"})
      db.change("insert into settings select id, ?, ? from people", {QString(table) + "_seen", now - 12 * hour});
    for (const char* tag : {"花开了", "山野", "咖啡时间"})
      db.change("insert into own_tags values (1, 'post', ?)", {tag});
    for (const char* tag : {"今日天空", "小动物"})
      db.change("insert into own_tags values (1, 'square', ?)", {tag});
  }
};

void seed(World& world) { Seeder(world).fill(); }

}  // namespace standin
