#pragma once

#include <QString>

struct sqlite3;

/// How the files of `kit/store.h` and `kit/database.h` are opened.
namespace kit::sqlite {

/// One that only its owner can read, made when it is missing. If it is damaged, it is set aside and an empty one
/// begun; a full disk, say, is no damage. Null: it can't be opened.
sqlite3* openOwn(const QString& file);

/// One that is there, as it is. Null: it can't be opened.
sqlite3* open(const QString& file, bool onlyToRead);

}  // namespace kit::sqlite
