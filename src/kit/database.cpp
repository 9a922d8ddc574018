#include "kit/database.h"

#include <sqlite3.h>

#include <QDebug>
#include <mutex>

#include "kit/sqlite_file.h"

namespace kit {

struct Database::Connection {
  sqlite3* const handle;
  std::recursive_mutex lock;

  explicit Connection(sqlite3* handle) : handle(handle) {}
  ~Connection() { sqlite3_close(handle); }

  /// Calls `each` for every row; false: the statement failed.
  bool step(const QString& sql, const QVariantList& values, const std::function<void(sqlite3_stmt*)>& each) {
    const std::lock_guard hold(lock);
    if (!handle) return false;
    sqlite3_stmt* statement = nullptr;
    int code = sqlite3_prepare_v2(handle, sql.toUtf8().constData(), -1, &statement, nullptr);
    for (int i = 0; code == SQLITE_OK && i < values.size(); ++i) code = bind(statement, i + 1, values[i]);
    if (code == SQLITE_OK)
      while ((code = sqlite3_step(statement)) == SQLITE_ROW) each(statement);
    if (code != SQLITE_DONE) qWarning("The database said: %s", sqlite3_errmsg(handle));
    sqlite3_finalize(statement);
    return code == SQLITE_DONE;
  }

  static int bind(sqlite3_stmt* statement, int at, const QVariant& value) {
    switch (value.typeId()) {
      case QMetaType::Bool:
      case QMetaType::Int:
      case QMetaType::LongLong:
        return sqlite3_bind_int64(statement, at, value.toLongLong());
      case QMetaType::Double:
        return sqlite3_bind_double(statement, at, value.toDouble());
      case QMetaType::QByteArray: {
        const QByteArray bytes = value.toByteArray();
        return sqlite3_bind_blob(statement, at, bytes.constData(), int(bytes.size()), SQLITE_TRANSIENT);
      }
      default: {
        if (value.toString().isNull()) return sqlite3_bind_null(statement, at);
        const QByteArray text = value.toString().toUtf8();
        return sqlite3_bind_text(statement, at, text.constData(), int(text.size()), SQLITE_TRANSIENT);
      }
    }
  }

  static QVariant column(sqlite3_stmt* statement, int at) {
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, at));
    const int size = sqlite3_column_bytes(statement, at);
    switch (sqlite3_column_type(statement, at)) {
      case SQLITE_INTEGER:
        return qint64(sqlite3_column_int64(statement, at));
      case SQLITE_FLOAT:
        return sqlite3_column_double(statement, at);
      case SQLITE_TEXT:
        return size ? QString::fromUtf8(bytes, size) : QString("");
      case SQLITE_BLOB:
        return QByteArray(bytes, size);
      default:
        return {};
    }
  }
};

Database::Database(const QString& file) : connection_(std::make_unique<Connection>(sqlite::openOwn(file))) {}

Database::Database(const QString& file, Others)
    : connection_(std::make_unique<Connection>(sqlite::open(file, true))) {}

Database::~Database() = default;

bool Database::isOpen() const { return connection_->handle; }

bool Database::run(const QString& sql, const QVariantList& values) {
  return connection_->step(sql, values, [](sqlite3_stmt*) {});
}

QList<QVariantList> Database::rows(const QString& sql, const QVariantList& values) const {
  QList<QVariantList> all;
  connection_->step(sql, values, [&](sqlite3_stmt* statement) {
    QVariantList row;
    for (int i = 0; i < sqlite3_column_count(statement); ++i) row.append(Connection::column(statement, i));
    all.append(row);
  });
  return all;
}

bool Database::together(const std::function<bool()>& changes) {
  const std::lock_guard hold(connection_->lock);
  if (!run("begin immediate")) return false;
  if (changes() && run("commit")) return true;
  run("rollback");
  return false;
}

}  // namespace kit
