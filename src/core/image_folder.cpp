#include "core/image_folder.h"

#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <cstdio>

#include "core/log.h"
#include "core/preference_manager.h"
#include "core/strings.h"
#include "kit/files.h"
#include "kit/tasks.h"

namespace core {

void emptyFolder(const QString& path) {
  QDir folder(path);
  for (const QString& name : folder.entryList(QDir::Files | QDir::Hidden)) folder.remove(name);
}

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
  if (!putInPlace(path(url), bytes)) {
    log("A picture could not be kept");
    return false;
  }
  ++written;
  if (kind_.stamped) stamp(url);
  return true;
}

/// Over the last one where there is one: a new file for each look at a picture would keep the disk busy.
void ImageFolder::stamp(const QString& url) {
  const QByteArray now = QByteArray::number(double(QDateTime::currentMSecsSinceEpoch()) / 1000, 'f', 6);
  QFile last(path(url) + ".dat");
  if (last.open(QFile::ReadWrite | QFile::ExistingOnly | QFile::Unbuffered) && last.size() == now.size())
    last.write(now);
  else
    putInPlace(last.fileName(), now);
}

/// Whole or not at all, but unlike kit::writeFile without waiting for the disk: what a power cut spoils is
/// fetched again, and hundreds of pictures may come in a minute.
bool ImageFolder::putInPlace(const QString& path, const QByteArray& bytes) {
  const std::lock_guard hold(writing_);
  QFile file(QFileInfo(path).path() + "/incoming");
  if (!file.open(QFile::WriteOnly)) return false;
  file.setPermissions(QFile::ReadOwner | QFile::WriteOwner);
  const bool whole = file.write(bytes) == bytes.size() && file.flush();
  file.close();
  return whole && std::rename(QFile::encodeName(file.fileName()), QFile::encodeName(path)) == 0;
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
