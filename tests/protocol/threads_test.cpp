#include <gmock/gmock.h>

#include <atomic>
#include <thread>
#include <vector>

#include "protocol/posts.h"
#include "tests/protocol/client.h"

/// Under SANITIZE=thread this finds whatever commands share without a lock.
TEST(Commands, RunManyAtOnceWhileTheSessionChanges) {
  constexpr int threads = 16, each = 25;
  Client client;
  appState().totalReq = 0;
  std::atomic_int answered = 0;
  std::vector<std::jthread> callers;
  for (int thread = 0; thread < threads; ++thread)
    callers.emplace_back([thread, &answered] {
      for (int i = 0; i < each; ++i) {
        const QString id = QString("%1-%2").arg(thread).arg(i);
        answered += ZRJsonCenter::vl_addV2placedetaileWithData({{"id", id}}).arrived;
      }
    });
  std::jthread([] {
    for (int i = 0; i < 500; ++i) {
      session().sessionID = QString("sid%1").arg(i);
      session().gpsLocation = QGeoCoordinate(i % 90, i % 180);
      preferences().setAutoLogin(i % 2);
    }
  }).join();
  callers.clear();

  EXPECT_EQ(answered, threads * each);
  EXPECT_EQ(appState().totalReq, threads * each);
  QStringList received;
  for (const QJsonObject& command : client.server.received()) received << command["data"]["id"].toString();
  received.removeDuplicates();
  EXPECT_EQ(received.size(), threads * each);
}
