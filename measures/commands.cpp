#include <curl/curl.h>

#include <QGuiApplication>
#include <QJsonArray>

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/http.h"
#include "kit/tasks.h"
#include "measures/measures.h"
#include "protocol/square.h"
#include "tests/support/standin.h"

/// Many commands at once: until the last one has been answered and read.
namespace measures {
namespace {

constexpr int atOnce = 24;  // the server has room for both sides' connections

void askAll() {
  int answered = 0;
  for (int i = 0; i < atOnce; ++i)
    kit::work([] { return ZRJsonCenter::vl_v2_place_getsquaretag("tag"); },
              [&](const Reply& reply) { answered += reply.arrived; });
  while (answered < atOnce) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

size_t take(char* bytes, size_t, size_t size, void* into) {
  static_cast<QByteArray*>(into)->append(bytes, qsizetype(size));
  return size;
}

/// The same posts with handles that are kept, as ours are.
struct Bare {
  CURLM* all = curl_multi_init();
  std::vector<CURL*> calls;
  std::vector<QByteArray> answers{atOnce};
  QByteArray url, body;

  Bare(const QString& server, const QString& envelope)
      : url(server.toUtf8()), body(kit::http::encodeForm({{"json", envelope.toUtf8()}})) {
    for (QByteArray& answer : answers) {
      CURL* call = calls.emplace_back(curl_easy_init());
      curl_easy_setopt(call, CURLOPT_URL, url.constData());
      curl_easy_setopt(call, CURLOPT_NOPROXY, "*");
      curl_easy_setopt(call, CURLOPT_POSTFIELDSIZE, long(body.size()));
      curl_easy_setopt(call, CURLOPT_POSTFIELDS, body.constData());
      curl_easy_setopt(call, CURLOPT_WRITEFUNCTION, take);
      curl_easy_setopt(call, CURLOPT_WRITEDATA, &answer);
    }
  }
  ~Bare() {
    for (CURL* call : calls) curl_easy_cleanup(call);
    curl_multi_cleanup(all);
  }
  void askAll() {
    for (CURL* call : calls) curl_multi_add_handle(all, call);
    for (int running = 1; running;) {
      curl_multi_perform(all, &running);
      if (running) curl_multi_poll(all, nullptr, 0, 1000, nullptr);
    }
    for (CURL* call : calls) curl_multi_remove_handle(all, call);
    for (QByteArray& answer : answers) answer.clear();
  }
};

}  // namespace

void measureCommands() {
  support::Standin server;
  preferences().setJsonServer(server.url());
  session().sessionID = server.login();
  askAll();
  Bare bare(server.url(), server.received().last()["json"].toString());
  bare.askAll();

  Times ours, reference;
  for (int i = 0; i < 60; ++i) {
    ours.push_back(timeOf(askAll));
    reference.push_back(timeOf([&] { bare.askAll(); }));
  }
  report("24 commands at once", ours, reference, 1.1);
}

}  // namespace measures
