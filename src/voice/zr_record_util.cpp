#include <QFileInfo>

#include "core/image_file_manager.h"
#include "kit/files.h"
#include "voice/voice.h"

namespace ZRRecordUtil {

QString getRecordFilename(const QString& name) {
  return ImageFileManager::sharedImageFileManager().recordingPath(QFileInfo(name).fileName());
}

bool existsRecordFile(const QString& name) { return QFileInfo(getRecordFilename(name)).isFile(); }

QByteArray readRecordFile(const QString& name) {
  return existsRecordFile(name) ? kit::readFile(getRecordFilename(name)) : QByteArray();
}

bool deleteRecordFile(const QString& name) {
  return !existsRecordFile(name) || QFile::remove(getRecordFilename(name));
}

bool writeRecordFile(const QString& name, const QByteArray& sound) {
  return kit::writeFile(getRecordFilename(name), sound);
}

bool writeRecordFileWithString(const QString& from, const QString& toName) {
  const QByteArray sound = readRecordFile(from);
  return !sound.isEmpty() && writeRecordFile(toName, sound);
}

}  // namespace ZRRecordUtil
