#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "kit/database.h"
#include "messages/open.h"
#include "messages/pm_user_db.h"

/// The private conversations of one user, in a file of their own. Each operation is done whole or not at all.
/// Any thread; it waits for the disk, so ask on a worker.
class ZRDBManager {
 public:
  static std::shared_ptr<ZRDBManager> of(const QString& userId);
  static std::shared_ptr<ZRDBManager> defaultDBManager();  // of whoever is signed in
  explicit ZRDBManager(const QString& userId);

  /// Adds the messages that aren't there yet, each in its place. False: nothing was stored.
  bool insertPeople(const PMUserDB&);
  bool insertPeople(const QJsonArray& entries);  // of a poll

  /// A message that the user has sent, to somebody known or new.
  bool insertMessageWithPeopleId(const messages::Peer&, const QJsonObject& message);

  bool removeNewIconWithPeopleId(const QString& id);  // all is read
  bool deletePeopleByID(const QString& id);

  std::vector<PMUserDB> getAllPeople() const;  // the latest change first; no empty ones
  int countUnread() const;
  PMUserDB getPeopleById(const QString& id) const;  // empty: there is none

 private:
  std::optional<PMUserDB> row(const QString& id) const;
  bool add(PMUserDB news);
  bool write(const PMUserDB&);

  kit::Database dataBase_;
};
