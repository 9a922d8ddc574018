#include "records/post_delegates.h"
#include "tests/shell/shell_walk.h"

namespace {

struct Composer : ZREventCellDelegate {
  void updateComments(const QString& placeId, const QJsonArray& comments, int commentNum, int forwordNum,
                      int goodNum) override {
    heard << QString("%1: %2 %3 %4 %5")
                 .arg(placeId)
                 .arg(comments.size())
                 .arg(commentNum)
                 .arg(forwordNum)
                 .arg(goodNum);
  }
  QStringList heard;
};

}  // namespace

TEST_F(ShellWalk, SaysInTheStatusBandHowASendWent) {
  const auto composer = std::make_shared<Composer>();
  const auto answer = [&](const char* command, const QJsonObject& reply, double seconds = 0) {
    server.fault({{"command", command}, {"do", "answer"}, {"answer", reply}, {"times", 1}, {"seconds", seconds}});
  };
  const auto forward = [&] {
    shell::asynchronousOperationStatusBar(shell::Strip::Sending, "Forwarding...");
    shell::sendReqSyn({shell::Send::Forward, {{"place_id", "12"}}, "12", composer});
  };
  const QJsonObject counts{{"comment_count", 5}, {"Comments", QJsonObject{{"list", QJsonArray{1, 2}}}}};

  answer("v2_event_addforward", {{"rsp", 1}, {"data", counts}});
  forward();
  EXPECT_TRUE(walk->shows("Forwarding..."));
  walk->sees("Forwarded");
  EXPECT_EQ(composer->heard, QStringList{"12: 2 5 -1 -1"});
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Forwarded"); }));

  answer("message_write", {{"rsp", 0}, {"msg", "Not today"}});
  shell::sendReqSyn({.cmd = shell::Send::PrivateMessage});
  walk->sees("Not today");
  server.fault({{"command", "v2_event_addforward"}, {"do", "drop"}});
  forward();
  walk->sees("The post wasn't forwarded");
  EXPECT_EQ(composer->heard.size(), 1);

  // As long as another one is under way the strip stays, and no longer than its user.
  for (int i = 0; i < 2; ++i) shell::asynchronousOperationStatusBar(shell::Strip::Sending, "Sending...");
  shell::asynchronousOperationStatusBar(shell::Strip::Success, "One is through");
  walk->pass(3);
  EXPECT_TRUE(walk->shows("One is through"));
  account::changeAccount();
  walk->pass(0.1);
  EXPECT_FALSE(walk->shows("One is through"));
}
