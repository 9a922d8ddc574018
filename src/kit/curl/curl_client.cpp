#include <curl/curl.h>

#include <QUrl>
#include <algorithm>
#include <mutex>
#include <vector>

#include "kit/http.h"

namespace kit::http {
namespace {

constexpr int shortestWait = 50;  // milliseconds until a cancelled call is noticed

/// A handle keeps its connection open for the next call, so whole handles go from one call to the next. A new one
/// takes the place of the last: servers can't hold many that nobody uses.
struct Handle {
  CURL* easy = curl_easy_init();
  CURLM* multi = curl_multi_init();
  Handle() { curl_multi_setopt(multi, CURLMOPT_MAXCONNECTS, 1L); }
  ~Handle() {
    curl_easy_cleanup(easy);
    curl_multi_cleanup(multi);
  }
};

class Pool {
 public:
  using Borrowed = std::unique_ptr<Handle, void (*)(Handle*)>;

  Borrowed take() {
    const std::lock_guard guard(lock_);
    Handle* handle = free_.empty() ? new Handle : free_.back().release();
    if (!free_.empty()) free_.pop_back();
    return {handle, giveBack};
  }

 private:
  static void giveBack(Handle*);
  std::mutex lock_;
  std::vector<std::unique_ptr<Handle>> free_;
};

Pool& pool() {
  static Pool* const pool = [] {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    return new Pool;
  }();
  return *pool;
}

void Pool::giveBack(Handle* used) {
  std::unique_ptr<Handle> handle(used);
  curl_easy_reset(handle->easy);
  const std::lock_guard guard(pool().lock_);
  if (pool().free_.size() < 32) pool().free_.push_back(std::move(handle));
}

struct Call {
  const Request& request;
  const std::function<bool()>& isStopped;
  Reply reply;
  bool sends = false;  // progress counts what goes out, not what comes in
  qint64 done = -1;
  curl_slist* headers = nullptr;
  curl_mime* parts = nullptr;
  char error[CURL_ERROR_SIZE] = "";

  Call(const Request& request, const std::function<bool()>& isStopped) : request(request), isStopped(isStopped) {}
  Call(const Call&) = delete;
  Call& operator=(const Call&) = delete;
  ~Call() {
    curl_mime_free(parts);
    curl_slist_free_all(headers);
  }
};

size_t takeBody(char* data, size_t, size_t size, void* to) {
  Call& call = *static_cast<Call*>(to);
  if (call.reply.body.size() + qint64(size) > call.request.limit) return 0;
  call.reply.body.append(data, qsizetype(size));
  return size;
}

size_t takeHeader(char* data, size_t, size_t size, void* to) {
  Reply& reply = static_cast<Call*>(to)->reply;
  const QByteArray line = QByteArray(data, qsizetype(size)).trimmed();
  if (line.startsWith("HTTP/")) reply.headers.clear();  // the one before was a redirect
  if (const auto colon = line.indexOf(':'); colon > 0)
    reply.headers.append({line.first(colon), line.mid(colon + 1).trimmed()});
  return size;
}

int tellProgress(void* of, curl_off_t toGet, curl_off_t got, curl_off_t toSend, curl_off_t sent) {
  Call& call = *static_cast<Call*>(of);
  const qint64 done = call.sends ? sent : got, all = call.sends ? toSend : toGet;
  if (done == std::exchange(call.done, done) || (done == 0 && all == 0)) return 0;
  call.request.on_progress(done, all);
  return 0;
}

bool isLine(const QByteArray& text) {
  return !text.contains('\r') && !text.contains('\n') && !text.contains('\0');
}

bool setHeaders(CURL* easy, Call& call) {
  const auto add = [&](const QByteArray& line) {
    call.headers = curl_slist_append(call.headers, line.constData());
  };
  add("Expect:");  // no second's wait before a long body
  for (const auto& [name, value] : call.request.headers) {
    if (!isLine(name) || !isLine(value)) return false;
    add(value.isEmpty() ? name + ';' : name + ": " + value);
  }
  if (!call.request.compressed) add("Accept-Encoding: identity");
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, call.headers);
  if (call.request.compressed) curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
  return true;
}

void setBody(CURL* easy, Call& call) {
  const Request& request = call.request;
  if (!request.parts.isEmpty()) {
    call.parts = curl_mime_init(easy);
    for (const Part& part : request.parts) {
      curl_mimepart* one = curl_mime_addpart(call.parts);
      curl_mime_name(one, part.name.constData());
      curl_mime_data(one, part.data.constData(), size_t(part.data.size()));
      if (!part.fileName.isNull()) curl_mime_filename(one, part.fileName.constData());
      if (!part.type.isNull()) curl_mime_type(one, part.type.constData());
    }
    curl_easy_setopt(easy, CURLOPT_MIMEPOST, call.parts);
  } else if (!request.body.isNull()) {
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
    curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.constData());
  } else {
    return;
  }
  call.sends = true;
}

bool setUp(CURL* easy, Call& call) {
  const Request& request = call.request;
  const QUrl url(request.url);
  if (!url.isValid() || !setHeaders(easy, call)) return false;
  setBody(easy, call);
  if (!request.method.isNull()) curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.constData());
  curl_easy_setopt(easy, CURLOPT_URL, url.toEncoded().constData());
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  // What is posted is meant for the server asked, not for one that it names.
  curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, call.sends ? 0L : 1L);
  curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 10L);
  // When a connection that was kept open dies without an answer, the library asks again on a new one by itself.
  // The server may have carried it out by then, so what changes something begins on a new one.
  curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, request.changes ? 1L : 0L);
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
  if (request.patience > 0) {
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, long(request.patience * 1000));
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, long(std::max(1.0, request.patience)));
  }
  curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, call.error);
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, takeBody);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, &call);
  curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, takeHeader);
  curl_easy_setopt(easy, CURLOPT_HEADERDATA, &call);
  if (request.on_progress) {
    curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, tellProgress);
    curl_easy_setopt(easy, CURLOPT_XFERINFODATA, &call);
  }
  if (url.host() == "localhost" || url.host().startsWith("127.")) curl_easy_setopt(easy, CURLOPT_NOPROXY, "*");
  return true;
}

/// The same as curl_easy_perform, but a cancelled call ends at once.
CURLcode perform(const Handle& handle, const Call& call) {
  CURLcode result = CURLE_ABORTED_BY_CALLBACK;
  curl_multi_add_handle(handle.multi, handle.easy);
  int running = 1;
  while (running && !call.isStopped()) {
    if (curl_multi_perform(handle.multi, &running) != CURLM_OK) break;
    if (running) curl_multi_poll(handle.multi, nullptr, 0, shortestWait, nullptr);
  }
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(handle.multi, &left))
    if (message->msg == CURLMSG_DONE) result = message->data.result;
  curl_multi_remove_handle(handle.multi, handle.easy);
  return result;
}

Reply::Failure failure(CURLcode code) {
  switch (code) {
    case CURLE_OK:
      return Reply::Failure::None;
    case CURLE_ABORTED_BY_CALLBACK:
      return Reply::Failure::Cancelled;
    case CURLE_OPERATION_TIMEDOUT:
      return Reply::Failure::TimedOut;
    case CURLE_COULDNT_RESOLVE_PROXY:
    case CURLE_COULDNT_RESOLVE_HOST:
    case CURLE_COULDNT_CONNECT:
      return Reply::Failure::NoConnection;
    default:
      return Reply::Failure::Broken;
  }
}

Reply talk(const Request& request, const std::function<bool()>& isStopped) {
  const auto handle = pool().take();
  Call call(request, isStopped);
  if (setUp(handle->easy, call)) {
    const CURLcode code = perform(*handle, call);
    long status = 0;
    curl_easy_getinfo(handle->easy, CURLINFO_RESPONSE_CODE, &status);
    call.reply.status = int(status);
    call.reply.failure = failure(code);
    if (code != CURLE_OK)
      call.reply.reason = QString::fromUtf8(*call.error ? call.error : curl_easy_strerror(code));
  } else {
    call.reply.failure = Reply::Failure::Broken;
    call.reply.reason = "the request itself is wrong";
  }
  return std::move(call.reply);
}

}  // namespace
}  // namespace kit::http

extern "C" const kit::http::Client httpClient{kit::http::talk};
