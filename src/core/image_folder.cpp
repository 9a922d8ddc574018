#include "core/image_folder.h"

#include <QDateTime>
#include <QDir>
#include <QFile>

#include "core/log.h"
#include "core/preference_manager.h"
#include "core/strings.h"
#include "kit/files.h"
#include "kit/tasks.h"

namespace core {

ImageFolder::ImageFolder(const Kind& kind) : kind_(kind) {
  const QString which = preferences().getStringWithKey(kind_.setting);
  use(which.isNull() ? "1" : which);
}

void ImageFolder::use(const QString& which) {
  if (preferences().getStringWithKey(kind_.setting) != which) preferences().setStringWithKey(which, kind_.setting);
  const QString folder = kit::cachesFolder() + '/' + kind_.folders[which != "1"];
  QDir().mkpath(folder);
  folder_ = folder;
}

QString ImageFolder::path(const QString& url) const {
  return url.isNull() ? folder_() : folder_() + '/' + MD5Hash(url);
}

bool ImageFolder::has(const QString& url) const { return QFile::exists(path(url)); }

QByteArray ImageFolder::read(const QString& url) {
  const QByteArray bytes = kit::readFile(path(url));
  if (!bytes.isNull() && kind_.stamped) kit::work([this, url] { stamp(url); });
  return bytes;
}

bool ImageFolder::write(const QString& url, const QByteArray& bytes) {
  const std::lock_guard hold(writing_);
  if (!kit::writeFile(path(url), bytes, kit::Access::OwnerOnly)) {
    log("A picture could not be kept");
    return false;
  }
  if (kind_.stamped)
    stamp(url);
  else
    preferences().setBufferImage(preferences().getBufferImageNum() + 1);
  return true;
}

void ImageFolder::stamp(const QString& url) const {
  const double seconds = double(QDateTime::currentMSecsSinceEpoch()) / 1000;
  kit::writeFile(path(url) + ".dat", QByteArray::number(seconds, 'f', 6), kit::Access::OwnerOnly);
}

bool ImageFolder::isLarge() const {
  return QDir(path()).entryList(QDir::Files | QDir::Hidden).size() >= kind_.mostEntries;
}

void ImageFolder::swap() { use(preferences().getStringWithKey(kind_.setting) == "1" ? "2" : "1"); }

void ImageFolder::clear() {
  const QDir old(path());
  swap();
  for (const QString& name : old.entryList(QDir::Files | QDir::Hidden)) {
    QFile::remove(old.filePath(name));
    if (!kit::pause(0.1)) return;
  }
}

}  // namespace core
