#pragma once

#include <QDateTime>
#include <QJsonObject>
#include <QString>
#include <QStringList>
#include <atomic>
#include <functional>
#include <memory>

#include "core/reply.h"
#include "kit/forward.h"

namespace protocol {
struct Exchange;
}

/// Told on the main thread how an exchange in the background ended.
struct UploadStatusDelegate {
  virtual ~UploadStatusDelegate() = default;
  virtual void didFinishUpload(const QString& /*answer*/) {}
  virtual void didFailedUpload(const QString& /*reason*/) {}
};

struct ZRJSONRequestDelegate {
  virtual ~ZRJSONRequestDelegate() = default;
  virtual void requestDone(const QString& /*answer*/) {}
  virtual void requestWentWrong(const QString& /*reason*/) {}
  virtual void queueItemDone(const QByteArray& /*content*/, const QString& /*url*/) {}
  virtual void requestQueueDone() {}
};

/// A picture or clip of the upload cache, and the post it becomes. The envelopes may be old: they go out with the
/// session of now.
struct PostUpload {
  QString user;  // who made it; nothing is sent while somebody else is signed in
  QString identifier;
  QString name;       // in the upload cache
  QString detail;     // an envelope whose "data" are the post's details
  QString upload;     // the one to send with the file; "v2_place_uploadvideo" sends the clip
  QString recording;  // of the voice note, if there is one
  /// Asked before the last step, from which on the server may have the post whatever becomes of its answer. The
  /// file is the picture's name there, the time the server's own.
  std::function<bool(const QString& file, const QDateTime& serverTime)> may_finish = {};
};

/// The road to the server. One object serves one exchange; all but the asynchronous ones wait for the answer.
class ZRJSONRequest {
 public:
  static QJsonObject getHttpHeaderDictionary();
  static QJsonObject getHttpHeaderDictionaryToken();

  Reply invokeService(const QJsonObject& envelope);  // the third failure in a row shows the time-out notice
  Reply invokeServiceWithOutNetAlert(const QJsonObject& envelope);
  static void showTimeOutAlert();

  // Uploads. A named file without bytes: nothing is sent, and nothing arrives.
  Reply invokeService(const PostUpload&);  // answers what the server said to the post's details
  Reply invokeService(const QString& identifier, const QString& picture, const QString& envelope);
  /// An empty recording sends the envelope alone.
  Reply invokeServiceSound(const QString& identifier, const QString& recording, const QString& envelope);
  struct Recording {  // taken along when it was sent off: the next one is recorded into the same file
    QString name;
    QByteArray data;
    static Recording read(const QString& name);
  };
  Reply invokeServiceSound(const QString& identifier, const Recording&, const QString& envelope);
  Reply invokeServiceMultiPartFormWithJSONData(const QJsonObject& envelope);
  Reply invokeServiceWithMIMEResource(const QString& body, const QString& type, const QString& boundary);

  // In the background; the delegates hear of the end
  void invokeServiceAsynchronize(const QJsonObject& envelope);
  void invokeServiceAsynchronize(const QString& identifier, const QStringList& pictures, const QString& envelope);
  void invokeDownloadQueueService(const QStringList& urls);
  void cancelUpload();
  void cancelRequest();

  // With a cookie in place of the user agent
  Reply invokeService(const QJsonObject& envelope, const QString& cookie);
  QString getSessionCookie();  // null: the server gave none

  std::weak_ptr<UploadStatusDelegate> uploadDelegate;
  std::weak_ptr<ZRJSONRequestDelegate> delegate;
  std::shared_ptr<kit::ProgressBar> progressIndicator;  // shows how far the downloads are

 private:
  using Cancelled = std::shared_ptr<std::atomic_bool>;
  Cancelled start(std::function<protocol::Exchange(const Cancelled&)>);

  Cancelled uploadRequest_, httpRequest_;
};
