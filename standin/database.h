#pragma once

#include <QHash>
#include <QList>
#include <QString>
#include <QVariant>
#include <mutex>

struct sqlite3;
struct sqlite3_stmt;

namespace standin {

/// A row as texts, by column name. What isn't there reads as an empty text.
struct Row : QHash<QString, QString> {
  QString operator[](const char* column) const { return value(QLatin1String(column)); }
  qint64 number(const char* column) const { return (*this)[column].toLongLong(); }
  bool flag(const char* column) const { return number(column) != 0; }
};
using Rows = QList<Row>;
using Values = QVariantList;
using Columns = QList<std::pair<const char*, QVariant>>;

/// One SQLite file. Values are always bound, never written into the SQL.
class Database {
 public:
  explicit Database(const QString& file);
  ~Database();
  Database(const Database&) = delete;

  Rows rows(const QString& sql, const Values& values = {});
  Row row(const QString& sql, const Values& values = {}) { return rows(sql, values).value(0); }
  QString text(const QString& sql, const Values& values = {});  // the first column of the first row
  qint64 number(const QString& sql, const Values& values = {}) { return text(sql, values).toLongLong(); }
  qint64 add(const char* table, const Columns& columns);      // a new row; its id
  int change(const QString& sql, const Values& values = {});  // how many rows it changed
  void script(const char* sql);
  void teach(const char* name, QString (*function)(const QString&));  // to SQL

  /// Holds the database for one thread; what was written is undone unless `keep` is called.
  class Transaction {
   public:
    explicit Transaction(Database& database);
    ~Transaction();
    void keep();

   private:
    Database& database;
    std::lock_guard<std::recursive_mutex> lock;
    bool open = true;
  };

 private:
  sqlite3_stmt* prepared(const QString& sql, const Values& values);
  [[noreturn]] void fail(const QString& doing);

  sqlite3* handle = nullptr;
  std::recursive_mutex mutex;
  QHash<QString, sqlite3_stmt*> statements;
};

}  // namespace standin
