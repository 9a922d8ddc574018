#include <QFileInfo>
#include <QJsonDocument>

#include "core/account.h"
#include "core/image_file_manager.h"
#include "core/log.h"
#include "core/session_info.h"
#include "kit/files.h"
#include "protocol/exchange.h"
#include "protocol/json_request.h"
#include "protocol/posts.h"
#include "protocol/properties.h"

using namespace protocol;
using kit::http::Part;

namespace {

constexpr double pictureTimeout = 50, voiceNoteTimeout = 80, clipTimeout = 120, manyPicturesTimeout = 180;

/// The server tells files apart by their last name; where they lie on this machine is none of its business.
Part picturePart(const QString& name) {
  return {name.toUtf8(), ImageFileManager::sharedImageFileManager().getImageAsDataFromImageDirectory(name),
          name.toUtf8(), "image/jpeg"};
}

Part clipPart(const QString& name) {
  return {name.toUtf8(), ImageFileManager::sharedImageFileManager().getVideoAsDataFromImageDirectory(name),
          name.toUtf8() + ".mov", "video/mp4"};
}

Part voicePart(const ZRJSONRequest::Recording& recording) {
  const QByteArray name = recording.name.toUtf8();
  return {name + "acc", recording.data, name, "audio/aac"};
}

Exchange notSent(const QString& reason) {
  core::log("upload: " + reason);
  return {{.failure = kit::http::Reply::Failure::Broken, .reason = reason}, {}};
}

Exchange upload(const QString& identifier, const QByteArray& json, const QList<Part>& files, double timeout,
                const std::shared_ptr<std::atomic_bool>& cancelled = {}) {
  for (const Part& file : files)
    if (file.data.isEmpty()) return notSent("nothing in " + QString::fromUtf8(file.name));
  const QString command = QJsonDocument::fromJson(json)["cmd"].toString("upload");
  const QList<Part> fields{{"UPLOAD_IDENTIFIER", identifier.toUtf8(), {}, {}}, {"json", json, {}, {}}};
  return exchange(command, {.url = Properties::getJsonServerUrl(),
                            .parts = fields + files,
                            .timeout = timeout,
                            .cancelled = cancelled});
}

/// The queue's envelopes speak the language of an older upload.
QByteArray inNewerWords(const QString& text) {
  QJsonObject envelope = QJsonDocument::fromJson(text.toUtf8()).object();
  if (envelope.isEmpty())
    return QString(text).replace("place_addpicture", "v2_place_uploadmedia").replace("uid", "user_id").toUtf8();
  if (envelope["cmd"] == "place_addpicture") envelope["cmd"] = "v2_place_uploadmedia";
  QJsonObject data = envelope["data"].toObject();
  if (data.contains("uid")) {
    data["user_id"] = data.take("uid");
    envelope["data"] = data;
  }
  return jsonText(envelope);
}

bool isClip(const QByteArray& envelope) {
  const QJsonDocument json = QJsonDocument::fromJson(envelope);
  return json.isObject() ? json["cmd"] == "v2_place_uploadvideo" : envelope.contains("v2_place_uploadvideo");
}

}  // namespace

Reply ZRJSONRequest::invokeService(const PostUpload& post) {
  const int login = account::generation();
  const QByteArray json = inNewerWords(post.upload);
  const bool voiceNote = !post.recording.isNull(), clip = !voiceNote && isClip(json);
  QList<Part> files{clip ? clipPart(post.name) : picturePart(post.name)};
  if (voiceNote) files << voicePart(Recording::read(post.recording));

  const Reply stored = upload(post.identifier, json, files,
                              clip        ? clipTimeout
                              : voiceNote ? voiceNoteTimeout
                                          : pictureTimeout)
                           .answer;
  if (!stored.ok()) return stored;

  QJsonObject details = QJsonDocument::fromJson(post.detail.toUtf8())["data"].toObject();
  QStringList needed{"file"};
  if (clip) needed << "video";
  for (const QString& name : needed) {
    if (reply::text(stored.data(), name).isEmpty()) return {};  // a post without its picture isn't one
    details[name] = stored.data()[name];
  }
  if (voiceNote && reply::has(stored.data(), "audio")) details["audio"] = stored.data()["audio"];
  if (clip) details["uid"] = session().userID();
  const QString sid = sessionId();
  if (!account::isCurrent(login)) return {};  // else it would appear under the next user's name
  return ZRJsonCenter::vl_addV2placedetaileWithData(details, sid);
}

Reply ZRJSONRequest::invokeService(const QString& identifier, const QString& picture, const QString& envelope) {
  return upload(identifier, envelope.toUtf8(), {picturePart(picture)}, pictureTimeout).answer;
}

ZRJSONRequest::Recording ZRJSONRequest::Recording::read(const QString& recording) {
  const QString name = QFileInfo(recording).fileName();
  return {name, name.isEmpty() ? QByteArray() : kit::readFile(kit::cachesFolder() + "/Recorders/" + name)};
}

Reply ZRJSONRequest::invokeServiceSound(const QString& identifier, const QString& recording,
                                        const QString& envelope) {
  return invokeServiceSound(identifier, Recording::read(recording), envelope);
}

Reply ZRJSONRequest::invokeServiceSound(const QString& identifier, const Recording& recording,
                                        const QString& envelope) {
  const QList<Part> files = recording.name.isEmpty() ? QList<Part>() : QList{voicePart(recording)};
  return upload(identifier, envelope.toUtf8(), files, pictureTimeout).answer;
}

Reply ZRJSONRequest::invokeServiceMultiPartFormWithJSONData(const QJsonObject& envelope) {
  const QList<Part> field{{"json", jsonText(envelope), {}, {}}};
  return exchange(envelope["cmd"].toString(), {.url = Properties::getJsonServerUrl(), .parts = field}).answer;
}

Reply ZRJSONRequest::invokeServiceWithMIMEResource(const QString& body, const QString& type,
                                                   const QString& boundary) {
  const QByteArray contentType = QString("%1; boundary=%2").arg(type, boundary).toUtf8();
  return exchange("resource", {.url = Properties::getJsonServerUrl(),
                               .headers = {{"Connection", "keep-alive"}, {"Content-type", contentType}},
                               .body = body.toUtf8()})
      .answer;
}

void ZRJSONRequest::invokeServiceAsynchronize(const QString& identifier, const QStringList& pictures,
                                              const QString& envelope) {
  uploadRequest_ = start([=](const Cancelled& cancelled) {
    QList<Part> files;
    for (const QString& name : pictures) files << picturePart(name);
    return upload(identifier, envelope.toUtf8(), files, manyPicturesTimeout, cancelled);
  });
}
