#include <QElapsedTimer>

#include "messages/zr_db_manager.h"
#include "tests/shell/drawers_walk.h"

namespace {

struct Messages : DrawersWalk {
  const QString command = "v2_message_newconversation";

  /// Until the server has been asked so many times.
  void poll(int times) {
    walk->until([&] {
      kit::clock::advance(10);
      return server.received(command).size() >= times;
    });
  }

  void send(const QString& who, const QString& whom, const QString& text) {
    server.act({{"who", who}, {"do", "message"}, {"whom", whom}, {"text", text}});
  }

  /// What a user has from others, but for the conversations of the first day.
  static std::string textsOf(const QString& user, const QString& marked) {
    QStringList all;
    for (const PMUserDB& conversation : ZRDBManager::of(user)->getAllPeople())
      for (const QJsonValue message : conversation.content)
        if (const QString text = reply::text(message, "content"); text.contains(marked)) all << text;
    all.sort();
    return all.join(' ').toStdString();
  }
};

}  // namespace

TEST_F(Messages, AnHourOfFaultsLosesAndDoublesNothingHoweverTheDiceFall) {
  const QString lin = session().userID();
  ASSERT_TRUE(walk->until([&] { return !ZRDBManager::of(lin)->getAllPeople().empty(); }));
  for (const PMUserDB& conversation : ZRDBManager::of(lin)->getAllPeople())
    ZRDBManager::of(lin)->removeNewIconWithPeopleId(conversation.uid);
  for (const char* fault : {"drop", "cut", "nonsense", "text", "refuse"})
    server.fault({{"command", command}, {"do", fault}, {"chance", 0.05}});

  constexpr int polls = 120;
  QStringList sent;
  server.forget();
  for (int i = 1; i <= polls; ++i) {
    if (i % 2) sent << QString("<%1>").arg(i, 3, 10, QChar('0'));
    if (i % 2) send(i % 4 == 1 ? "mei" : "chen", "lin", sent.last());
    poll(i);
  }
  server.mend();
  ASSERT_TRUE(walk->until([&] { return textsOf(lin, "<").size() >= size_t(sent.join(' ').size()); }));
  walk->pass(65);
  EXPECT_EQ(textsOf(lin, "<"), sent.join(' ').toStdString());
  EXPECT_EQ(ZRDBManager::of(lin)->countUnread(), sent.size());
  EXPECT_TRUE(walk->until([&] {  // reminders count too, once the heartbeat has brought them
    const ZRAppState& now = appState();
    int unread = int(sent.size());
    for (const QString& count : {now.good7Num, now.at7Num, now.comment7Num, now.notify7Num})
      unread += count.toInt();
    return now.badgeNum == unread;
  }));

  // Another start goes on where this one ended.
  server.forget();
  open();
  ASSERT_TRUE(walk->until([&] { return !server.received(command).isEmpty(); }));
  const auto newest = server.ask(command, {{"since_id", "1"}}, session().sessionID())["data"]["since_id"];
  EXPECT_EQ(server.received(command).first()["data"].toObject()["since_id"], newest);
}

TEST_F(Messages, TakesEveryWordingOfWhereThePollEnded) {
  const QString user = signIn("su");
  const auto answer = [&](int message, const QJsonValue& since) {
    const QJsonObject said{{"id", message}, {"sender_id", "9"}, {"content", QString("@%1").arg(message)}};
    const QJsonObject entry{{"contact_summary", QJsonObject{{"id", "9"}}}, {"messages", QJsonArray{said}}};
    const QJsonObject data{{"list", QJsonArray{entry}}, {"since_id", since}, {"my_summary", QJsonValue()}};
    server.mend();
    server.fault({{"command", command}, {"do", "answer"}, {"answer", QJsonObject{{"rsp", "1"}, {"data", data}}}});
    const std::string text = QString("@%1").arg(message).toStdString();
    EXPECT_TRUE(walk->until([&] { return textsOf(user, "@").find(text) != std::string::npos; }));
    server.forget();
    poll(1);
    return server.received(command).last()["data"].toObject()["since_id"].toString();
  };
  EXPECT_EQ(answer(1, 71), "71");
  EXPECT_EQ(answer(2, QJsonArray{8}), "71");
  EXPECT_EQ(answer(3, "73"), "73");
}

TEST_F(Messages, NeitherAccountEverSeesTheOtherHoweverTheDiceFall) {
  QMap<QString, QString> ids;
  QMap<QString, QStringList> sent;
  server.fault({{"command", command}, {"do", "delay"}, {"seconds", 0.1}, {"chance", 0.5}});
  for (int i = 0; i < 40; ++i) {
    const QString who = i % 2 ? "emma" : "zhou", other = i % 2 ? "zhou" : "emma";
    ids[who] = signIn(who);
    for (const QString& whom : {who, other}) {
      sent[whom] << QString("#%1-%2").arg(whom).arg(i, 2, 10, QChar('0'));
      send("mei", whom, sent[whom].last());
    }
    QElapsedTimer since;  // now and then before the answer, now and then after
    since.start();
    walk->until([&] { return since.elapsed() > i % 5 * 40; });
  }
  server.mend();
  for (const QString who : {"emma", "zhou"}) {
    signIn(who);
    EXPECT_TRUE(walk->until([&] { return textsOf(ids[who], "#").size() >= size_t(sent[who].join(' ').size()); }));
    EXPECT_EQ(textsOf(ids[who], "#"), sent[who].join(' ').toStdString());
  }
}
