#include <gmock/gmock.h>

#include <QCoreApplication>

#include "kit/tasks.h"
#include "protocol/json_request.h"
#include "tests/protocol/client.h"

namespace {

struct Listener : UploadStatusDelegate, ZRJSONRequestDelegate {
  QStringList heard;
  void didFinishUpload(const QString&) override { heard << "uploaded"; }
  void didFailedUpload(const QString&) override { heard << "not uploaded"; }
  void requestDone(const QString& answer) override { heard << (answer.contains("rsp") ? "done" : "odd"); }
  void requestWentWrong(const QString&) override { heard << "wrong"; }
  void queueItemDone(const QByteArray& content, const QString&) override { heard << QString::fromUtf8(content); }
  void requestQueueDone() override { heard << "all"; }

  void waitFor(int count) {
    while (heard.size() < count) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  }
};

}  // namespace

TEST(Background, TellsHowItEnded) {
  Client client;
  const auto listener = std::make_shared<Listener>();
  ZRJSONRequest request;
  request.delegate = listener;
  request.uploadDelegate = listener;
  request.invokeServiceAsynchronize({{"cmd", "canwhitereg"}});
  listener->waitFor(2);
  EXPECT_EQ(listener->heard, QStringList({"uploaded", "done"}));

  listener->heard.clear();
  client.server.fault({{"command", "canwhitereg"}, {"do", "delay"}, {"seconds", 600}});
  request.invokeServiceAsynchronize({{"cmd", "canwhitereg"}});
  request.cancelRequest();
  listener->waitFor(2);
  EXPECT_EQ(listener->heard, QStringList({"not uploaded", "wrong"}));
}

TEST(Background, DownloadsOneAfterTheOther) {
  Client client;
  const auto listener = std::make_shared<Listener>();
  ZRJSONRequest request;
  request.delegate = listener;
  request.invokeDownloadQueueService(
      {"http://127.0.0.1:1/nobody", client.server.url("/control/commands"), client.server.url("/not/there")});
  listener->waitFor(4);
  EXPECT_EQ(listener->heard, QStringList({"wrong", "[]", "wrong", "all"}));
}
