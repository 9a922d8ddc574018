#include "square/search_util.h"

#include "core/account.h"
#include "core/session_info.h"
#include "kit/files.h"

namespace {

constexpr int mostImages = 5, mostPeople = 50;
constexpr auto images = ".spy", people = ".spu";

QString fileName(const char* extension) { return account::fileOf(session().userID(), extension); }

QVariantList read(const char* extension) {
  const QString file = fileName(extension);
  return file.isNull() ? QVariantList() : kit::readPropertyList(file).toList();
}

template <class Same>
void putFirst(const char* extension, const QVariant& entry, int most, Same isSame) {
  const QString file = fileName(extension);
  if (file.isNull()) return;
  QVariantList list = read(extension);
  list.removeIf(isSame);
  list.prepend(entry);
  kit::writePropertyList(file, list.mid(0, most));
}

}  // namespace

namespace SearchUtil {

QStringList getImageDataFile() {
  QStringList texts = QVariant(read(images)).toStringList();
  texts.removeAll(QString(""));  // there is nothing to show of them
  return texts;
}

QList<QJsonObject> getPeopleDataFile() {
  QList<QJsonObject> found;
  for (const QVariant& person : read(people)) found << QJsonObject::fromVariantMap(person.toMap());
  return found;
}

void writeImageTag(const QString& text) {
  putFirst(images, text, mostImages, [&](const QVariant& other) { return other.toString() == text; });
}

void writePeopleDataFile(const QJsonObject& person) {
  const QVariantMap entry = person.toVariantMap();
  putFirst(people, entry, mostPeople,
           [&](const QVariant& other) { return other.toMap()["userid"] == entry["userid"]; });
}

}  // namespace SearchUtil
