#include "standin/database.h"

#include <sqlite3.h>

#include <stdexcept>

namespace standin {

Database::Database(const QString& file) {
  if (sqlite3_open(file.toUtf8().constData(), &handle) != SQLITE_OK) fail("open " + file);
  sqlite3_busy_timeout(handle, 10000);  // another server may have the same folder
  script("pragma journal_mode = wal; pragma synchronous = off; pragma foreign_keys = on;");
}

Database::~Database() {
  for (sqlite3_stmt* statement : std::as_const(statements)) sqlite3_finalize(statement);
  sqlite3_close(handle);
}

void Database::fail(const QString& doing) {
  throw std::runtime_error((doing + ": " + QString::fromUtf8(sqlite3_errmsg(handle))).toStdString());
}

void Database::script(const char* sql) {
  const std::lock_guard lock(mutex);
  if (sqlite3_exec(handle, sql, nullptr, nullptr, nullptr) != SQLITE_OK) fail("script");
}

void Database::teach(const char* name, QString (*function)(const QString&)) {
  const auto call = [](sqlite3_context* context, int, sqlite3_value** given) {
    const auto known = reinterpret_cast<QString (*)(const QString&)>(sqlite3_user_data(context));
    const auto text = reinterpret_cast<const char*>(sqlite3_value_text(given[0]));
    const QByteArray answer = known(QString::fromUtf8(text)).toUtf8();
    sqlite3_result_text(context, answer.constData(), int(answer.size()), SQLITE_TRANSIENT);
  };
  if (sqlite3_create_function(handle, name, 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC,
                              reinterpret_cast<void*>(function), call, nullptr, nullptr) != SQLITE_OK)
    fail("teach");
}

sqlite3_stmt* Database::prepared(const QString& sql, const Values& values) {
  sqlite3_stmt*& statement = statements[sql];
  if (!statement && sqlite3_prepare_v2(handle, sql.toUtf8().constData(), -1, &statement, nullptr) != SQLITE_OK) {
    statements.remove(sql);
    fail(sql);
  }
  sqlite3_reset(statement);
  for (int i = 0; i < values.size(); ++i) {
    const QVariant& value = values[i];
    switch (value.typeId()) {
      case QMetaType::UnknownType:
        sqlite3_bind_null(statement, i + 1);
        break;
      case QMetaType::Int:
      case QMetaType::LongLong:
      case QMetaType::Bool:
        sqlite3_bind_int64(statement, i + 1, value.toLongLong());
        break;
      case QMetaType::Double:
        sqlite3_bind_double(statement, i + 1, value.toDouble());
        break;
      default: {
        const QByteArray text = value.toString().toUtf8();
        sqlite3_bind_text(statement, i + 1, text.constData(), int(text.size()), SQLITE_TRANSIENT);
      }
    }
  }
  return statement;
}

Rows Database::rows(const QString& sql, const Values& values) {
  const std::lock_guard lock(mutex);
  sqlite3_stmt* statement = prepared(sql, values);
  QStringList names;
  for (int i = 0; i < sqlite3_column_count(statement); ++i)
    names << QString::fromUtf8(sqlite3_column_name(statement, i));
  Rows found;
  int step;
  while ((step = sqlite3_step(statement)) == SQLITE_ROW) {
    Row row;
    for (int i = 0; i < names.size(); ++i)
      row.insert(names[i], QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_column_text(statement, i))));
    found << row;
  }
  sqlite3_reset(statement);
  if (step != SQLITE_DONE) fail(sql);
  return found;
}

QString Database::text(const QString& sql, const Values& values) {
  const std::lock_guard lock(mutex);
  sqlite3_stmt* statement = prepared(sql, values);
  const int step = sqlite3_step(statement);
  QString found;
  if (step == SQLITE_ROW)
    found = QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_column_text(statement, 0)));
  sqlite3_reset(statement);
  if (step != SQLITE_ROW && step != SQLITE_DONE) fail(sql);
  return found;
}

qint64 Database::add(const char* table, const Columns& columns) {
  QStringList names;
  Values values;
  for (const auto& [name, value] : columns) {
    names << name;
    values << value;
  }
  const QString places = QStringList(names.size(), "?").join(", ");
  const std::lock_guard lock(mutex);
  change(QString("insert into %1 (%2) values (%3)").arg(table, names.join(", "), places), values);
  return sqlite3_last_insert_rowid(handle);
}

int Database::change(const QString& sql, const Values& values) {
  const std::lock_guard lock(mutex);
  sqlite3_stmt* statement = prepared(sql, values);
  const int step = sqlite3_step(statement);
  sqlite3_reset(statement);
  if (step != SQLITE_DONE) fail(sql);
  return sqlite3_changes(handle);
}

Database::Transaction::Transaction(Database& database) : database(database), lock(database.mutex) {
  database.script("begin immediate");
}

void Database::Transaction::keep() {
  database.script("commit");
  open = false;
}

Database::Transaction::~Transaction() {
  if (open) sqlite3_exec(database.handle, "rollback", nullptr, nullptr, nullptr);
}

}  // namespace standin
