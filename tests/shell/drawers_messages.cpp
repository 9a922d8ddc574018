#include <QElapsedTimer>
#include <QFile>

#include "kit/files.h"
#include "kit/http.h"
#include "messages/zr_db_manager.h"
#include "shell/private_messages.h"
#include "tests/shell/drawers_walk.h"

namespace {

struct Messages : DrawersWalk {
  const QString command = "v2_message_newconversation";

  /// Half a minute at once, and then until the server has been asked `times` in all and the answer is in.
  void poll(int times) {
    kit::clock::advance(30);
    walk->until([&] { return server.received(command).size() >= times; });
  }

  void send(const QString& who, const QString& whom, const QString& text) {
    server.act({{"who", who}, {"do", "message"}, {"whom", whom}, {"text", text}});
  }

  /// What a user has from others, but for the conversations of the first day.
  static QStringList textsOf(const QString& user, const QString& marked) {
    QStringList all;
    for (const PMUserDB& conversation : ZRDBManager::of(user)->getAllPeople())
      for (const QJsonValue message : conversation.content)
        if (const QString text = reply::text(message, "content"); text.contains(marked)) all << text;
    all.sort();
    return all;
  }
};

}  // namespace

TEST_F(Messages, AnHourOfFaultsLosesAndDoublesNothing) {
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
  ASSERT_TRUE(walk->until([&] { return textsOf(lin, "<").size() >= sent.size(); }));
  walk->pass(65);
  EXPECT_EQ(textsOf(lin, "<"), sent);
  EXPECT_EQ(ZRDBManager::of(lin)->countUnread(), sent.size());
  EXPECT_TRUE(walk->until([&] { return appState().badgeNum == sent.size(); }));

  // Another start goes on where this one ended.
  server.forget();
  open();
  ASSERT_TRUE(walk->until([&] { return !server.received(command).isEmpty(); }));
  EXPECT_EQ(
      server.received(command)[0]["data"]["since_id"].toString().toInt(),
      server.ask(command, {{"since_id", "1"}}, session().sessionID())["data"]["since_id"].toString().toInt());
}

TEST_F(Messages, NeitherAccountEverSeesTheOther) {
  QMap<QString, QString> ids;
  QMap<QString, QStringList> sent;
  server.fault({{"command", command}, {"do", "delay"}, {"seconds", 0.1}, {"chance", 0.5}});
  for (int i = 0; i < 40; ++i) {
    const QString who = i % 2 ? "lin" : "chen", other = i % 2 ? "chen" : "lin";
    ids[who] = signIn(who);
    shell()->changeUser();
    for (const QString& whom : {who, other}) {
      sent[whom] << QString("<%1 %2>").arg(whom).arg(i, 2, 10, QChar('0'));
      send("mei", whom, sent[whom].last());
    }
    QElapsedTimer since;  // now and then before the answer, now and then after
    since.start();
    walk->until([&] { return since.elapsed() > i % 5 * 40; });
  }
  server.mend();
  for (const QString who : {"lin", "chen"}) {
    signIn(who);
    shell()->changeUser();
    EXPECT_TRUE(walk->until([&] { return textsOf(ids[who], "<").size() >= sent[who].size(); }));
    EXPECT_EQ(textsOf(ids[who], "<"), sent[who]);
  }
}

namespace {

/// A conversation as the drawer sees it.
struct Conversation : kit::Screen, ConversationScreen {
  QStringList heard;
  void updatePMDetailPage(const QJsonObject&) override { heard << "news"; }
  void addAudioMsgToList(const QJsonObject& message) override { heard << reply::text(message, "audio_path"); }
  void showMessage(const QString& text) override { heard << text; }
};

}  // namespace

TEST_F(Messages, SendsTextsAndVoices) {
  const QString user = session().userID();
  const QString mei = server.act({{"who", "mei"}, {"do", "visit"}, {"whom", "lin"}})["person"].toString();
  auto conversation = std::make_shared<Conversation>();
  screens::push(conversation, false);
  PrivateMessages& messages = *shell()->leftViewController->privateMessages;
}
