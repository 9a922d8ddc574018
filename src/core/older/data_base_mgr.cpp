#include "core/older/data_base_mgr.h"

#include "core/utilities.h"

ZRDataBaseMgr& ZRDataBaseMgr::sharedZRDataBaseMgr() {
  static ZRDataBaseMgr manager;
  return manager;
}

std::shared_ptr<kit::Database> ZRDataBaseMgr::opened() {
  const std::lock_guard hold(opening_);
  if (database_) return database_;
  auto database = std::make_shared<kit::Database>(ZRUtilities::getPath("datacache.sqlite3"));
  if (database->run("CREATE TABLE IF NOT EXISTS jsondata (uuid TEXT PRIMARY KEY, json_string TEXT);") &&
      database->run(
          "CREATE TABLE IF NOT EXISTS imagedata (uuid text primary key, image_url text, image_path text);"))
    database_ = std::move(database);
  return database_;
}

bool ZRDataBaseMgr::openDatabase() { return opened() != nullptr; }

void ZRDataBaseMgr::closeDatabase() {
  const std::lock_guard hold(opening_);
  database_.reset();
}

bool ZRDataBaseMgr::run(const char* sql, const QVariantList& values) {
  const auto database = opened();
  return database && database->run(sql, values);
}

QVariant ZRDataBaseMgr::value(const char* sql, const QVariantList& values) {
  const auto database = opened();
  const auto rows = database ? database->rows(sql, values) : QList<QVariantList>();
  return rows.isEmpty() ? QVariant() : rows.last().value(0);
}

bool ZRDataBaseMgr::flush() { return run("DELETE FROM jsondata;"); }
bool ZRDataBaseMgr::flushImage() { return run("DELETE FROM imagedata;"); }
int ZRDataBaseMgr::imageCount() { return value("SELECT count(*) FROM imagedata;").toInt(); }

QString ZRDataBaseMgr::queryRecord(const QString& key) {
  return value("SELECT json_string FROM jsondata WHERE uuid = ?;", {key}).toString();
}
bool ZRDataBaseMgr::insertRecord(const QString& key, const QString& json) {
  return run("INSERT OR REPLACE INTO jsondata (uuid, json_string) VALUES (?, ?);", {key, json});
}
bool ZRDataBaseMgr::updateRecord(const QString& key, const QString& json) { return insertRecord(key, json); }
bool ZRDataBaseMgr::deleteRecord(const QString& key) { return run("DELETE FROM jsondata WHERE uuid = ?;", {key}); }

QString ZRDataBaseMgr::queryImage(const QString& key) {
  return value("SELECT image_path FROM imagedata WHERE uuid = ?;", {key}).toString();
}
bool ZRDataBaseMgr::insertImage(const QString& key, const QString& path) {
  return run("INSERT OR REPLACE INTO imagedata (uuid, image_url, image_path) VALUES (?, ?, ?);", {key, key, path});
}
bool ZRDataBaseMgr::updateImage(const QString& key, const QString& path) { return insertImage(key, path); }
bool ZRDataBaseMgr::deleteImage(const QString& key) { return run("DELETE FROM imagedata WHERE uuid = ?;", {key}); }
