#include "kit/store.h"

#include <sqlite3.h>

#include <QDebug>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <mutex>

#include "kit/files.h"

namespace kit {
namespace {

/// One connection with its prepared statements; only one thread uses it at a time.
class Connection {
 public:
  ~Connection() { close(); }

  bool open(const QString& file) {
    return sqlite3_open_v2(QFile::encodeName(file), &handle_, SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX,
                           nullptr) == SQLITE_OK &&
           sqlite3_busy_timeout(handle_, 10'000) == SQLITE_OK;
  }
  void close() {
    for (sqlite3_stmt* statement : {read, write, remove}) sqlite3_finalize(statement);
    read = write = remove = nullptr;
    sqlite3_close(std::exchange(handle_, nullptr));
  }
  bool run(const char* sql) { return sqlite3_exec(handle_, sql, nullptr, nullptr, nullptr) == SQLITE_OK; }
  bool prepare(sqlite3_stmt*& statement, const char* sql) {
    return sqlite3_prepare_v3(handle_, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr) == SQLITE_OK;
  }
  bool isIntact() {
    sqlite3_stmt* check = nullptr;
    const bool answers = prepare(check, "pragma quick_check(1)") && sqlite3_step(check) == SQLITE_ROW;
    if (answers) broken_ = QByteArray(reinterpret_cast<const char*>(sqlite3_column_text(check, 0))) != "ok";
    sqlite3_finalize(check);
    return answers && !broken_;
  }
  /// A full disk, say, or missing rights make opening fail too, and the file is as good as ever.
  bool isBroken() const {
    const int error = sqlite3_errcode(handle_) & 0xff;
    return broken_ || error == SQLITE_CORRUPT || error == SQLITE_NOTADB;
  }
  const char* error() const { return sqlite3_errmsg(handle_); }

  std::recursive_mutex lock;
  sqlite3_stmt *read = nullptr, *write = nullptr, *remove = nullptr;

 private:
  sqlite3* handle_ = nullptr;
  bool broken_ = false;
};

void bindText(sqlite3_stmt* statement, int at, const QByteArray& text) {
  sqlite3_bind_text(statement, at, text.constData(), int(text.size()), SQLITE_STATIC);
}

}  // namespace

/// Readers have a connection of their own, so that none of them waits while a write goes to the disk.
struct SettingsStore::Database {
  Connection reader, writer;

  bool open(const QString& file) {
    return writer.open(file) && writer.run("pragma journal_mode = wal") &&
           writer.run("pragma synchronous = full") && writer.isIntact() &&
           writer.run("create table if not exists settings (key text primary key, value blob)") &&
           writer.prepare(
               writer.write,
               "insert into settings values (?, ?) on conflict (key) do update set value = excluded.value") &&
           writer.prepare(writer.remove, "delete from settings where key = ?") && reader.open(file) &&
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
  const auto create = [&] {
    QDir().mkpath(QFileInfo(file).path());
    QFile made(file);  // SQLite gives the files beside it the same rights
    return made.open(QFile::ReadWrite) && made.setPermissions(QFile::ReadOwner | QFile::WriteOwner);
  };
  if (create() && database_->open(file)) return;
  const bool isBroken = database_->writer.isBroken();
  qWarning("The settings can't be read: %s", database_->writer.error());
  database_ = std::make_unique<Database>();
  if (!isBroken) return;  // nothing is kept this time, and nothing lost
  setDamagedAside(file);
  if (!create() || !database_->open(file)) qWarning("No settings will be kept: %s", database_->writer.error());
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
