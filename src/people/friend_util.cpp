#include "people/friend_util.h"

#include <QFile>
#include <mutex>

#include "core/account.h"
#include "core/session_info.h"
#include "kit/files.h"
#include "protocol/people.h"
#include "records/people_data_object.h"

namespace {

constexpr FriendType Own = FriendType::Own, types[] = {Own, FriendType::Sina, FriendType::Tencent};
constexpr struct {
  const char *file, *answer, *id, *pinyin;
} words[] = {{"1.frd", "vellic", "userid", "display_name_pinyin"},
             {"1.sinafrd", "sina2", "pid", "nick_pinyin"},
             {"1.tencentfrd", "qq", "pid", "nick_pinyin"}};
constexpr auto& of(FriendType type) { return words[size_t(type) - 1]; }

std::mutex files;  // a list is read only after it has been written

QString letterOf(const QString& pinyin) {
  const QChar first = pinyin.isEmpty() ? QChar() : pinyin.front().toUpper();
  return first >= 'A' && first <= 'Z' ? QString(first) : "#";
}

}  // namespace

FriendUtil& FriendUtil::sharedFriendUtil() {
  static auto& only = *new FriendUtil;
  return only;
}

FriendUtil::FriendUtil() {
  account::onChange([this] { doAfterChangeUser(); });
  listening_ = personNews().add([this](const PersonNews& news) {
    if (news.isFollowed) updateFriend(news.person, !*news.isFollowed);
  });
}

void FriendUtil::doAfterChangeUser() {
  all_ = {};
  latestChanges_.clear();
  isRead_ = hasFailed_ = false;
  underWay_ = 0;
}

// Asking

bool FriendUtil::hasFriend(FriendType type) const { return getDict(type) && !getDict(type)->isEmpty(); }

FriendSections FriendUtil::getFriendData(FriendType type) const {
  struct Place {
    QString letter, pinyin;
    const QJsonObject* record;
  };
  std::vector<Place> places;
  if (const auto& friends = getDict(type))
    for (const QJsonObject& record : *friends) {
      const QString pinyin = reply::text(record, of(type).pinyin).toLower();
      places.push_back({letterOf(pinyin), pinyin, &record});
    }
  std::sort(places.begin(), places.end(), [](const Place& a, const Place& b) {
    if (a.letter != b.letter) return b.letter == "#" || (a.letter != "#" && a.letter < b.letter);
    return a.pinyin < b.pinyin;
  });
  FriendSections sections;
  for (const Place& place : places) {
    if (sections.isEmpty() || sections.last().title != place.letter) sections.append({type, place.letter, {}});
    sections.last().friends.append(*place.record);
  }
  return sections;
}

/// What isn't known is left out.
QJsonObject FriendUtil::record(const QJsonObject& person) {
  const PeopleDataObject known(person);
  const std::pair<const char*, QString> texts[] = {{"userid", known.userId},
                                                   {"vellic_display_name", known.disName},
                                                   {"thumbnail_url", known.thumbnailURL},
                                                   {"is_vip", known.isVip},
                                                   {"is_organization", known.is_Organization},
                                                   {"display_name_pinyin", known.display_name_pinyin},
                                                   {"is_super_star", known.super_star}};
  QJsonObject record;
  for (const auto& [key, text] : texts)
    if (!text.isNull()) record[key] = text;
  return record;
}

bool FriendUtil::matches(const QJsonObject& person, const QString& text) {
  static const QString keys[] = {"vellic_display_name", "display_name_pinyin", "nick", "nick_pinyin"};
  for (const QString& key : keys)
    if (reply::text(person, key).contains(text, Qt::CaseInsensitive)) return true;
  return false;
}

// What is kept on this device

QString FriendUtil::getFriendFilename(const QString& user, FriendType type) {
  return account::fileOf(user, of(type).file);
}

FriendUtil::AllFriends FriendUtil::readFiles(const QString& user) {
  AllFriends all;
  const std::lock_guard hold(files);
  for (const FriendType type : types) {
    const QString file = getFriendFilename(user, type);
    const QVariant kept = file.isNull() ? QVariant() : kit::readPropertyList(file);
    if (kept.typeId() != QMetaType::QVariantMap) continue;
    Friends& friends = in(all, type).emplace();
    const QVariantMap records = kept.toMap();
    for (const auto& [id, record] : records.asKeyValueRange())
      friends[id] = QJsonObject::fromVariantMap(record.toMap());
  }
  return all;
}

void FriendUtil::isExist(std::function<void(bool)> then) {
  if (isRead_) return then(hasFriend());
  ++underWay_;
  account::work([user = QString(session().userID())] { return readFiles(user); },
                [this, then = std::move(then)](AllFriends kept) {
                  for (const FriendType type : types)  // what the server has said meanwhile is newer
                    if (const auto& friends = in(kept, type); friends && !getDict(type)) take(type, *friends);
                  isRead_ = true;
                  if (hasFriend() && !latestChanges_.isEmpty()) writeDataFile(Own);
                  finish();
                  then(hasFriend());
                });
}

void FriendUtil::writeDataFile(FriendType type) {
  const QString file = getFriendFilename(session().userID(), type);
  if (file.isNull()) return;
  static int turns = 0;
  kit::work([file, friends = getDict(type).value_or(Friends()), turn = ++turns] {
    static QHash<QString, int> written;
    const std::lock_guard hold(files);
    if (std::exchange(written[file], std::max(turn, written[file])) > turn) return;
    QVariantMap records;
    for (const auto& [id, record] : friends.asKeyValueRange()) records[id] = record.toVariantMap();
    if (records.isEmpty())
      QFile::remove(file);
    else
      kit::writePropertyList(file, records);
  });
}

void FriendUtil::deleteDataFile(FriendType type) {
  getDict(type).reset();
  writeDataFile(type);
}

// The server's lists

void FriendUtil::sendGetMyFellow(std::function<void(const Reply&)> then) {
  ask({{"third", "1"}}, std::move(then));
}

void FriendUtil::sendGetMyFellow(FriendType type, std::function<void(const Reply&)> then) {
  if (type == Own)
    ask({{"third", "0"}}, std::move(then));
  else
    ask({{"third", "1"}, {"ntype", type == FriendType::Sina ? "sina2" : "qq"}}, std::move(then));
}

/// The own friends are a part of the answer, or all of it.
FriendUtil::AllFriends FriendUtil::readAnswer(const QJsonValue& data) {
  AllFriends all;
  for (const FriendType type : types) {
    const QJsonArray list =
        type == Own && data.isArray() ? data.toArray() : reply::list(reply::object(data, of(type).answer), "list");
    Friends friends;
    for (const QJsonValue each : list)
      if (const QString id = reply::text(each, of(type).id); !id.isEmpty()) friends[id] = each.toObject();
    if (!friends.isEmpty()) in(all, type) = friends;
  }
  return all;
}

void FriendUtil::ask(const QJsonObject& request, std::function<void(const Reply&)> then) {
  QJsonObject data{{"num", "3000"}, {"offset", "0"}, {"userid", session().userID()}};
  for (auto each = request.begin(); each != request.end(); ++each) data[each.key()] = each.value();
  ++underWay_;
  const auto fetch = [data] {
    const Reply reply = ZRJsonCenter::vl_getFollowersAll(data);
    return Answer{reply, reply.ok() ? readAnswer(reply.data()) : AllFriends()};
  };
  account::work(fetch, [this, then = std::move(then)](Answer answer) {
    for (const FriendType type : types)
      if (const auto& friends = in(answer.lists, type)) {
        take(type, *friends);
        writeDataFile(type);
      }
    hasFailed_ = !answer.reply.ok();
    finish();
    if (then) then(answer.reply);
  });
}

// Changes

void FriendUtil::updateFriend(const QJsonObject& person, bool beDelete) {
  const QJsonObject friendRecord = record(person);
  const QString id = reply::text(friendRecord, "userid");
  if (!beDelete && reply::text(friendRecord, "vellic_display_name").isEmpty()) return sendGetMyFellow(Own);
  if (underWay_ > 0 || !hasFriend()) latestChanges_[id] = beDelete ? QJsonObject() : friendRecord;
  if (!hasFriend())
    return isExist([this](bool exists) {
      if (!exists) sendGetMyFellow();
    });
  if (beDelete)
    getDict(Own)->remove(id);
  else
    getDict(Own)->insert(id, friendRecord);
  writeDataFile(Own);
  changed.tell();
}

/// The list may be older than what the user has done since it was asked for.
void FriendUtil::take(FriendType type, Friends friends) {
  for (const auto& [id, record] : (type == Own ? latestChanges_ : Friends()).asKeyValueRange()) {
    if (record.isEmpty())
      friends.remove(id);
    else if (!friends.contains(id))
      friends[id] = record;
  }
  getDict(type) = std::move(friends);
}

void FriendUtil::finish() {
  if (--underWay_ == 0) latestChanges_.clear();
  changed.tell();
}
