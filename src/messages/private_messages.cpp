#include "messages/private_messages.h"

#include <QFile>

#include "core/account.h"
#include "core/session_info.h"
#include "core/strings.h"
#include "kit/files.h"
#include "kit/self.h"
#include "messages/message_news.h"
#include "messages/open.h"
#include "messages/outbox.h"
#include "messages/said_since.h"
#include "messages/zr_db_manager.h"
#include "protocol/messages.h"

namespace {

constexpr double seldom = 30, often = 5;  // seconds between two polls

std::weak_ptr<PrivateMessages> running;
std::weak_ptr<void> hurrying;

/// What is remembered of a user between two runs: their own record as the server words it, where the last poll
/// ended ("sinceid"), and how many messages were unread then ("privatemsg").
QString summaryFile(const QString& userId) {
  return kit::cachesFolder() + '/' + core::encodeToPercentEscapeString(userId) + "mysummarypathname.plist";
}

/// The first answer on a device brings the last word of each conversation and what isn't read. Where the device
/// has one already, others may be missing in it that count as read: their answer was lost, or the program ended.
bool fillGaps(QJsonArray& entries, const ZRDBManager& database) {
  std::vector<QString> unknown;
  for (QJsonValueRef entry : entries) {
    QJsonObject talk = entry.toObject();
    const PMUserDB news(talk), kept = database.getPeopleById(news.uid);
    if (kept.uid.isEmpty()) unknown.push_back(news.uid);
    if (kept.uid.isEmpty() || kept.content == news.content) continue;
    const bool isShort = kept.content.size() < 20;  // it may have begun before its first kept message
    const auto said = messages::saidSince(news.uid, isShort ? 0 : messages::place(kept.content.first()));
    if (!said) return false;
    talk["messages"] = *said;
    entry = talk;
  }
  return std::ranges::all_of(unknown, [&](const QString& id) { return database.getPeopleById(id).uid.isEmpty(); });
}

}  // namespace

kit::Listeners<const MessageNews&>& messageNews() {
  static kit::Listeners<const MessageNews&> all;
  return all;
}

std::shared_ptr<PrivateMessages> PrivateMessages::current() { return running.lock(); }

std::shared_ptr<void> PrivateMessages::hurry() {
  std::shared_ptr<void> token = hurrying.lock();
  if (!token) hurrying = token = std::make_shared<char>();
  if (const auto messages = current(); messages && messages->next_.isWaiting()) messages->wait();
  return token;
}

void PrivateMessages::startLoopGetPM() {
  running = weak_from_this();
  next_.cancel();
  pmsinceid_ = QString();
  Outbox::goOn();
  const auto remember = [user = session().userID()] {
    const auto database = ZRDBManager::of(user);
    if (database->beginsAnew()) QFile::remove(summaryFile(user));  // all is to come once more
    const QString since = kit::readPropertyList(summaryFile(user)).toMap()["sinceid"].toString();
    return std::pair(since.isEmpty() ? "0" : since, database->countUnread());
  };
  account::work(remember, kit::guard(this, [this](const std::pair<QString, int>& last) {
                  pmsinceid_ = last.first;
                  counted_(last.second);
                  sendLoopReq();
                }));
}

void PrivateMessages::wait() {
  next_.cancel();
  next_ = kit::after(hurrying.expired() ? seldom : often, kit::guard(this, [this] { sendLoopReq(); }));
}

void PrivateMessages::sendLoopReq() {
  const int login = account::generation();
  const QString user = session().userID();
  if (pollingFor_ == login || pmsinceid_.isNull() || user.isNull()) return;
  pollingFor_ = login;
  next_.cancel();
  account::work([user, since = pmsinceid_, login] { return poll(user, since, login); },
                kit::guard(this, [this](const std::optional<News>& news) {
                  pollingFor_ = -1;
                  if (news) apply(*news);
                  wait();
                }));
}

/// On a worker. What has arrived is in the database before the next poll is told to leave it out.
std::optional<PrivateMessages::News> PrivateMessages::poll(const QString& userId, const QString& sinceId,
                                                           int login) {
  const auto database = ZRDBManager::of(userId);
  const int edition = database->edition();
  const Reply reply = ZRJsonCenter::vl_getMessageConversationNew(sinceId);
  if (reply.ok()) kit::onMain(Outbox::tryAgain);
  const QString next = reply::text(reply.data(), "since_id");
  if (!reply.ok() || !reply::has(reply.data(), "since_id") || next == sinceId) return {};
  if (!account::isCurrent(login)) return {};  // it may have been asked in the next user's name

  QJsonArray list = reply::list(reply.data(), "list");
  if (sinceId == "0" && !fillGaps(list, *database)) return {};
  if (!database->insertPeople(list, edition)) return {};
  const News news{next.isNull() ? sinceId : next, database->countUnread(), list};

  QVariantMap summary = reply::object(reply.data(), "my_summary").toVariantMap();
  summary["sinceid"] = news.sinceId;
  if (news.unread > 0) summary["privatemsg"] = QString::number(news.unread);
  kit::writePropertyList(summaryFile(userId), summary);
  return news;
}

void PrivateMessages::apply(const News& news) {
  pmsinceid_ = news.sinceId;
  counted_(news.unread);
  for (const QJsonValue entry : news.list) {
    const PMUserDB talk(entry.toObject());
    if (!talk.uid.isEmpty()) messageNews().tell({.personId = talk.uid, .messages = talk.content});
  }
}

void PrivateMessages::recount() {
  account::work([user = session().userID()] { return ZRDBManager::of(user)->countUnread(); },
                kit::guard(this, [this](int unread) { counted_(unread); }));
}
