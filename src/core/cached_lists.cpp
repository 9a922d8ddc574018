#include "core/cached_lists.h"

#include <QFile>

#include "core/reply.h"
#include "core/utilities.h"
#include "kit/files.h"

namespace lists {

QVariant read(const QString& list) { return kit::readPropertyList(ZRUtilities::getPath(list)); }
bool write(const QString& list, const QVariant& value) {
  return kit::writePropertyList(ZRUtilities::getPath(list), value);
}
void remove(const QString& list) { QFile::remove(ZRUtilities::getPath(list)); }

QStringList linkedServices() {
  QStringList linked;
  for (const QJsonValue service : QJsonArray::fromVariantList(read(services).toList()))
    if (reply::flag(service, "is_connected")) linked.append(reply::text(service, "en"));
  return linked;
}

}  // namespace lists
