#pragma once

#include <atomic>
#include <memory>
#include <optional>
#include <vector>

#include "kit/database.h"
#include "messages/pm_user_db.h"

/// The private conversations of one user, in a file of their own. Each operation is done whole or not at all.
/// Any thread; it waits for the disk, so ask on a worker.
class ZRDBManager : public std::enable_shared_from_this<ZRDBManager> {
 public:
  static std::shared_ptr<ZRDBManager> of(const QString& userId);
  static std::shared_ptr<ZRDBManager> defaultDBManager();  // of whoever is signed in
  explicit ZRDBManager(const QString& userId);

  /// Nothing was kept before, or it was damaged. True only once.
  bool beginsAnew() { return isNew_.exchange(false); }

  /// A conversation is being deleted, here and by the server, for as long as this is held. What was asked of the
  /// server until then could bring it back, and isn't kept: `edition` tells when it was asked.
  std::shared_ptr<void> deletion();
  int edition() const { return deleting_ ? -1 : edition_.load(); }

  /// Adds the messages that aren't there yet, each in its place. False: nothing was stored.
  bool insertPeople(const PMUserDB&);
  bool insertPeople(const QJsonArray& entries, std::optional<int> edition = {});  // of a poll

  /// The newest page of a conversation. One that ends before the kept messages begin is Old: they have come since
  /// it was asked for, and more may be missing between.
  enum class Page { Kept, Old, NotKept };
  Page insertPage(const PMUserDB&, std::optional<int> edition = {});

  /// What the user has written to somebody, from the moment it is written …
  bool keepUnsent(const UnsentMessage&);  // or what has become of it
  std::vector<UnsentMessage> getUnsent() const;
  bool forgetFailure(qint64 number);  // it is being sent again
  QString dropUnsent(qint64 number);  // answers with its recording, if it has one
  /// … until it has been sent, and takes its place in the conversation. There may be none: it has been deleted.
  bool insertMessageWithPeopleId(const QString& id, const QJsonObject& message, qint64 number);

  bool removeNewIconWithPeopleId(const QString& id);  // all is read
  bool deletePeopleByID(const QString& id);

  std::vector<PMUserDB> getAllPeople() const;  // the latest change first; no empty ones
  int countUnread() const;
  PMUserDB getPeopleById(const QString& id) const;  // empty: there is none

 private:
  std::optional<PMUserDB> row(const QString& id) const;
  bool isCurrent(std::optional<int> edition) const;
  bool add(PMUserDB news);
  bool write(const PMUserDB&);

  kit::Database dataBase_;
  std::atomic<bool> isNew_;
  std::atomic_int deleting_ = 0, edition_ = 0;
};
