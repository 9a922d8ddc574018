#include "messages/zr_db_manager.h"

#include <QDateTime>
#include <QJsonDocument>
#include <chrono>
#include <mutex>

#include "core/reply.h"
#include "core/session_info.h"
#include "core/strings.h"
#include "kit/files.h"

namespace {

constexpr qsizetype mostMessages = 50;
constexpr size_t mostConversations = 201;
constexpr auto columns = "peopleid, peopledata, createtime, ishavenew, content, newnum";

QString now() {
  using namespace std::chrono;
  const auto since1970 = duration_cast<microseconds>(system_clock::now().time_since_epoch());
  return QString::number(double(since1970.count()) / 1e6, 'f', 6);
}

template <class Json>
QByteArray bytes(const Json& json) {
  return QJsonDocument(json).toJson(QJsonDocument::Compact);
}

PMUserDB record(const QVariantList& row) {
  PMUserDB known(QJsonDocument::fromJson(row[1].toByteArray()).object());
  known.uid = row[0].toString();
  known.createtime = row[2].toString();
  known.ishavenew = row[3].toString();
  known.content = QJsonDocument::fromJson(row[4].toByteArray()).array();
  known.newnum = row[5].toInt();
  return known;
}

qsizetype find(const QJsonArray& messages, const QJsonValue& message) {
  const QString id = reply::text(message, "id");
  for (qsizetype i = 0; !id.isEmpty() && i < messages.size(); ++i)
    if (reply::text(messages[i], "id") == id) return i;
  return -1;
}

/// Puts in what isn't there, beside the neighbours that are, and answers with it. What is older than a full list
/// has had its time.
QJsonArray merge(QJsonArray& kept, const QJsonArray& more) {
  qsizetype at = kept.size();
  for (const QJsonValue message : more)
    if (const qsizetype known = find(kept, message); known >= 0) {
      at = known;
      break;
    }
  const bool isFull = kept.size() >= mostMessages;
  QJsonArray added;
  for (const QJsonValue message : more) {
    const qsizetype known = find(kept, message);
    if (known < 0 && at == 0 && isFull) continue;
    if (known < 0) kept.insert(at, message), added.append(message);
    at = (known < 0 ? at : known) + 1;
  }
  return added;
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
    : dataBase_(kit::documentsFolder() + '/' + core::encodeToPercentEscapeString(userId) +
                "photodatabase.sqlite") {
  dataBase_.run(
      "CREATE TABLE IF NOT EXISTS people"
      "(peopleid TEXT, peopledata Text, createtime TEXT, ishavenew TEXT, content TEXT, newnum TEXT)");
}

// Writing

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

bool ZRDBManager::insertPeople(const QJsonArray& entries) {
  return dataBase_.together([&] {
    return std::all_of(entries.begin(), entries.end(), [&](const QJsonValue& entry) {
      PMUserDB news(entry.toObject());
      news.ishavenew = "yes";
      return add(news);
    });
  });
}

bool ZRDBManager::insertMessageWithPeopleId(const messages::Peer& peer, const QJsonObject& message) {
  return dataBase_.together([&] {
    PMUserDB whole = row(peer.id).value_or(
        PMUserDB({{"contact_summary", QJsonObject{{"id", peer.id}, {"display_name", peer.name}}}}));
    merge(whole.content, {message});
    whole.userdata["messages"] = whole.content;
    whole.createtime = now();
    whole.newnum = 0;
    return write(whole);
  });
}

bool ZRDBManager::removeNewIconWithPeopleId(const QString& id) {
  return dataBase_.together([&] {
    std::optional<PMUserDB> known = row(id);
    if (!known) return true;
    known->userdata["messages"] = known->content;
    known->ishavenew = "no";
    known->newnum = 0;
    return write(*known);
  });
}

bool ZRDBManager::deletePeopleByID(const QString& id) {
  return dataBase_.run("delete from people where peopleid = ?", {id});
}

bool ZRDBManager::write(const PMUserDB& one) {
  return deletePeopleByID(one.uid) &&
         dataBase_.run(QString("insert into people (%1) values (?, ?, ?, ?, ?, ?)").arg(columns),
                       {one.uid, bytes(one.userdata), one.createtime, one.ishavenew, bytes(one.content),
                        QString::number(one.newnum)});
}

// Reading

std::optional<PMUserDB> ZRDBManager::row(const QString& id) const {
  const auto rows = dataBase_.rows(QString("select %1 from people where peopleid = ?").arg(columns), {id});
  return rows.isEmpty() ? std::nullopt : std::optional(record(rows[0]));
}

int ZRDBManager::countUnread() const {
  return dataBase_.rows("select sum(newnum) from people").value(0).value(0).toInt();
}

PMUserDB ZRDBManager::getPeopleById(const QString& id) const { return row(id).value_or(PMUserDB()); }

std::vector<PMUserDB> ZRDBManager::getAllPeople() const {
  std::vector<PMUserDB> all;
  for (const auto& row : dataBase_.rows(QString("select %1 from people order by createtime desc").arg(columns))) {
    if (all.size() == mostConversations) break;
    PMUserDB known = record(row);
    if (!known.content.isEmpty()) all.push_back(std::move(known));
  }
  return all;
}
