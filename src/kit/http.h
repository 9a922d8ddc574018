#pragma once

#include <QByteArray>
#include <QList>
#include <QString>
#include <atomic>
#include <functional>
#include <memory>

namespace kit::http {

struct Part {
  QByteArray name;
  QByteArray data;
  QByteArray fileName;  // null: a plain field
  QByteArray type;      // such as "image/jpeg"
};

struct Request {
  QString url;
  QList<std::pair<QByteArray, QByteArray>> headers;
  QByteArray method;                              // null: GET, or POST with a form, parts or a body
  QList<std::pair<QByteArray, QByteArray>> form;  // url-encoded, "+" and all
  QList<Part> parts;                              // multipart
  QByteArray body;
  double timeout = 30;      // seconds for the whole call; 0: as long as it takes
  double patience = 0;      // seconds without a byte after which it has failed; 0: any
  bool changes = false;     // something on the server: it goes out once, and a quit waits for it
  bool compressed = true;   // false: the bytes as they lie on the server
  qint64 limit = 64 << 20;  // longer bodies are a failure
  std::function<void(qint64 done, qint64 all)>
      on_progress;                              // on the calling thread; sent bytes when there is a body
  std::shared_ptr<std::atomic_bool> cancelled;  // set it true from any thread
};

struct Reply {
  enum class Failure { None, NoConnection, TimedOut, Cancelled, Broken };
  Failure failure = Failure::None;
  int status = 0;  // 0: the server said nothing
  QList<std::pair<QByteArray, QByteArray>> headers;
  QByteArray body;
  QString reason;  // for the log

  bool ok() const { return failure == Failure::None && status >= 200 && status < 300; }
  QByteArray header(const char* name) const;  // any case; null: absent
};

/// Sends and waits. For workers: the main thread never waits for a server. When the program quits, it ends early.
Reply send(const Request&);

QByteArray encodeForm(const QList<std::pair<QByteArray, QByteArray>>&);

/// What does the talking stands on many libraries, so it is one of its own that is loaded with the first call.
struct Client {
  Reply (*send)(const Request&, const std::function<bool()>& isStopped);
};

}  // namespace kit::http
