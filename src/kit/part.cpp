#include "kit/part.h"

#include <QCoreApplication>
#include <QLibrary>

namespace kit {

const void* part(const char* library, const char* name) {
  QLibrary file(QString("%1/%2.so").arg(QCoreApplication::applicationDirPath(), library));
  const auto found = reinterpret_cast<const void*>(file.resolve(name));
  if (!found) qWarning("%s", qPrintable(file.errorString()));
  return found;
}

}  // namespace kit
