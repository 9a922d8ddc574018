#include "shell/cached_lists.h"

#include <QFile>

#include "core/utilities.h"
#include "kit/files.h"

namespace shell::lists {

QVariant read(const QString& list) { return kit::readPropertyList(ZRUtilities::getPath(list)); }
bool write(const QString& list, const QVariant& value) {
  return kit::writePropertyList(ZRUtilities::getPath(list), value);
}
void remove(const QString& list) { QFile::remove(ZRUtilities::getPath(list)); }

}  // namespace shell::lists
