#include <QFile>

#include "kit/files.h"
#include "kit/sound_recorder.h"
#include "messages/message_news.h"
#include "messages/open.h"
#include "messages/zr_db_manager.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"
#include "tests/messages/talk.h"
#include "tests/support/signed_in_walk.h"
#include "voice/voice.h"

namespace {

/// "lin" talks with "mei", whom she hasn't written to before. Under the conversation lies the list of them all.
struct Conversation : support::SignedInWalk {
  Conversation() {
    kit::setMicrophone(kit::makeToneMicrophone());
    mei = server.act({{"who", "mei"}, {"do", "visit"}, {"whom", "lin"}})["person"].toString();
  }
  ~Conversation() override { kit::setMicrophone(nullptr); }

  void open() {
    SignedInWalk::open([this] {
      screens::push(messages::makeMessagePrivatePage(), false);
      messages::openConversation(mei, "Mei");
    });
    walk->reaches("MessagePrivateDetailViewController");
    walk->until([this] { return !listOf(*walk).dataArray.empty(); });  // they have talked before
    receiving = messages::receiveMessages([this](int count) { unread = count; });
  }

  void hears(const QString& text) {
    server.act({{"who", "mei"}, {"do", "message"}, {"whom", "lin"}, {"text", text}});
  }

  void types(const QString& text) {
    if (!walk->shows("Message")) walk->tap(QPointF(20, 546));
    walk->type("Message", text);
    walk->press(Qt::Key_Return);
  }

  std::string last() const { return talkOf(*walk).back().content.toStdString(); }

  void holdToTalk(double seconds) { walk->hold(QPointF(160, 546), seconds); }

  void answers(const QJsonObject& reply) {
    server.fault({{"command", "v2_message_sendconversation"}, {"do", "answer"}, {"answer", reply}, {"times", 1}});
  }

  QString mei;
  std::shared_ptr<void> receiving;
  int unread = -1;
};

}  // namespace

TEST_F(Conversation, GoesOnWhereItStoodAndIsThereAgainNextTime) {
  const auto word = [](int number) { return QString("word %1").arg(number, 2, 10, QChar('0')); };
  for (int i = 1; i <= 45; ++i) hears(word(i));
  open();
  EXPECT_TRUE(walk->sees(word(45)));
  EXPECT_GE(talkOf(*walk).size(), 20u);
  constexpr int before = 6;  // they have talked last week
  ASSERT_TRUE(walk->until([&] {
    if (!listOf(*walk).headerView()->isHidden()) walk->drag({160, 120}, {160, 500});
    return talkOf(*walk).size() == before + 45;
  }));
  for (int i = 1; i <= 45; ++i)
    EXPECT_EQ(talkOf(*walk)[size_t(before + i - 1)].content.toStdString(), word(i).toStdString());

  types("Yes [哈哈]");
  EXPECT_EQ(last(), "Yes [哈哈]");
  EXPECT_TRUE(walk->sees("Yes"));
  walk->until([&] { return !server.received("v2_message_sendconversation").isEmpty(); });
  hears("Good");
  EXPECT_TRUE(walk->sees("Good"));
  EXPECT_EQ(last(), "Good");

  walk->stack().top()->goBack();
  EXPECT_TRUE(walk->sees("Good"));
  EXPECT_TRUE(walk->until([&] { return ZRDBManager::of(session().userID())->getPeopleById(mei).newnum == 0; }));
  EXPECT_TRUE(walk->until([&] { return unread == ZRDBManager::of(session().userID())->countUnread(); }));

  server.stop();
  open();
  EXPECT_TRUE(walk->sees("Yes"));
  EXPECT_EQ(last(), "Good");
  server.start();
}

TEST_F(Conversation, SaysWhatCouldNotBeSentAndSendsItAgain) {
  open();
  const auto kept = [&] { return ZRDBManager::of(session().userID())->getPeopleById(mei).content.size(); };
  for (const QJsonObject& reply : {QJsonObject{{"rsp", "0"}, {"msg", "Not today"}}, QJsonObject{{"rsp", "1"}},
                                   QJsonObject{{"rsp", "1"}, {"data", QJsonObject{{"is_success", "no"}}}}}) {
    const auto before = kept();
    answers(reply);
    types("hello");
    EXPECT_TRUE(walk->sees(reply.contains("msg") ? "Not today" : "The message wasn't sent"));
    decide(*walk, "Send again");
    EXPECT_TRUE(walk->until([&] { return kept() == before + 1; }));
    EXPECT_FALSE(walk->shows("Not sent"));
  }
}

TEST_F(Conversation, LetsTheUserGoOnWithoutAConnectionAndSendsItOnceThereIsOne) {
  ZRDBManager::of(session().userID())
      ->keepUnsent({.number = 1, .receiverId = mei, .content = "from last time", .hasFailed = true});
  open();
  server.stop();
  types("hello");
  bool isTold = false;  // a notice takes all touches
  EXPECT_TRUE(walk->until([&] {
    isTold = isTold || walk->shows("No connection");
    return walk->shows("Not sent");
  }));
  EXPECT_FALSE(isTold);
  server.start();
  EXPECT_TRUE(walk->until([&] { return ZRDBManager::of(session().userID())->getUnsent().empty(); }));
  EXPECT_FALSE(walk->shows("Not sent"));
  EXPECT_EQ(server.received("v2_message_sendconversation").size(), 2);
}

TEST_F(Conversation, BeginsThoughAnswersAreLost) {
  const QString stranger = server.act({{"who", "xin"}, {"do", "visit"}, {"whom", "lin"}})["person"].toString();
  server.fault({{"command", "v2_message_conversation"}, {"do", "lose"}, {"times", 3}});  // the page's own, and two
  server.fault({{"command", "v2_message_sendconversation"}, {"do", "lose"}, {"times", 1}});
  SignedInWalk::open([&] { messages::openConversation(stranger, "Xin"); });
  walk->until([&] { return !server.received("v2_message_conversation").isEmpty(); });
  types("hello");
  EXPECT_TRUE(walk->until([&] {
    return !ZRDBManager::of(session().userID())->getPeopleById(stranger).content.isEmpty() ||
           walk->shows("Not sent");
  }));
  EXPECT_FALSE(walk->shows("Not sent"));
  EXPECT_EQ(server.received("v2_message_sendconversation").size(), 1);
}

TEST_F(Conversation, TakesVoices) {
  open();
  holdToTalk(0.5);
  EXPECT_TRUE(walk->sees("short"));
  walk->until([&] { return !walk->shows("short"); });
  holdToTalk(3.4);
  EXPECT_TRUE(walk->sees("3\""));
  walk->tap("3\"");

  answers({{"rsp", "1"}, {"data", QJsonObject{{"is_success", "no"}}}});
  holdToTalk(2.4);
  decide(*walk, "Send again");
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Not sent"); }));
  const auto posts = [this] { return server.received("v2_message_sendconversation"); };
  ASSERT_TRUE(walk->until([&] { return posts().size() == 3; }));
  const auto sent = posts();
  EXPECT_EQ(sent[1]["files"], sent[2]["files"]);
  EXPECT_EQ(sent[2]["data"]["audio_length"], "2");
}

/// It comes from the user's other phone while this one waits for an answer.
TEST_F(Conversation, TakesNoOtherVoiceForItsOwn) {
  open();
  const auto spoken = [&] {
    const QString sid = server.login("lin");
    const QJsonValue talk = server.ask("v2_message_conversation", {{"userid", mei}, {"num", 20}}, sid)["data"];
    return std::ranges::count_if(reply::list(talk, "list"), [](const QJsonValue& each) {
      return reply::text(each, "sender_id") == session().userID() && reply::integer(each, "audio_length") == 2;
    });
  };
  const auto before = spoken();
  server.fault({{"command", "v2_message_sendconversation"}, {"do", "drop"}, {"times", 1}});
  server.fault({{"command", "v2_message_conversation"}, {"do", "delay"}, {"seconds", 1}, {"times", 1}});
  holdToTalk(2.4);
  walk->until([&] { return !server.received("v2_message_sendconversation").isEmpty(); });
  server.act({{"who", "lin"}, {"do", "message"}, {"whom", "mei"}, {"seconds", 2}});
  EXPECT_TRUE(walk->until([&] { return ZRDBManager::of(session().userID())->getUnsent().empty(); }));
  EXPECT_EQ(spoken(), before + 2);
}

TEST_F(Conversation, SaysWhatFailedWhileItOpened) {
  constexpr qint64 number = 1;
  ZRDBManager::of(session().userID())->keepUnsent({.number = number, .receiverId = mei, .content = "hello"});
  SignedInWalk::open([this] {
    messages::openConversation(mei, "Mei");
    messageNews().tell({.personId = mei, .number = number, .failure = "Not today"});
  });
  EXPECT_TRUE(walk->sees("Not sent"));
}

TEST_F(Conversation, ForgetsWhatIsNotToBeSentAnyMore) {
  open();
  const size_t before = talkOf(*walk).size();
  answers({{"rsp", "0"}});
  holdToTalk(2.4);
  walk->sees("Not sent");
  const QString recording = ZRDBManager::of(session().userID())->getUnsent().front().fileName;
  decide(*walk, "Delete");
  EXPECT_TRUE(walk->until([&] { return !ZRRecordUtil::existsRecordFile(recording); }));
  EXPECT_EQ(talkOf(*walk).size(), before);
  EXPECT_TRUE(ZRDBManager::of(session().userID())->getUnsent().empty());
}

TEST_F(Conversation, GoesOnWhileAVoiceTakesLong) {
  open();
  server.fault({{"command", "v2_message_sendconversation"}, {"do", "delay"}, {"seconds", 8}, {"times", 1}});
  holdToTalk(2.4);
  EXPECT_TRUE(walk->sees("One moment"));
  EXPECT_TRUE(walk->until([&] { return !walk->shows("One moment"); }));
  EXPECT_TRUE(walk->shows("2\""));
  types("meanwhile");
  EXPECT_EQ(last(), "meanwhile");
}

TEST_F(Conversation, IsGoneFromTheListOnceDeleted) {
  open();
  answers({{"rsp", "0"}});
  holdToTalk(1.4);
  walk->sees("Not sent");
  const QString recording = ZRDBManager::of(session().userID())->getUnsent().front().fileName;
  ASSERT_TRUE(ZRRecordUtil::existsRecordFile(recording));
  hears("Delete me");
  walk->sees("Delete me");
  walk->stack().top()->goBack();
  walk->reaches("MessagePrivateViewController");
  walk->sees("Delete me");
  EXPECT_TRUE(walk->until([&] {  // the list may still change under the finger
    walk->hold("Delete me");
    return walk->shows("Cancel");
  }));
  walk->tap("Delete");
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Delete me"); }));
  EXPECT_TRUE(walk->until([&] { return !server.received("message_deleteall").isEmpty(); }));
  EXPECT_TRUE(ZRDBManager::of(session().userID())->getPeopleById(mei).uid.isEmpty());
  EXPECT_FALSE(ZRRecordUtil::existsRecordFile(recording));
}

TEST_F(Conversation, IsFetchedAnewWhereItsFileIsDamaged) {
  open();
  hears("Still there?");
  walk->sees("Still there?");
  receiving.reset();
  walk.reset();
  const std::weak_ptr database = ZRDBManager::of(session().userID());
  while (!database.expired()) ZRDBManager::of(QString());  // whoever still reads lets go of the file
  const QString name = kit::documentsFolder() + '/' + session().userID() + "photodatabase.sqlite";
  ASSERT_TRUE(QFile::exists(name));
  for (const char* beside : {"-wal", "-shm"}) QFile::remove(name + beside);
  ASSERT_TRUE(kit::writeFile(name, QByteArray("no conversations ").repeated(500)));

  SignedInWalk::open([] { screens::push(messages::makeMessagePrivatePage(), false); });
  receiving = messages::receiveMessages([this](int count) { unread = count; });
  EXPECT_TRUE(walk->sees("Still there?"));
}
