#include <gmock/gmock.h>

#include <QProcess>
#include <thread>

#include "core/reply.h"
#include "kit/files.h"
#include "kit/http.h"
#include "tests/support/standin.h"

namespace {

/// Lin's posts go through a server that drops, delays and forgets to answer, while the client is killed all the
/// time.
struct Killed : testing::Test {
  support::Standin server;
  QTemporaryDir home;
  QString sid = server.login(), user = reply::text(loginData(), "USER_ID");
  QProcess client;

  QJsonValue loginData() {
    return server.ask("security_login", {{"username", "lin"}, {"password", "quarvo1"}})["data"];
  }

  QString fetch(const QString& path) {
    const QString file = home.path() + '/' + path.section('/', -1);
    kit::writeFile(file, kit::http::send({.url = server.url(path)}).body);
    return file;
  }

  void run(const QStringList& more = {}) {
    client.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    client.start(BUILD_FOLDER "/queue-client", QStringList{home.path(), server.url(), user, sid} + more);
    ASSERT_TRUE(client.waitForStarted());
    while (!client.canReadLine() && client.waitForReadyRead(30'000)) {
    }
    ASSERT_EQ(client.readLine(), "ready\n");
  }

  void kill() {
    client.kill();
    client.waitForFinished();
  }

  void expectEachOnce(int posts) {
    QMap<QString, int> arrived;
    const QJsonValue page = server.ask("v2_user_photos", {{"user_id", user}, {"num", 60}}, sid)["data"]["photos"];
    for (const QJsonValue post : reply::list(page, "list")) {
      const QString title = reply::text(post, "title");
      if (!title.startsWith("Post ")) continue;
      ++arrived[title];
      const int number = title.mid(5).toInt();
      EXPECT_EQ(number % 3 == 0, !reply::text(post, "video").isEmpty());
      EXPECT_EQ(number % 3 == 1, !reply::text(post, "audio").isEmpty());
    }
    EXPECT_EQ(arrived.size(), posts);
    for (const auto& [title, count] : arrived.asKeyValueRange()) EXPECT_EQ(count, 1) << qPrintable(title);
  }
};

}  // namespace

TEST_F(Killed, FiftyTimesEachPostArrivesOnceHoweverTheDiceFall) {
  constexpr int posts = 10, times = 50;
  const auto fault = [this](const char* command, const char* what, double chance, double seconds = 0) {
    server.fault({{"command", command}, {"do", what}, {"chance", chance}, {"seconds", seconds}});
  };
  const QString film = fetch("/media/film-1.mp4"), voice = fetch("/media/tune-1.aac");
  fault("*", "drop", 0.15);
  fault("v2_place_addphotodetail", "lose", 0.3, 0.05);
  fault("*", "delay", 0.5, 0.1);

  run({QString::number(posts), film, voice});
  kill();
  for (int killed = 1; killed < times; ++killed) {
    run();
    std::this_thread::sleep_for(std::chrono::milliseconds(server.dice.bounded(250)));
    kill();
  }
  run();
  EXPECT_TRUE(client.waitForFinished(60'000));

  server.mend();
  expectEachOnce(posts);
}

TEST_F(Killed, AfterALogoutItGoesOnWithTheNextLogin) {
  constexpr int posts = 4;
  const QString film = fetch("/media/film-1.mp4"), voice = fetch("/media/tune-1.aac");
  server.fault({{"do", "delay"}, {"seconds", 0.3}});
  run({QString::number(posts), film, voice, "leaves"});
  kill();
  run({"returns"});
  EXPECT_TRUE(client.waitForFinished(60'000));
  server.mend();
  expectEachOnce(posts);
}
