#include "resources/embedded.h"

#include <QDir>
#include <QFile>
#include <QJsonDocument>

static void open() { Q_INIT_RESOURCE(embedded); }

namespace resources::embedded {
namespace {

QString whole(const QString& path) {
  static const bool opened = (open(), true);
  return opened ? ":/resources/" + path : QString();
}

}  // namespace

QByteArray read(const QString& path) {
  QFile file(whole(path));
  return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

QJsonObject rows(const QString& path) { return QJsonDocument::fromJson(read(path)).object(); }

QStringList list(const QString& folder) { return QDir(whole(folder)).entryList(); }

}  // namespace resources::embedded
