#pragma once

#include <QByteArray>
#include <QString>
#include <QVariant>

namespace kit {

enum class Access { Everyone, OwnerOnly };

/// Writes beside the file and renames: a reader sees the old content or the new, never half of it.
bool writeFile(const QString& path, const QByteArray&, Access = Access::Everyone);
QByteArray readFile(const QString& path, qint64 limit = 256 << 20);  // null: not there

/// Property lists in their XML form.
bool writePropertyList(const QString& path, const QVariant&, Access = Access::OwnerOnly);
QVariant readPropertyList(const QString& path);  // invalid: not there, or no property list

/// A value as bytes and back; only plain values are ever read, whatever the bytes say.
QByteArray archive(const QVariant&);
QVariant unarchive(const QByteArray&);

/// The program's own folders, made on first use. Set before that to keep everything in one place.
QString cachesFolder();
QString documentsFolder();
QString temporaryFolder();  // what one room hands to another there, the next time replaces
void setHome(const QString& folder);

/// Files, and folders of them, that lay among the caches belong with the user's documents from now on.
void moveToDocuments(const QStringList& names);

/// Unpacks a zip file; names that lead out of the folder, or more than a package needs of them,
/// and more than `limit` bytes are refused.
bool unzip(const QString& file, const QString& into, qint64 limit = 256 << 20);

/// The file and those that SQLite keeps beside it get other names, in case somebody can still read them.
void setDamagedAside(const QString& database);

}  // namespace kit
