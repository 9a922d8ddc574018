#pragma once

#include <QList>
#include <QString>
#include <QVariant>
#include <functional>
#include <memory>

namespace kit {

/// An SQLite file that only its owner can read. Values always travel beside the statement, never in it.
/// One thread at a time uses it; the others wait. One that is damaged is set aside, and an empty one begun.
class Database {
 public:
  explicit Database(const QString& file);
  struct Others {};
  Database(const QString& file, Others);  // another program's: only read, and left as it is
  ~Database();

  bool isOpen() const;
  /// Runs one statement. False: it failed, and changed nothing.
  bool run(const QString& sql, const QVariantList& values = {});
  /// The rows that a question brings, each a list of its columns; a null column is an invalid value.
  QList<QVariantList> rows(const QString& sql, const QVariantList& values = {}) const;
  /// All that `changes` does, or, when it answers false, nothing of it.
  bool together(const std::function<bool()>& changes);

 private:
  struct Connection;
  std::unique_ptr<Connection> connection_;
};

}  // namespace kit
