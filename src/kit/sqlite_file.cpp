#include "kit/sqlite_file.h"

#include <sqlite3.h>

#include <QDebug>
#include <QDir>
#include <QFile>
#include <QFileInfo>

#include "kit/files.h"

namespace kit::sqlite {
namespace {

constexpr int patience = 10'000, patienceWithOthers = 1000;  // milliseconds that somebody may take to write

sqlite3* make(const QString& path) {
  QDir().mkpath(QFileInfo(path).path());
  QFile file(path);  // SQLite gives the files beside it the same rights
  if (!file.open(QFile::ReadWrite) || !file.setPermissions(QFile::ReadOwner | QFile::WriteOwner)) return nullptr;
  file.close();
  sqlite3* handle = open(path, false);
  sqlite3_exec(handle, "pragma journal_mode = wal", nullptr, nullptr,
               nullptr);  // a change waits for the disk once
  return handle;
}

bool isDamaged(sqlite3* handle) {
  bool isIntact = true;
  const auto read = [](void* isIntact, int, char** answer, char**) {
    *static_cast<bool*>(isIntact) = qstrcmp(answer[0], "ok") == 0;
    return 0;
  };
  const int error = sqlite3_exec(handle, "pragma quick_check(1)", read, &isIntact, nullptr) & 0xff;
  return !isIntact || error == SQLITE_CORRUPT || error == SQLITE_NOTADB;
}

}  // namespace

sqlite3* open(const QString& path, bool onlyToRead) {
  sqlite3* handle = nullptr;
  const int flags = onlyToRead ? SQLITE_OPEN_READONLY : SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX;
  if (sqlite3_open_v2(QFile::encodeName(path), &handle, flags, nullptr) != SQLITE_OK) {
    qWarning("%s can't be opened: %s", qUtf8Printable(path), sqlite3_errmsg(handle));
    sqlite3_close(std::exchange(handle, nullptr));
  }
  if (handle) sqlite3_busy_timeout(handle, onlyToRead ? patienceWithOthers : patience);
  return handle;
}

sqlite3* openOwn(const QString& path) {
  sqlite3* handle = make(path);
  if (!handle || !isDamaged(handle)) return handle;
  sqlite3_close(handle);
  setDamagedAside(path);
  return make(path);
}

}  // namespace kit::sqlite
