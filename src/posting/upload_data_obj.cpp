#include "posting/upload_data_obj.h"

#include <QFile>
#include <QJsonDocument>

#include "core/image_file_manager.h"
#include "core/reply.h"

UploadDataObj::UploadDataObj(const QVariantMap& entry)
    : urlFromFile(entry["imagedata"].toString()),
      uploadID(entry["uploadid"].toString()),
      jsonData(entry["jsondata"].toString()),
      jsonDataTure(entry["jsondatature"].toString()),
      user(reply::text(details(), "uid")),
      preview(entry["showimage"].value<QImage>()),
      why(entry["why"].toString()),
      goesOn(entry["goeson"].toBool()) {
  if (goesOn) upState = Waiting;
  if (entry.contains("laststep")) lastStep = LastStep(entry["laststep"].toMap());
}

QJsonObject UploadDataObj::details() const {
  return QJsonDocument::fromJson(jsonData.toUtf8())["data"].toObject();
}

bool UploadDataObj::hasFile() const {
  const QString path = ImageFileManager::sharedImageFileManager().imageDataFilePath() + '/' + urlFromFile;
  return !urlFromFile.isEmpty() && (QFile::exists(path) || QFile::exists(path + ".mov"));
}

PostUpload UploadDataObj::parcel() const {
  const QString voice = ImageFileManager::sharedImageFileManager().recordingPath(urlFromFile);
  const bool speaks = reply::integer(details(), "audio_length") > 0 && QFile::exists(voice);
  return {user, uploadID, urlFromFile, jsonData, jsonDataTure, speaks ? urlFromFile : QString()};
}

QVariantMap UploadDataObj::createSaveDic() const {
  QVariantMap kept{{"jsondata", jsonData}, {"uploadid", uploadID}, {"imagedata", urlFromFile}};
  if (!jsonDataTure.isNull()) kept["jsondatature"] = jsonDataTure;
  if (!why.isEmpty()) kept["why"] = why;
  if (goesOn) kept["goeson"] = true;
  if (lastStep) kept["laststep"] = lastStep->kept();
  return kept;
}
