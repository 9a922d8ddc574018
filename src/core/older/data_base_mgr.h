#pragma once

#include <QString>
#include <memory>
#include <mutex>

#include "kit/database.h"

/// Texts and picture paths under keys, in a small database in the caches folder. When it can't be opened, writes
/// answer false and reads nothing. Any thread.
class ZRDataBaseMgr {
 public:
  static ZRDataBaseMgr& sharedZRDataBaseMgr();

  bool flush();                             // empties the texts
  QString queryRecord(const QString& key);  // null: absent
  bool insertRecord(const QString& key, const QString& json);
  bool updateRecord(const QString& key, const QString& json);
  bool deleteRecord(const QString& key);

  bool flushImage();
  QString queryImage(const QString& key);
  bool insertImage(const QString& key, const QString& path);
  bool updateImage(const QString& key, const QString& path);
  bool deleteImage(const QString& key);
  int imageCount();

  bool openDatabase();
  void closeDatabase();

 private:
  ZRDataBaseMgr() = default;
  std::shared_ptr<kit::Database> opened();
  bool run(const char* sql, const QVariantList& values = {});
  QVariant value(const char* sql, const QVariantList& values = {});
  std::mutex opening_;
  std::shared_ptr<kit::Database> database_;  // whoever is at work with it while it is closed keeps it
};
