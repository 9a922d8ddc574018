#include "kit/files.h"

#include <minizip/unzip.h>
#include <sys/stat.h>

#include <QCborArray>
#include <QCborMap>
#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QJsonArray>
#include <QJsonObject>
#include <QSaveFile>
#include <QStandardPaths>
#include <QXmlStreamReader>
#include <filesystem>
#include <memory>

namespace kit {
namespace {

constexpr int deepest = 256;

// Property lists and archives hold the same kinds of value, and go through this one form. What has no place in
// them, a null included, is left out; a list keeps the place of an absent text.
QCborValue plain(const QVariant& value, int depth = 0) {
  if (depth > deepest) return {};
  const auto list = [&](const QVariantList& items) {
    QCborArray all;
    for (const QVariant& item : items) {
      const QCborValue one = item.typeId() == QMetaType::QString ? item.toString() : plain(item, depth + 1);
      if (!one.isUndefined()) all.append(one);
    }
    return all;
  };
  const auto map = [&](const auto& members) {
    QCborMap all;
    for (auto it = members.begin(); it != members.end(); ++it)
      if (const QCborValue one = plain(it.value(), depth + 1); !one.isUndefined()) all[it.key()] = one;
    return all;
  };
  switch (value.typeId()) {
    case QMetaType::QString:
      return value.toString().isNull() ? QCborValue() : QCborValue(value.toString());
    case QMetaType::Bool:
      return value.toBool();
    case QMetaType::Int:
    case QMetaType::UInt:
    case QMetaType::LongLong:
    case QMetaType::ULongLong:
      return value.toLongLong();
    case QMetaType::Float:
    case QMetaType::Double:
      return value.toDouble();
    case QMetaType::QByteArray:
      return value.toByteArray();
    case QMetaType::QDateTime:
      return QCborValue(value.toDateTime().toUTC());
    case QMetaType::QStringList:
    case QMetaType::QVariantList:
    case QMetaType::QJsonArray:
      return list(value.toList());
    case QMetaType::QVariantMap:
    case QMetaType::QJsonObject:
      return map(value.toMap());
    case QMetaType::QVariantHash:
      return map(value.toHash());
    case QMetaType::QJsonValue:
      return plain(value.toJsonValue().toVariant(), depth);
    default:
      return {};
  }
}

QVariant unplain(const QCborValue& value) {
  switch (value.type()) {
    case QCborValue::Integer:
      return value.toInteger();
    case QCborValue::Double:
      return value.toDouble();
    case QCborValue::True:
    case QCborValue::False:
      return value.toBool();
    case QCborValue::String:
      return value.toString().isNull() ? QString("") : value.toString();  // empty is not absent
    case QCborValue::ByteArray:
      return value.toByteArray().isNull() ? QByteArray("") : value.toByteArray();
    case QCborValue::DateTime:
      return value.toDateTime();
    case QCborValue::Array: {
      QVariantList list;
      for (const QCborValue item : value.toArray())
        if (const QVariant one = unplain(item); one.isValid()) list.append(one);
      return list;
    }
    case QCborValue::Map: {
      QVariantMap map;
      for (const auto& [key, member] : value.toMap())
        if (const QVariant one = unplain(member); one.isValid() && key.isString()) map[key.toString()] = one;
      return map;
    }
    default:
      return {};
  }
}

/// XML has no way to write control characters, and its readers turn a bare "\r" into "\n".
QString escaped(const QString& text) {
  QString safe;
  safe.reserve(text.size());
  for (qsizetype i = 0; i < text.size(); ++i) {
    const QChar c = text[i];
    const bool pair = c.isHighSurrogate() && i + 1 < text.size() && text[i + 1].isLowSurrogate();
    if (pair)
      safe += c, safe += text[++i];
    else if (c == u'&')
      safe += u"&amp;";
    else if (c == u'<')
      safe += u"&lt;";
    else if (c == u'>')
      safe += u"&gt;";
    else if (c == u'\r')
      safe += u"&#13;";
    else if ((c >= u' ' || c == u'\t' || c == u'\n') && !c.isSurrogate() && c < QChar(0xfffe))
      safe += c;
  }
  return safe;
}

void writeXml(QString& xml, const QCborValue& value, int depth) {
  const QString indent(depth, '\t');
  const auto element = [&](const char* name, const QString& text) {
    xml += indent + QString("<%1>%2</%1>\n").arg(name, text);
  };
  switch (value.type()) {
    case QCborValue::Integer:
      return element("integer", QString::number(value.toInteger()));
    case QCborValue::Double:
      return element("real", QString::number(value.toDouble(), 'g', 17));
    case QCborValue::String:
      return element("string", escaped(value.toString()));
    case QCborValue::ByteArray:
      return element("data", QString::fromLatin1(value.toByteArray().toBase64()));
    case QCborValue::DateTime:
      return element("date", value.toDateTime().toUTC().toString(Qt::ISODate));
    case QCborValue::Array:
      xml += indent + "<array>\n";
      for (const QCborValue item : value.toArray()) writeXml(xml, item, depth + 1);
      xml += indent + "</array>\n";
      return;
    case QCborValue::Map:
      xml += indent + "<dict>\n";
      for (const auto& [key, member] : value.toMap()) {
        xml += indent + "\t<key>" + escaped(key.toString()) + "</key>\n";
        writeXml(xml, member, depth + 1);
      }
      xml += indent + "</dict>\n";
      return;
    default:
      xml += indent + (value.isTrue() ? "<true/>\n" : "<false/>\n");
  }
}

QVariant readXml(QXmlStreamReader& xml, int depth = 0) {
  if (depth > deepest) xml.raiseError("too deep");
  const QString kind = xml.name().toString();
  if (kind == u"dict") {
    QVariantMap map;
    while (xml.readNextStartElement()) {
      if (xml.name() != u"key") xml.raiseError("a value without its key");
      const QString key = xml.readElementText();
      if (!xml.readNextStartElement()) xml.raiseError("a key without its value");
      if (!xml.hasError()) map[key] = readXml(xml, depth + 1);
    }
    return map;
  }
  if (kind == u"array") {
    QVariantList list;
    while (xml.readNextStartElement()) list.append(readXml(xml, depth + 1));
    return list;
  }
  const QString text = xml.readElementText();
  bool good = true;
  QVariant value;
  if (kind == u"string")
    value = text.isNull() ? QString("") : text;
  else if (kind == u"integer")
    value = text.trimmed().toLongLong(&good);
  else if (kind == u"real")
    value = text.trimmed().toDouble(&good);
  else if (kind == u"true" || kind == u"false")
    value = kind == u"true";
  else if (kind == u"data")
    value = QByteArray::fromBase64(text.toLatin1());
  else if (kind == u"date")
    good = (value = QDateTime::fromString(text.trimmed(), Qt::ISODate)).toDateTime().isValid();
  else
    good = false;
  if (!good) xml.raiseError("no such value");
  return value;
}

struct Folders {
  QString caches = QStandardPaths::writableLocation(QStandardPaths::GenericCacheLocation) + '/' +
                   QCoreApplication::applicationName();
  QString documents = QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation) + '/' +
                      QCoreApplication::applicationName();
};

Folders& folders() {
  static Folders folders;
  return folders;
}

const QString& made(const QString& folder) {
  if (!QFileInfo::exists(folder) && QDir().mkpath(folder))
    QFile::setPermissions(folder, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
  return folder;
}

}  // namespace

bool writeFile(const QString& path, const QByteArray& data, Access access) {
  QDir().mkpath(QFileInfo(path).path());
  QSaveFile file(path);
  if (!file.open(QFile::WriteOnly)) return false;
  auto who = QFile::ReadOwner | QFile::WriteOwner;
  if (access == Access::Everyone) who |= QFile::ReadGroup | QFile::ReadOther;
  return file.setPermissions(who) && file.write(data) == data.size() && file.commit();
}

QByteArray readFile(const QString& path, qint64 limit) {
  QFile file(path);
  if (!file.open(QFile::ReadOnly) || file.size() > limit) return {};
  const QByteArray data = file.readAll();
  return data.isNull() ? QByteArray("") : data;
}

bool writePropertyList(const QString& path, const QVariant& value, Access access) {
  const QCborValue content = plain(value);
  if (content.isUndefined()) return false;
  QString xml = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n";
  writeXml(xml, content, 0);
  return writeFile(path, (xml + "</plist>\n").toUtf8(), access);
}

QVariant readPropertyList(const QString& path) {
  QXmlStreamReader xml(readFile(path));
  if (!xml.readNextStartElement() || xml.name() != u"plist" || !xml.readNextStartElement()) return {};
  const QVariant value = readXml(xml);
  while (!xml.atEnd()) xml.readNext();  // a file cut off behind the value is broken too
  return xml.hasError() ? QVariant() : value;
}

QByteArray archive(const QVariant& value) { return plain(value).toCbor(); }

QVariant unarchive(const QByteArray& data) {
  QCborParserError error;
  const QCborValue value = QCborValue::fromCbor(data, &error);
  return error.error == QCborError::NoError ? unplain(value) : QVariant();
}

QString cachesFolder() { return made(folders().caches); }
QString documentsFolder() { return made(folders().documents); }
QString temporaryFolder() { return made(folders().caches + "/tmp"); }
void setHome(const QString& folder) { folders() = {folder + "/caches", folder + "/documents"}; }

/// The two folders may lie on different disks. A file of that name that is there already isn't written over.
static void moveFile(const QString& from, const QString& to) {
  if (QFile::exists(to) || !QDir().mkpath(QFileInfo(to).path())) return;
  std::error_code failure;
  std::filesystem::rename(from.toStdString(), to.toStdString(), failure);
  if (failure && QFile::copy(from, to)) QFile::remove(from);
}

void moveToDocuments(const QStringList& names) {
  for (const QString& name : names) {
    const QString from = folders().caches + '/' + name, to = folders().documents + '/' + name;
    if (!QFileInfo(from).isDir()) {
      if (QFile::exists(from)) moveFile(from, to);
      continue;
    }
    for (const QString& file : QDir(from).entryList(QDir::Files)) moveFile(from + '/' + file, to + '/' + file);
    QDir().rmdir(from);
  }
}

namespace {

using Zip = std::unique_ptr<void, decltype(&unzClose)>;

constexpr int mostEntries = 10'000, longestName = 255;

struct Entry {
  QString path;  // null: it leads out of the folder, has too long a name, or isn't a file
  qint64 size = 0;
};

Entry currentEntry(unzFile zip) {
  unz_file_info64 about;
  QByteArray name(longestName + 1, '\0');
  if (unzGetCurrentFileInfo64(zip, &about, name.data(), longestName, nullptr, 0, nullptr, 0) != UNZ_OK ||
      about.size_filename > longestName)
    return {};
  const QString path = QString::fromUtf8(name.constData());
  const auto kind = about.external_fa >> 16 & S_IFMT;
  const bool safe = !path.isEmpty() && !path.startsWith('/') && !path.contains('\\') && !path.contains(':') &&
                    !path.split('/').contains("..") && (kind == 0 || kind == S_IFREG || kind == S_IFDIR);
  return safe ? Entry{path, qint64(about.uncompressed_size)} : Entry{};
}

bool unpackCurrent(unzFile zip, const QString& path, qint64 size) {
  if (path.endsWith('/')) return QDir().mkpath(path);
  if (unzOpenCurrentFile(zip) != UNZ_OK) return false;
  QByteArray data(size + 1, Qt::Uninitialized);  // one more byte than it says it has shows a liar
  qint64 length = 0;
  int got = 0;
  while (length < data.size() &&
         (got = unzReadCurrentFile(zip, data.data() + length, unsigned(data.size() - length))) > 0)
    length += got;
  const bool intact = unzCloseCurrentFile(zip) == UNZ_OK && got == 0 && length == size;
  data.resize(length);
  return intact && writeFile(path, data);
}

}  // namespace

bool unzip(const QString& file, const QString& into, qint64 limit) {
  const Zip zip(unzOpen64(QFile::encodeName(file).constData()), &unzClose);
  if (!zip) return false;
  qint64 all = 0;  // nothing is written before every entry is known to be fine
  int more = unzGoToFirstFile(zip.get()), entries = 0;
  for (; more == UNZ_OK; more = unzGoToNextFile(zip.get())) {
    const Entry entry = currentEntry(zip.get());
    if (entry.path.isNull() || entry.size > limit - all || ++entries > mostEntries) return false;
    all += entry.size;
  }
  if (more != UNZ_END_OF_LIST_OF_FILE || !QDir().mkpath(into)) return false;
  for (more = unzGoToFirstFile(zip.get()); more == UNZ_OK; more = unzGoToNextFile(zip.get())) {
    const Entry entry = currentEntry(zip.get());
    if (!unpackCurrent(zip.get(), into + '/' + entry.path, entry.size)) return false;
  }
  return true;
}

void setDamagedAside(const QString& database) {
  for (const char* part : {"", "-wal", "-shm"}) {
    QFile::remove(database + ".broken" + part);
    QFile::rename(database + part, database + ".broken" + part);
  }
}

}  // namespace kit
