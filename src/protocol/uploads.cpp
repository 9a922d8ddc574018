#include <QFileInfo>
#include <QJsonDocument>
#include <QLocale>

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

/// The queue's envelopes speak the language of an older upload, and may have waited for longer than a session.
QJsonObject renewed(const QString& text) {
  QJsonObject envelope = QJsonDocument::fromJson(text.toUtf8()).object();
  if (envelope.isEmpty()) return envelope;
  if (envelope["cmd"] == "place_addpicture") envelope["cmd"] = "v2_place_uploadmedia";
  QJsonObject data = envelope["data"].toObject();
  if (data.contains("uid")) {
    data["user_id"] = data.take("uid");
    envelope["data"] = data;
  }
  envelope["sid"] = sessionId();
  envelope["headers"] = ZRJSONRequest::getHttpHeaderDictionary();
  return envelope;
}

QDateTime serverTime(const kit::http::Reply& reply) {
  const QString date = QString::fromLatin1(reply.header("Date"));
  QDateTime time = QLocale::c().toDateTime(date, "ddd, dd MMM yyyy HH:mm:ss 'GMT'");
  time.setTimeSpec(Qt::UTC);
  return time.isValid() ? time : QDateTime::currentDateTimeUtc();
}

}  // namespace

Reply ZRJSONRequest::invokeService(const PostUpload& post) {
  const account::Behalf user(account::generation());  // between the steps, too, another may come
  if (post.user.isEmpty() || post.user != session().userID()) return notSent("a post of somebody else").answer;
  const QJsonObject envelope = renewed(post.upload);
  if (envelope.isEmpty()) return notSent("no envelope").answer;
  const bool voiceNote = !post.recording.isEmpty();
  const bool clip = !voiceNote && envelope["cmd"] == "v2_place_uploadvideo";
  QList<Part> files{clip ? clipPart(post.name) : picturePart(post.name)};
  if (voiceNote) files << voicePart(Recording::read(post.recording));

  const Exchange sent = upload(post.identifier, jsonText(envelope), files,
                               clip        ? clipTimeout
                               : voiceNote ? voiceNoteTimeout
                                           : pictureTimeout);
  const Reply& stored = sent.answer;
  if (!stored.ok()) return stored;

  QJsonObject details = QJsonDocument::fromJson(post.detail.toUtf8())["data"].toObject();
  QStringList needed{"file"};
  if (clip) needed << "video";
  if (voiceNote) needed << "audio";
  for (const QString& name : needed) {
    if (reply::text(stored.data(), name).isEmpty()) return {};  // a post without a part isn't the user's
    details[name] = stored.data()[name];
  }
  if (clip) details["uid"] = post.user;
  if (post.may_finish && !post.may_finish(reply::text(details, "file"), serverTime(sent.http))) return {};
  return ZRJsonCenter::vl_addV2placedetaileWithData(details);
}

Reply ZRJSONRequest::invokeService(const QString& identifier, const QString& picture, const QString& envelope) {
  return upload(identifier, envelope.toUtf8(), {picturePart(picture)}, pictureTimeout).answer;
}

ZRJSONRequest::Recording ZRJSONRequest::Recording::read(const QString& recording) {
  const QString name = QFileInfo(recording).fileName();
  const QString path = ImageFileManager::sharedImageFileManager().recordingPath(name);
  return {name, name.isEmpty() ? QByteArray() : kit::readFile(path)};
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
