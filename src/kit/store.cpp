#include "kit/store.h"

#include <sqlite3.h>

#include <QDebug>
#include <mutex>

#include "kit/files.h"
#include "kit/sqlite_file.h"

namespace kit {
namespace {

/// One connection with its prepared statements; only one thread uses it at a time.
class Connection {
 public:
  ~Connection() { close(); }

  bool open(sqlite3* handle) { return (handle_ = handle); }
  void close() {
    for (sqlite3_stmt* statement : {read, write, remove}) sqlite3_finalize(statement);
    read = write = remove = nullptr;
    sqlite3_close(std::exchange(handle_, nullptr));
  }
  bool run(const char* sql) { return sqlite3_exec(handle_, sql, nullptr, nullptr, nullptr) == SQLITE_OK; }
  bool emptyLog() {
    return sqlite3_wal_checkpoint_v2(handle_, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr) == SQLITE_OK;
  }
  bool prepare(sqlite3_stmt*& statement, const char* sql) {
    return sqlite3_prepare_v3(handle_, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr) == SQLITE_OK;
  }
  const char* error() const { return sqlite3_errmsg(handle_); }

  std::recursive_mutex lock;
  sqlite3_stmt *read = nullptr, *write = nullptr, *remove = nullptr;

 private:
  sqlite3* handle_ = nullptr;
};

void bindText(sqlite3_stmt* statement, int at, const QByteArray& text) {
  sqlite3_bind_text(statement, at, text.constData(), int(text.size()), SQLITE_STATIC);
}

}  // namespace

/// Readers have a connection of their own, so that none of them waits while a write goes to the disk.
struct SettingsStore::Database {
  Connection reader, writer;

  bool open(const QString& file) {
    return writer.open(sqlite::openOwn(file)) && writer.run("pragma synchronous = full") &&
           writer.run("create table if not exists settings (key text primary key, value blob)") &&
           writer.prepare(
               writer.write,
               "insert into settings values (?, ?) on conflict (key) do update set value = excluded.value") &&
           writer.prepare(writer.remove, "delete from settings where key = ?") &&
           reader.open(sqlite::open(file, false)) &&
           reader.prepare(reader.read, "select value from settings where key = ?");
  }

  bool change(sqlite3_stmt* statement, const QByteArray& key, const QByteArray& value = {}) {
    const std::lock_guard guard(writer.lock);
    if (!statement) return false;
    bindText(statement, 1, key);
    if (statement == writer.write)
      sqlite3_bind_blob(statement, 2, value.constData(), int(value.size()), SQLITE_STATIC);
    const bool done = sqlite3_step(statement) == SQLITE_DONE;
    if (!done) qWarning("A setting was not kept: %s", writer.error());
    sqlite3_reset(statement);
    return done;
  }
};

SettingsStore::SettingsStore(const QString& file) : database_(std::make_unique<Database>()) {
  if (database_->open(file)) return;
  qWarning("No settings will be kept: %s", database_->writer.error());  // this time; nothing is lost
  database_ = std::make_unique<Database>();
}

SettingsStore::~SettingsStore() = default;

QVariant SettingsStore::value(const QString& key) const {
  Connection& reader = database_->reader;
  const QByteArray name = key.toUtf8();
  QByteArray found;
  {
    const std::lock_guard guard(reader.lock);
    if (!reader.read) return {};
    bindText(reader.read, 1, name);
    if (sqlite3_step(reader.read) == SQLITE_ROW)
      found = QByteArray(static_cast<const char*>(sqlite3_column_blob(reader.read, 0)),
                         sqlite3_column_bytes(reader.read, 0));
    sqlite3_reset(reader.read);
  }
  return found.isNull() ? QVariant() : unarchive(found);
}

bool SettingsStore::setValue(const QString& key, const QVariant& value) {
  const bool absent = !value.isValid() || (value.typeId() == QMetaType::QString && value.toString().isNull());
  return absent ? remove(key) : database_->change(database_->writer.write, key.toUtf8(), archive(value));
}

bool SettingsStore::remove(const QString& key) {
  return database_->change(database_->writer.remove, key.toUtf8());
}

void SettingsStore::together(const std::function<void()>& changes) {
  Connection& writer = database_->writer;
  const std::lock_guard guard(writer.lock);
  const bool isOne = writer.run("begin immediate");
  changes();
  if (!isOne || writer.run("commit")) return;
  qWarning("Settings were not kept: %s", writer.error());
  writer.run("rollback");
}

bool SettingsStore::shred() {
  Connection& writer = database_->writer;
  const std::lock_guard guard(writer.lock);
  if (writer.run("vacuum") && writer.emptyLog()) return true;
  qWarning("Old settings may still be on the disk: %s", writer.error());
  return false;
}

QStringList SettingsStore::keys() const {
  Connection& reader = database_->reader;
  const std::lock_guard guard(reader.lock);
  QStringList keys;
  sqlite3_stmt* all = nullptr;
  if (reader.prepare(all, "select key from settings order by key"))
    while (sqlite3_step(all) == SQLITE_ROW)
      keys.append(QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_column_text(all, 0))));
  sqlite3_finalize(all);
  return keys;
}

}  // namespace kit
