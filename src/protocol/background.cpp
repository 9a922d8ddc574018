#include "kit/controls.h"
#include "kit/tasks.h"
#include "protocol/exchange.h"
#include "protocol/json_request.h"

using namespace protocol;

ZRJSONRequest::Cancelled ZRJSONRequest::start(std::function<Exchange(const Cancelled&)> send) {
  const auto cancelled = std::make_shared<std::atomic_bool>(false);
  kit::work([=] { return send(cancelled); },
            [upload = uploadDelegate, delegate = delegate](const Exchange& result) {
              const QString text = result.failed() ? result.http.reason : QString::fromUtf8(result.http.body);
              if (const auto told = upload.lock())
                result.failed() ? told->didFailedUpload(text) : told->didFinishUpload(text);
              if (const auto told = delegate.lock())
                result.failed() ? told->requestWentWrong(text) : told->requestDone(text);
            });
  return cancelled;
}

void ZRJSONRequest::invokeServiceAsynchronize(const QJsonObject& envelope) {
  httpRequest_ = start([=](const Cancelled& cancelled) {
    kit::http::Request request = post(jsonText(envelope));
    request.cancelled = cancelled;
    return exchange(envelope["cmd"].toString(), request);
  });
}

void ZRJSONRequest::cancelUpload() {
  if (uploadRequest_) *uploadRequest_ = true;
}

void ZRJSONRequest::cancelRequest() {
  if (httpRequest_) *httpRequest_ = true;
}

void ZRJSONRequest::invokeDownloadQueueService(const QStringList& urls) {
  if (progressIndicator) progressIndicator->setProgress(0);
  const auto finished = [delegate = delegate, bar = std::weak_ptr(progressIndicator), all = urls.size()](
                            qsizetype done, const QString& url, const kit::http::Reply& reply) {
    if (const auto shown = bar.lock()) shown->setProgress(double(done) / double(all));
    const auto told = delegate.lock();
    if (!told) return;
    const QString why = reply.reason.isEmpty() ? "HTTP " + QString::number(reply.status) : reply.reason;
    reply.ok() ? told->queueItemDone(reply.body, url) : told->requestWentWrong(why);
  };
  kit::work(
      [=] {
        for (qsizetype i = 0; i < urls.size() && !kit::isQuitting(); ++i)
          kit::onMain(
              [=, url = urls[i], reply = kit::http::send({.url = urls[i]})] { finished(i + 1, url, reply); });
      },
      [delegate = delegate] {
        if (const auto told = delegate.lock()) told->requestQueueDone();
      });
}
