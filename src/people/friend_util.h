#pragma once

#include <QHash>
#include <QJsonObject>
#include <array>
#include <optional>

#include "core/reply.h"
#include "kit/listeners.h"
#include "records/news.h"

/// Where they are friends: here, or on a linked service.
enum class FriendType { Own = 1, Sina, Tencent };

/// Friends under one title, in the order of their names in pinyin. Each is as the server describes them.
struct FriendSection {
  FriendType type;
  QString title;
  QList<QJsonObject> friends;
};
using FriendSections = QList<FriendSection>;

/// Whom the user follows, here and on two linked services: in memory, and for each service in a file of the user's
/// own. It hears by itself of everybody who is followed or no longer is. Main thread; disk and server wait on
/// workers.
class FriendUtil {
 public:
  static FriendUtil& sharedFriendUtil();
  FriendUtil();

  /// Reads what is kept on this device; at once when it has been read already. False: no own friends are.
  void isExist(std::function<void(bool)> then);
  void sendGetMyFellow(std::function<void(const Reply&)> then = {});              // all three from the server
  void sendGetMyFellow(FriendType, std::function<void(const Reply&)> then = {});  // one, or both services

  bool hasFriend(FriendType = FriendType::Own) const;
  bool isLoading() const { return underWay_ > 0; }
  bool hasFailed() const { return hasFailed_; }                         // the server, when it was asked last
  FriendSections getFriendData(FriendType = FriendType::Own) const;     // "A" to "Z", then "#"
  static QJsonObject record(const QJsonObject& person);                 // as friends are kept, from any reply
  static bool matches(const QJsonObject& person, const QString& text);  // by name or pinyin
  void deleteDataFile(FriendType);  // forgets them, since the service isn't linked any more
  void updateFriend(const QJsonObject& person, bool beDelete);

  kit::Listeners<> changed;

 private:
  using Friends = QHash<QString, QJsonObject>;  // by id
  using AllFriends = std::array<std::optional<Friends>, 3>;
  struct Answer {
    Reply reply;
    AllFriends lists;
  };
  static QString getFriendFilename(const QString& user, FriendType);
  static AllFriends readFiles(const QString& user);
  static AllFriends readAnswer(const QJsonValue& data);

  static std::optional<Friends>& in(AllFriends& all, FriendType type) { return all[size_t(type) - 1]; }
  std::optional<Friends>& getDict(FriendType type) { return in(all_, type); }
  const std::optional<Friends>& getDict(FriendType type) const { return all_[size_t(type) - 1]; }
  void ask(const QJsonObject& request, std::function<void(const Reply&)> then);
  void take(FriendType, Friends);
  void finish();
  void writeDataFile(FriendType);
  void doAfterChangeUser();

  AllFriends all_;       // absent: not read yet
  bool isRead_ = false;  // the files
  bool hasFailed_ = false;
  int underWay_ = 0;       // lists being read or fetched, which don't know yet
  Friends latestChanges_;  // what has changed meanwhile; an empty record: no friend any more
  std::shared_ptr<void> listening_;
};
