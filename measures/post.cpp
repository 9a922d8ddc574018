#include <curl/curl.h>

#include <QGuiApplication>
#include <QJsonDocument>

#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "feed/open.h"
#include "kit/tasks.h"
#include "kit/window.h"
#include "measures/measures.h"
#include "posting/draft.h"
#include "posting/upload_queue_manager.h"
#include "tests/support/standin.h"

/// A photograph from "Send" to its post in the feed, beside its two requests alone. The pauses in which the user
/// sees that it went well don't count: they pass at once.
namespace measures {
namespace {

constexpr double roundTrip = 0.05;  // seconds that a phone's line takes for each request, ours and theirs

size_t take(char* bytes, size_t, size_t size, void* into) {
  static_cast<QByteArray*>(into)->append(bytes, qsizetype(size));
  return size;
}

/// The same requests with a handle that is kept.
struct Bare {
  CURL* call = curl_easy_init();
  QByteArray url, answer;

  explicit Bare(const QString& server) : url(server.toUtf8()) {
    curl_easy_setopt(call, CURLOPT_URL, url.constData());
    curl_easy_setopt(call, CURLOPT_NOPROXY, "*");
    curl_easy_setopt(call, CURLOPT_WRITEFUNCTION, take);
    curl_easy_setopt(call, CURLOPT_WRITEDATA, &answer);
  }
  ~Bare() { curl_easy_cleanup(call); }

  QJsonObject send(const QJsonObject& envelope, const QByteArray& picture = {}) {
    answer.clear();
    const QByteArray json = QJsonDocument(envelope).toJson(QJsonDocument::Compact);
    curl_mime* form = curl_mime_init(call);
    const auto add = [form](const char* name, const QByteArray& bytes) {
      curl_mimepart* part = curl_mime_addpart(form);
      curl_mime_name(part, name);
      curl_mime_data(part, bytes.constData(), size_t(bytes.size()));
      return part;
    };
    add("json", json);
    if (!picture.isEmpty()) {
      curl_mimepart* part = add("1", picture);
      curl_mime_filename(part, "1");
      curl_mime_type(part, "image/jpeg");
    }
    curl_easy_setopt(call, CURLOPT_MIMEPOST, form);
    curl_easy_perform(call);
    curl_mime_free(form);
    return QJsonDocument::fromJson(answer)["data"].toObject();
  }

  void post(const QByteArray& picture, const QString& sid) {
    const QJsonObject stored = send({{"cmd", "v2_place_uploadmedia"}, {"sid", sid}}, picture);
    send({{"cmd", "v2_place_addphotodetail"}, {"sid", sid}, {"data", QJsonObject{{"file", stored["file"]}}}});
  }
};

}  // namespace

void measurePost() {
  support::Standin server;
  const QJsonValue login = server.ask("security_login", {{"username", "lin"}, {"password", "quarvo1"}})["data"];
  preferences().setJsonServer(server.url());
  session().userID = login["USER_ID"].toString();
  session().sessionID = login["sid"].toString();
  server.fault({{"do", "delay"}, {"seconds", roundTrip}});

  kit::clock::useManual(true);
  kit::Window phone;
  phone.setRoot(feed::makeHome());
  phone.show();
  const auto wait = [](const std::function<bool()>& done) {
    while (!done()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 1);
  };
  wait([] { return !feed::eventid().isNull(); });

  ImageFileManager& files = ImageFileManager::sharedImageFileManager();
  UploadQueueManager& queue = UploadQueueManager::shareQueueManager();
  Bare bare(server.url());
  Times ours, reference;
  for (int i = 0; i < 40; ++i) {
    const QByteArray jpeg = photograph(640, i);
    const Draft draft{.from = {.okImage = QImage::fromData(jpeg)}, .caption = QString("Post %1").arg(i)};
    const QString name = files.keepForUpload(draft.from.okImage), newest = feed::eventid();
    ours.push_back(timeOf([&] {
      queue.addQueueData(draft.entry(name), UploadDataObj::Waiting);
      wait([&] { return queue.uploadQueue().front()->isAccepted; });
      while (feed::eventid() == newest) kit::clock::advance(0.1);
    }));
    reference.push_back(timeOf([&] { bare.post(jpeg, session().sessionID()); }));
    while (!queue.uploadQueue().empty()) kit::clock::advance(0.1);
  }
  report("from \"Send\" to the feed", ours, reference, 1.1);
}

}  // namespace measures
