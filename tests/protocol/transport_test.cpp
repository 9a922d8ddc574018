#include <gmock/gmock.h>

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QJsonDocument>
#include <future>
#include <mutex>
#include <thread>

#include "core/account.h"
#include "protocol/account.h"
#include "protocol/json_request.h"
#include "protocol/places.h"
#include "protocol/posts.h"
#include "protocol/profile.h"
#include "protocol/properties.h"
#include "tests/protocol/client.h"

using namespace ZRJsonCenter;

namespace {

Reply ask() { return vl_getcountry(); }

void waitFor(support::Standin& server, const QString& command) {
  while (server.received(command).isEmpty()) std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

/// Everything written to the log while it lives.
class Log {
 public:
  Log() { before_ = qInstallMessageHandler(take); }
  ~Log() { qInstallMessageHandler(before_); }
  static QString text() {
    const std::lock_guard hold(lock_);
    return text_;
  }

 private:
  static void take(QtMsgType, const QMessageLogContext&, const QString& line) {
    const std::lock_guard hold(lock_);
    text_ += line + '\n';
  }
  static inline std::mutex lock_;
  static inline QString text_;
  QtMessageHandler before_;
};

}  // namespace

TEST(Transport, ReadsWhateverCanBeRead) {
  Client client;
  const struct {
    const char* sent;
    bool arrived, ok;
  } answers[] = {
      {R"({"rsp":1})", true, true},
      {R"(<!-- hello -->{"rsp":"1"})", true, true},
      {R"({"rsp":0,"msg":"no"})", true, false},
      {R"({"rsp":1)", false, false},
      {"{", false, false},
      {"[1]", false, false},
      {"Bad Gateway", false, false},
      {"", false, false},
  };
  for (const auto& answer : answers) {
    SCOPED_TRACE(answer.sent);
    client.server.fault({{"command", "search_getcountry"}, {"do", "text"}, {"text", answer.sent}, {"times", 1}});
    const Reply reply = ask();
    EXPECT_EQ(reply.arrived, answer.arrived);
    EXPECT_EQ(reply.ok(), answer.ok);
  }
  client.server.fault({{"do", "status"}, {"status", 500}, {"text", R"({"rsp":"1"})"}, {"times", 1}});
  EXPECT_TRUE(ask().ok());
}

TEST(Transport, CountsFailuresInARow) {
  Client client;
  const int broken = client.server.fault({{"do", "drop"}});
  QList<int> counts;
  for (int i = 0; i < 4; ++i) {
    vl_location_locdesc("1", "2", "false");  // quiet ones don't count
    ask();
    counts << appState().sendCount;
  }
  client.server.mend(broken);
  ask();
  counts << appState().sendCount;
  EXPECT_EQ(counts, QList<int>({1, 2, 0, 1, 0}));
  client.server.fault({{"do", "status"}, {"status", 500}, {"times", 1}});
  ask();
  EXPECT_EQ(appState().sendCount, 1) << "an answer that nobody can read is none";

  appState().totalReq = 29999;
  ask();
  EXPECT_EQ(appState().totalReq, 30000);
  ask();
  EXPECT_EQ(appState().totalReq, 1);
}

/// A connection that was kept open closes after the command was carried out, without a byte of the answer.
TEST(Transport, SendsOnceWhatChangesSomething) {
  Client client;
  ask();
  client.server.fault({{"do", "lose"}, {"times", 1}});
  EXPECT_TRUE(ask().arrived) << "a question may be asked again";
  client.server.forget();
  client.server.fault({{"do", "lose"}});
  EXPECT_FALSE(vl_eventDetailAddGoodWithPlaceID("1").arrived);
  EXPECT_FALSE(ZRJSONRequest().invokeServiceSound("1", ZRJSONRequest::Recording(), R"({"cmd":"v2_any"})").arrived);
  EXPECT_EQ(client.server.received().size(), 2);
}

TEST(Transport, CountsOneOfSeveralFailuresAtOnce) {
  Client client;
  client.server.fault({{"command", "search_getcountry"}, {"do", "drop"}, {"seconds", 0.5}});
  client.server.fault({{"command", "support_help"}, {"do", "drop"}});
  auto first = std::async(std::launch::async, ask);
  waitFor(client.server, "search_getcountry");
  vl_getHelpData();
  first.wait();
  EXPECT_EQ(appState().sendCount, 1);
}

TEST(Transport, SendsNothingThatTwoUsersHaveAPartIn) {
  Client client;
  std::atomic_bool hasId = false, isNext = false;
  bool over = false;
  account::work(
      [&] {
        const QString user = protocol::userId();
        hasId = true;
        while (!isNext) std::this_thread::yield();
        return protocol::counted(protocol::Order::SidHeadersData, "v2_place_comment", {{"user_id", user}});
      },
      [](const Reply&) {});
  while (!hasId) std::this_thread::yield();
  account::changeAccount([] { session().sessionID = QString("next"); });
  isNext = true;
  account::work([] { return ask(); }, [&](const Reply& reply) { over = reply.arrived; });
  while (!over) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  EXPECT_TRUE(client.server.received("v2_place_comment").isEmpty());
}

TEST(Transport, WhatTheUserDidOutlastsAQuit) {
  const auto quit = [] {
    Client client;
    client.server.fault({{"do", "delay"}, {"seconds", 0.5}});
    std::atomic_bool liked = false, read = false;
    kit::work([&] { liked = vl_eventDetailAddGoodWithPlaceID("1").arrived; });
    kit::work([&] { read = ask().arrived; });
    waitFor(client.server, "place_addgood");
    kit::stopTasks(0);
    std::_Exit(liked && !read ? 0 : 1);
  };
  EXPECT_EXIT(quit(), testing::ExitedWithCode(0), "");
}

TEST(Transport, TellsTheServerWhoAsks) {
  Client client;
  ask();
  appState().screenSize = QString();
  ask();
  vl_device_identity();
  QStringList headers, agents;
  for (const QJsonObject& each : client.server.received()) {
    const QJsonValue sent = QJsonDocument::fromJson(each["json"].toString().toUtf8())["headers"];
    headers << sent.toObject().keys().join(' ');
    agents << sent["ua"].toString();
  }
  EXPECT_EQ(headers, QStringList({"iphone iphonesize lang ua", "iphone lang ua", "iphone lang ua"}));
  EXPECT_THAT(agents[0].toStdString(),
              testing::MatchesRegex(R"(IPHONE_QV/[0-9.]+ \(customerid=ITC_01,variant=cots,osversion=7\.1,)"
                                    R"(devicetype=.+,nettype=(wifi|2g3g)\))"));
  EXPECT_TRUE(agents[2].endsWith(",GID=push-token)"));
}

TEST(Transport, KeepsSecretsOutOfTheLog) {
  Client client;
  session().sessionID = QString("secret-sid");
  const Log log;
  vl_loginWithUserName("lin", "secret-pw", "secret-token");
  EXPECT_FALSE(appState().requestJson().contains("secret"));
  EXPECT_TRUE(appState().requestJson().contains("security_login"));
  vl_ssoConnect("7", "secret-at", "60", "sina2", "secret-rt");
  vl_pwChangeWithNewPw("secret-pw");
  EXPECT_FALSE(appState().requestJson().contains("secret"));
  vl_v2_user_register("139", "phone", "secret-pw", "secret-captcha");
  vl_device_identity();
  client.server.fault({{"do", "drop"}});
  vl_pwChangeWithNewPw("secret-pw");
  EXPECT_TRUE(Log::text().contains("security_login: rsp "));
  EXPECT_FALSE(Log::text().contains("secret"));
  EXPECT_FALSE(Log::text().contains("push-token"));
}

TEST(Addresses, AreSafeUnlessChosenByHand) {
  preferences().setJsonServer({});
  EXPECT_TRUE(Properties::getJsonServerUrl().endsWith("/vellic/quarvo/vellic/index.php"));
  for (const QString& url :
       {Properties::getJsonServerUrl(), Properties::getMsgFocusServerUrl(), Properties::getXmlRpcServerUrl(),
        Properties::getWebServerUrl(), Properties::getProductReadyJsonServer(), Properties::getHelpUrl(),
        Properties::getTermsAndConditionsUrl(), Properties::getApplyStarUrl(), Properties::getQQloginUrl()})
    EXPECT_TRUE(url.startsWith("https://")) << qPrintable(url);
  preferences().setJsonServer("http://127.0.0.1:1/x.php?a=b");
  EXPECT_EQ(Properties::getJsonServerUrl(), "http://127.0.0.1:1/x.php?a=b");
  EXPECT_EQ(Properties::getMsgFocusServerUrl(), "http://127.0.0.1:1/x.php?a=b");
  EXPECT_EQ(Properties::getRenRenBindUrl(),
            "http://127.0.0.1:1/vellic/webview/renren2/index.php?en=qqzone&action=setsns&uid=%@");
}
