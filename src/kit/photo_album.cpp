#include "kit/photo_album.h"

#include <QBuffer>
#include <QDateTime>
#include <QDirIterator>
#include <QGuiApplication>
#include <QStandardPaths>
#include <algorithm>

#include "kit/files.h"
#include "kit/tasks.h"

namespace kit::album {
namespace {

QString& chosenFolder() {
  static QString folder = QStandardPaths::writableLocation(QStandardPaths::PicturesLocation);
  return folder;
}

}  // namespace

QString folder() { return chosenFolder(); }
void setFolder(const QString& other) { chosenFolder() = other; }

QStringList photographs(int most) {
  QList<std::pair<QDateTime, QString>> found;
  QDirIterator files(folder(), {"*.jpg", "*.jpeg", "*.png", "*.webp"}, QDir::Files, QDirIterator::Subdirectories);
  while (files.hasNext()) {
    const QString file = files.next();
    found.append({files.fileInfo().lastModified(), file});
  }
  std::sort(found.rbegin(), found.rend());
  QStringList names;
  for (const auto& [time, file] : found.first(std::min<qsizetype>(most, found.size()))) names.append(file);
  return names;
}

QString newFile(const char* ending) {
  const QString name = QDateTime::currentDateTime().toString("yyyy-MM-dd HH.mm.ss.zzz");
  return QString("%1/%2/%3.%4").arg(folder(), QGuiApplication::applicationDisplayName(), name, ending);
}

bool save(const QByteArray& file, const char* ending) { return writeFile(newFile(ending), file); }

void save(const QImage& image, std::function<void(bool)> done) {
  const auto write = [image] {
    QByteArray file;
    QBuffer buffer(&file);
    return image.save(&buffer, "JPEG", 95) && save(file);
  };
  work(write, [done](bool saved) {
    if (done) done(saved);
  });
}

}  // namespace kit::album
