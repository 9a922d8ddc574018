#pragma once

#include <QJsonObject>
#include <QString>
#include <QStringList>
#include <atomic>
#include <functional>
#include <memory>

#include "core/reply.h"

namespace kit {
class ProgressBar;
}
namespace kit::http {
struct Request;
}

/// Told on the main thread how a post in the background ended.
struct UploadStatusDelegate {
  virtual ~UploadStatusDelegate() = default;
  virtual void didFinishUpload(const QString& /*reply*/) {}
  virtual void didFailedUpload(const QString& /*reason*/) {}
};

struct ZRJSONRequestDelegate {
  virtual ~ZRJSONRequestDelegate() = default;
  virtual void requestDone(const QString& /*reply*/) {}
  virtual void requestWentWrong(const QString& /*reason*/) {}
  virtual void queueItemDone(const QByteArray& /*content*/, const QString& /*url*/) {}
  virtual void requestQueueDone() {}
};

/// A picture or clip of the upload cache, and the post it becomes. The texts are envelopes.
struct PostUpload {
  QString identifier;
  QString name;                       // in the upload cache
  QString detail;                     // its "data" are the post's details
  QString upload;                     // "v2_place_uploadvideo" in it sends the clip, not the picture
  QString recording;                  // null: no voice note
};

/// The road to the server. One object serves one exchange; whatever isn't asynchronous waits for the answer.
class ZRJSONRequest {
 public:
  static QJsonObject getHttpHeaderDictionary();
  static QJsonObject getHttpHeaderDictionaryToken();

  /// The answer from its first "{", or null. Counted: the third failure in a row shows the time-out notice.
  QString invokeService(const QJsonObject& envelope);
  QString invokeServiceWithOutNetAlert(const QJsonObject& envelope);
  static void showTimeOutAlert();

  /// Uploads. Nothing is sent, and nothing arrives, when a named file has no bytes.
  Reply invokeService(const PostUpload&);                        // the answer to the post's details
  Reply invokeService(const QString& identifier, const QString& picture, const QString& envelope);
  Reply invokeServiceSound(const QString& identifier, const QString& recording, const QString& envelope);
  Reply invokeServiceMultiPartFormWithJSONData(const QJsonObject& envelope);
  QString invokeServiceWithMIMEResource(const QString& body, const QString& type, const QString& boundary);

  /// In the background; the delegates hear of the end.
  void invokeServiceAsynchronize(const QJsonObject& envelope);
  void invokeServiceAsynchronize(const QString& identifier, const QStringList& pictures, const QString& envelope,
                                 const QString& cookie = {});
  void invokeDownloadQueueService(const QStringList& urls);
  void cancelUpload();
  void cancelRequest();

  QString invokeServiceAndCookie(const QJsonObject& envelope, const QString& cookie);
  QString getSessionCookie();

  std::weak_ptr<UploadStatusDelegate> uploadDelegate;
  std::weak_ptr<ZRJSONRequestDelegate> delegate;
  std::shared_ptr<kit::ProgressBar> progressIndicator;           // of the download queue

 private:
  using Cancelled = std::shared_ptr<std::atomic_bool>;
  void start(kit::http::Request, Cancelled&);

  Cancelled uploadRequest_, httpRequest_, downloadQueue_;
};
