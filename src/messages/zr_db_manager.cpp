#include "messages/zr_db_manager.h"

#include <QJsonDocument>
#include <QSet>
#include <chrono>
#include <mutex>

#include "core/account.h"
#include "core/reply.h"
#include "core/session_info.h"

namespace {

constexpr qsizetype mostMessages = 50;
constexpr size_t mostConversations = 201;
constexpr auto columns = "peopleid, peopledata, createtime, ishavenew, content, newnum";
constexpr auto unsentColumns = "number, peopleid, name, content, audiolength, filename, after, failed, others";

QString now() {
  using namespace std::chrono;
  const auto since1970 = duration_cast<microseconds>(system_clock::now().time_since_epoch());
  return QString::number(double(since1970.count()) / 1e6, 'f', 6);
}

template <class Json>
QByteArray bytes(const Json& json) {
  return QJsonDocument(json).toJson(QJsonDocument::Compact);
}

enum Failure { None, Refused, Unanswered };

PMUserDB record(const QVariantList& row) {
  PMUserDB known(QJsonDocument::fromJson(row[1].toByteArray()).object());
  known.uid = row[0].toString();
  known.createtime = row[2].toString();
  known.ishavenew = row[3].toString();
  known.content = QJsonDocument::fromJson(row[4].toByteArray()).array();
  known.newnum = row[5].toInt();
  return known;
}

/// Puts in what isn't there yet, each message in its place, and answers with it. What is older than a full list
/// has had its time.
QJsonArray merge(QJsonArray& kept, const QJsonArray& more) {
  QSet<QString> known;
  for (const QJsonValue message : kept) known << reply::text(message, "id");
  const bool isFull = kept.size() >= mostMessages;
  QJsonArray added;
  for (const QJsonValue message : more) {
    const QString id = reply::text(message, "id");
    const qint64 place = messages::place(message);
    if (place > 0 && known.contains(id)) continue;
    qsizetype at = kept.size();
    while (place > 0 && at > 0 && messages::place(kept[at - 1]) > place) --at;
    if (at == 0 && isFull) continue;
    kept.insert(at, message);
    known << id;
    added.append(message);
  }
  return added;
}

UnsentMessage unsentFrom(const QVariantList& row) {
  return {row[0].toLongLong(),      row[1].toString(), row[2].toString(),
          row[3].toString(),        row[4].toInt(),    row[5].toString(),
          row[6].toString(),        row[7].toBool(),   row[8].toString().split(' ', Qt::SkipEmptyParts),
          row[7].toInt() == Refused};
}

}  // namespace

std::shared_ptr<ZRDBManager> ZRDBManager::of(const QString& userId) {
  static std::mutex lock;
  static QString user;
  static std::shared_ptr<ZRDBManager> manager;
  const std::lock_guard hold(lock);
  if (!manager || user != userId) manager = std::make_shared<ZRDBManager>(userId);
  user = userId;
  return manager;
}

std::shared_ptr<ZRDBManager> ZRDBManager::defaultDBManager() { return of(session().userID()); }

ZRDBManager::ZRDBManager(const QString& userId)
    : dataBase_(account::fileOf(userId, "photodatabase.sqlite")),
      isNew_(dataBase_.rows("select 1 from sqlite_master where name = 'people'").isEmpty()) {
  dataBase_.run(
      "CREATE TABLE IF NOT EXISTS people"
      "(peopleid TEXT, peopledata Text, createtime TEXT, ishavenew TEXT, content TEXT, newnum TEXT)");
  dataBase_.run(
      "CREATE TABLE IF NOT EXISTS unsent"
      "(number INTEGER PRIMARY KEY, peopleid TEXT, name TEXT, content TEXT, audiolength INTEGER, filename TEXT,"
      " after TEXT, failed INTEGER, others TEXT)");
}

// Writing

std::shared_ptr<void> ZRDBManager::deletion() {
  ++deleting_;
  return {nullptr, [self = shared_from_this()](void*) {
            ++self->edition_;
            --self->deleting_;
          }};
}

bool ZRDBManager::isCurrent(std::optional<int> asked) const {
  return !asked || (*asked >= 0 && *asked == edition());
}

bool ZRDBManager::add(PMUserDB news) {
  if (news.uid.isEmpty()) return true;  // nobody's messages can't be kept, now or later
  const std::optional<PMUserDB> known = row(news.uid);
  QJsonArray all = known ? known->content : QJsonArray();
  const QJsonArray added = merge(all, news.content);
  if (known && added.isEmpty()) return true;
  while (known && all.size() > mostMessages) all.removeFirst();
  news.content = all;
  news.newnum = news.countNew(added) + (known ? known->newnum : 0);
  news.createtime = now();
  return write(news);
}

bool ZRDBManager::insertPeople(const PMUserDB& news) {
  return dataBase_.together([&] { return add(news); });
}

bool ZRDBManager::insertPeople(const QJsonArray& entries, std::optional<int> edition) {
  return dataBase_.together([&] {
    return isCurrent(edition) && std::all_of(entries.begin(), entries.end(), [&](const QJsonValue& entry) {
             PMUserDB news(entry.toObject());
             news.ishavenew = "yes";
             return add(news);
           });
  });
}

ZRDBManager::Page ZRDBManager::insertPage(const PMUserDB& page, std::optional<int> edition) {
  Page result = Page::Kept;
  const bool isDone = dataBase_.together([&] {
    if (!isCurrent(edition)) return false;
    std::optional<PMUserDB> whole = row(page.uid);
    if (!whole || whole->content.isEmpty() || page.content.isEmpty()) return add(page);
    QJsonArray& kept = whole->content;
    const qint64 newest = messages::place(kept.last());
    if (messages::place(kept.first()) > messages::place(page.content.last())) {
      result = Page::Old;
      return true;
    }
    merge(kept, page.content);
    while (kept.size() > mostMessages) kept.removeFirst();
    if (messages::place(kept.last()) != newest) whole->createtime = now();
    return write(*whole);
  });
  return isDone ? result : Page::NotKept;
}

bool ZRDBManager::insertMessageWithPeopleId(const QString& id, const QJsonObject& message, qint64 number) {
  return dataBase_.together([&] {
    if (!dataBase_.run("delete from unsent where number = ?", {number}) ||
        !dataBase_.run("update unsent set others = others || ? where peopleid = ? and content = ?",
                       {reply::text(message, "id") + ' ', id, reply::text(message, "content", "")}))
      return false;
    std::optional<PMUserDB> whole = row(id);
    if (!whole) return true;  // fetched whole when it is opened next
    merge(whole->content, {message});
    whole->createtime = now();
    whole->newnum = 0;
    return write(*whole);
  });
}

bool ZRDBManager::removeNewIconWithPeopleId(const QString& id) {
  return dataBase_.run("update people set ishavenew = 'no', newnum = '0' where peopleid = ?", {id});
}

bool ZRDBManager::deletePeopleByID(const QString& id) {
  return dataBase_.together([&] {
    return dataBase_.run("delete from people where peopleid = ?", {id}) &&
           dataBase_.run("delete from unsent where peopleid = ?", {id});
  });
}

bool ZRDBManager::write(const PMUserDB& one) {
  return dataBase_.run("delete from people where peopleid = ?", {one.uid}) &&
         dataBase_.run(QString("insert into people (%1) values (?, ?, ?, ?, ?, ?)").arg(columns),
                       {one.uid, bytes(one.userdata), one.createtime, one.ishavenew, bytes(one.content),
                        QString::number(one.newnum)});
}

bool ZRDBManager::keepUnsent(const UnsentMessage& one) {
  const int failure = !one.hasFailed ? None : one.isRefused ? Refused : Unanswered;
  return dataBase_.run(
      QString("insert or replace into unsent (%1) values (?, ?, ?, ?, ?, ?, ?, ?, ?)").arg(unsentColumns),
      {one.number, one.receiverId, one.receiverName, one.content, one.audioLength, one.fileName, one.after,
       failure, one.others.isEmpty() ? QString("") : one.others.join(' ') + ' '});
}

bool ZRDBManager::forgetFailure(qint64 number) {
  return dataBase_.run("update unsent set failed = 0 where number = ?", {number});
}

QString ZRDBManager::dropUnsent(qint64 number) {
  const auto rows = dataBase_.rows("select filename from unsent where number = ?", {number});
  const bool isDropped = dataBase_.run("delete from unsent where number = ?", {number});
  return isDropped ? rows.value(0).value(0).toString() : QString();
}

// Reading

std::vector<UnsentMessage> ZRDBManager::getUnsent() const {
  std::vector<UnsentMessage> all;
  for (const auto& row : dataBase_.rows(QString("select %1 from unsent order by number").arg(unsentColumns)))
    all.push_back(unsentFrom(row));
  return all;
}

std::optional<PMUserDB> ZRDBManager::row(const QString& id) const {
  const auto rows = dataBase_.rows(QString("select %1 from people where peopleid = ?").arg(columns), {id});
  return rows.isEmpty() ? std::nullopt : std::optional(record(rows[0]));
}

int ZRDBManager::countUnread() const {
  return dataBase_.rows("select sum(newnum) from people").value(0).value(0).toInt();
}

PMUserDB ZRDBManager::getPeopleById(const QString& id) const { return row(id).value_or(PMUserDB()); }

/// By what was said last, not by what arrived last: a first answer brings old conversations after new ones.
std::vector<PMUserDB> ZRDBManager::getAllPeople() const {
  std::vector<PMUserDB> all;
  for (const auto& row : dataBase_.rows(QString("select %1 from people order by createtime desc").arg(columns))) {
    PMUserDB known = record(row);
    if (!known.content.isEmpty()) all.push_back(std::move(known));
  }
  std::ranges::stable_sort(all, std::greater(),
                           [](const PMUserDB& talk) { return messages::place(talk.content.last()); });
  if (all.size() > mostConversations) all.resize(mostConversations);
  return all;
}
