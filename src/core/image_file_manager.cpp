#include "core/image_file_manager.h"

#include <QDir>
#include <QFile>
#include <QSet>

#include "core/image_folder.h"
#include "core/log.h"
#include "core/picture_decoder.h"
#include "core/preference_manager.h"
#include "kit/crypto.h"
#include "kit/files.h"

namespace {

constexpr int mostNumbers = 999;
constexpr char numberKey[] = "upindex";

kit::Picture readPicture(const QString& path) { return core::decodePicture(kit::readFile(path)); }

QString numberedPath(const ImageFileManager& files, int number) {
  return QString("%1/%2").arg(files.imageDataFilePath()).arg(number, 3);
}

}  // namespace

ImageFileManager& ImageFileManager::sharedImageFileManager() {
  static ImageFileManager manager;
  return manager;
}

QString ImageFileManager::makeTmpImagePathWithFileName(const QString& name) const {
  return kit::documentsFolder() + '/' + name;
}

void ImageFileManager::writeToDocumentDirWithName(const QString& name, const kit::Picture& picture) {
  const QByteArray data = core::encodeJpeg(picture.image, 85);
  if (name.isEmpty() || data.isNull() ||
      !kit::writeFile(makeTmpImagePathWithFileName(name), data, kit::Access::OwnerOnly))
    core::log("A working picture could not be kept: " + name);
}

kit::Picture ImageFileManager::getImageFromDocDirByName(const QString& name) const {
  return readPicture(makeTmpImagePathWithFileName(name));
}

bool ImageFileManager::isFileExist(const QString& name) const {
  return !name.isEmpty() && QFile::exists(makeTmpImagePathWithFileName(name));
}

void ImageFileManager::clearBGImage() { QFile::remove(makeTmpImagePathWithFileName("bgmeImage.jpg")); }

void ImageFileManager::clearProcessedImageBuffer() {
  QStringList names = {"orignImage.jpg", "normalImage.jpg"};
  for (int effect = 1; effect <= 25; ++effect) names.append(QString("effect%1Image.jpg").arg(effect));
  for (const QString& name : names) QFile::remove(makeTmpImagePathWithFileName(name));
}

QString ImageFileManager::imageDataFilePath() const { return kit::documentsFolder() + "/imageData"; }

QString ImageFileManager::recordingPath(const QString& name) const {
  return kit::documentsFolder() + "/Recorders/" + name;
}

/// The oldest first in each folder.
static QFileInfoList uploadFiles(const ImageFileManager& manager) {
  QFileInfoList files;
  for (const QString& folder : {manager.imageDataFilePath(), manager.recordingPath({})})
    files += QDir(folder).entryInfoList(QDir::Files, QDir::Time | QDir::Reversed);
  return files;
}

/// Numbered files that no upload of anybody here asks for.
static QFileInfoList withoutWaiting(QFileInfoList files) {
  QSet<QString> waiting;
  for (const QVariant& upload : preferences().getUploadArray())
    waiting.insert(upload.toMap()["imagedata"].toString());
  files.removeIf([&](const QFileInfo& file) {
    const int number = file.baseName().toInt();
    return number < 1 || file.baseName() != QString::number(number) || waiting.contains(file.baseName());
  });
  return files;
}

/// What waits for its upload must not be written over. When every number is in use, the oldest files that no
/// upload asks for any more give way.
int ImageFileManager::takeNumber() {
  const std::lock_guard hold(numbers_);
  QSet<QString> taken;
  const QFileInfoList files = uploadFiles(*this);
  for (const QFileInfo& file : files) taken.insert(file.baseName());

  const int last = preferences().getStringWithKey(numberKey).toInt();
  int number = last % mostNumbers + 1;
  for (int tried = 1; tried < mostNumbers && taken.contains(QString::number(number)); ++tried)
    number = number % mostNumbers + 1;

  if (taken.contains(QString::number(number))) {
    const QFileInfoList idle = withoutWaiting(files);
    number = idle.isEmpty() ? 0 : idle.first().baseName().toInt();
    if (number > 0) deleteImageFromImageDirectoryByName(idle.first().baseName());
  }
  if (number > 0) preferences().setStringWithKey(QString::number(number), numberKey);
  return number;
}

QString ImageFileManager::keepForUpload(const kit::Picture& picture) {
  const int number = takeNumber();
  const QString name = QString::number(number);
  const QByteArray data = core::encodeJpeg(picture.image, 80);
  const bool kept = number > 0 && !data.isNull() &&
                    kit::writeFile(imageDataFilePath() + '/' + name, data, kit::Access::OwnerOnly);
  return kept ? name : QString();
}

int ImageFileManager::saveImageToUploadCache(const kit::Picture& picture) {
  return !keepForUpload(picture).isNull();
}

QString ImageFileManager::getCurrentUploadImageIndex() const {
  const QString number = preferences().getStringWithKey(numberKey);
  return number.toInt() > 0 ? number : QString();
}

QString ImageFileManager::getNextVideoPath() {
  QDir().mkpath(imageDataFilePath());
  const int number = takeNumber();
  return number > 0 ? QString("%1/%2.mov").arg(imageDataFilePath()).arg(number) : QString();
}

kit::Picture ImageFileManager::getNamedImageFromImageDirectory(const QString& name) const {
  return readPicture(imageDataFilePath() + '/' + name);
}

QByteArray ImageFileManager::getImageAsDataFromImageDirectory(const QString& name) const {
  return kit::readFile(imageDataFilePath() + '/' + name);
}

QByteArray ImageFileManager::getVideoAsDataFromImageDirectory(const QString& name) const {
  return kit::readFile(imageDataFilePath() + '/' + name + ".mov");
}

bool ImageFileManager::deleteImageFromImageDirectoryByName(const QString& name) {
  if (name.isEmpty()) return false;
  const QString path = imageDataFilePath() + '/' + name;
  const bool clip = QFile::remove(path + ".mov"), voiceNote = QFile::remove(recordingPath(name));
  return QFile::remove(path) || clip || voiceNote;
}

void ImageFileManager::clearImageDirectory() {
  const QDateTime yesterday = QDateTime::currentDateTime().addDays(-1);
  for (const QFileInfo& file : withoutWaiting(uploadFiles(*this)))
    if (file.lastModified() < yesterday) QFile::remove(file.filePath());
}

int ImageFileManager::getCountOfStoredImages() const {
  return int(QDir(imageDataFilePath()).entryList(QDir::Files).size());
}

int ImageFileManager::addImageToImageDirectory(const kit::Picture& picture) {
  const QByteArray data = core::encodeJpeg(picture.image, 80);
  const std::lock_guard hold(numbers_);
  int number = getCountOfStoredImages() + 1;
  while (QFile::exists(numberedPath(*this, number))) ++number;
  return !data.isNull() && kit::writeFile(numberedPath(*this, number), data, kit::Access::OwnerOnly) ? number : 0;
}

kit::Picture ImageFileManager::getImageFromImageDirectory(int number) const {
  return readPicture(numberedPath(*this, number));
}

bool ImageFileManager::deleteImageFromImageDirectory(int number) {
  return QFile::remove(numberedPath(*this, number));
}

bool ImageFileManager::deleteVideoFromVideoDirectory(int number) {
  return QFile::remove(QString("%1/%2.mov").arg(imageDataFilePath()).arg(number));
}

QString ImageFileManager::imageCacheFolderPath() const { return kit::cachesFolder() + "/imageCache"; }
void ImageFileManager::clearImageCacheDirectory() { core::emptyFolder(imageCacheFolderPath()); }

QString ImageFileManager::addImageToImageCacheDir(const kit::Picture& picture) {
  const QString path = imageCacheFolderPath() + '/' + kit::uuid();
  return saveImageToImageCacheDir(picture, path) ? path : QString();
}

bool ImageFileManager::saveImageToImageCacheDir(const kit::Picture& picture, const QString& path) {
  const QByteArray data = core::encodePng(picture.image);
  return !data.isNull() && kit::writeFile(path, data, kit::Access::OwnerOnly);
}

kit::Picture ImageFileManager::scaleAndRotateImage(const kit::Picture& picture) {
  constexpr int longest = 600;
  const QSize size = picture.image.size();
  if (size.width() <= longest && size.height() <= longest) return picture;
  return kit::Picture(picture.image.scaled(longest, longest, Qt::KeepAspectRatio, Qt::SmoothTransformation));
}
