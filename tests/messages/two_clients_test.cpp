#include <QElapsedTimer>
#include <QFile>
#include <QProcess>
#include <QSet>
#include <QTemporaryDir>

#include "core/preference_manager.h"
#include "kit/files.h"
#include "messages/message_news.h"
#include "messages/open.h"
#include "messages/zr_db_manager.h"
#include "screens/open.h"
#include "tests/messages/talk.h"
#include "tests/support/signed_in_walk.h"

namespace {

constexpr int each = 150;  // messages

/// Somebody who counts aloud in the running client, and goes on counting where they had stopped when it ended.
struct Counting {
  const QString home = qEnvironmentVariable("TALK_HOME"), me = qEnvironmentVariable("TALK_ME"),
                other = qEnvironmentVariable("TALK_WITH");
  std::unique_ptr<support::Walk> walk;
  QSet<QString> written;  // on this device
  std::shared_ptr<void> sent, receiving;

  Counting() {
    kit::setHome(home);
    preferences().setJsonServer(qEnvironmentVariable("TALK_SERVER"));
    session().userID = me;
    session().sessionID = qEnvironmentVariable("TALK_SESSION");
    preferences().setStringWithKey("1", "MessageKeyBoradState");
    look();
    sent = messageNews().add([this](const MessageNews& news) {
      if (news.number && news.failure.isNull()) note(reply::text(news.messages.first(), "content"));
    });
    walk = std::make_unique<support::Walk>(std::make_shared<kit::Screen>());
    receiving = messages::receiveMessages([](int) {});
    messages::openConversation(other, "Somebody");
    walk->reaches("MessagePrivateDetailViewController");
  }

  /// Remembers what is on this device, for it keeps only the end of a conversation.
  void look() {
    for (const QString& text : QString::fromUtf8(kit::readFile(home + "/written")).split('\n')) written << text;
    for (const UnsentMessage& unsent : ZRDBManager::of(me)->getUnsent()) note(unsent.content);
    for (const QJsonValue message : ZRDBManager::of(me)->getPeopleById(other).content)
      if (reply::text(message, "sender_id") == me) note(reply::text(message, "content"));
  }

  void note(const QString& text) {
    if (written.contains(text)) return;
    written << text;
    QFile notes(home + "/written");
    if (notes.open(QFile::Append)) notes.write(text.toUtf8() + '\n');
  }

  bool hasWritten(int number) {
    for (const UnsentMessage& unsent : ZRDBManager::of(me)->getUnsent()) note(unsent.content);
    return written.contains(QString::number(number));
  }

  void write(int number) {
    for (const QChar digit : QString::number(number)) walk->press(digit.unicode(), digit);
    walk->press(Qt::Key_Return);
  }

  /// Some at a time. Whoever comes back sees which of them are there.
  void count() {
    constexpr int breath = 10;
    for (int last = kit::readFile(home + "/counted").toInt(); last < each; last += breath) {
      for (int number = last + 1; number <= last + breath; ++number)
        if (!hasWritten(number)) write(number);
      for (int number = last + 1; number <= last + breath; ++number)
        walk->until([&] { return hasWritten(number); });
      kit::writeFile(home + "/counted", QByteArray::number(last + breath));
      if (walk->shows("Not sent")) decide(*walk, "Send again");
    }
  }

  /// All that the conversation shows, once it has been scrolled back to its beginning.
  QStringList read() const {
    GTableViewV2& list = listOf(*walk);
    const auto goBack = [&] {
      if (walk->shows("Not sent")) decide(*walk, "Send again");
      const bool isWhole = list.headerView()->isHidden();
      if (!isWhole && list._loadState() == PagedList::Idle) list.refreshTable(false);
      const auto& rows = list.dataArray;
      const bool isSent = rows.empty() || std::static_pointer_cast<PMTalkingCell>(rows.back())->number == 0;
      return rows.size() >= 2 * each && isSent;
    };
    for (size_t before = 0; !walk->until(goBack) && list.dataArray.size() > before;)
      before = list.dataArray.size();
    QStringList all;
    for (const PMTalkingDataObject& message : talkOf(*walk)) all << message.sender_id + ':' + message.content;
    return all;
  }
};

}  // namespace

// Run by the test below, as a program of its own.
TEST(TwoClients, DISABLED_Counting) {
  Counting somebody;
  somebody.count();
  kit::writeFile(somebody.home + "/read", somebody.read().join('\n').toUtf8());
}

TEST(TwoClients, ShowTheSameConversationHoweverTheDiceFall) {
  support::Standin server;
  const QString accounts[] = {"xin", "half"};
  QString ids[2], sids[2];
  QTemporaryDir homes[2];
  for (int who : {0, 1}) {
    const QJsonValue login = server.ask("security_login", {{"username", accounts[who]}, {"password", "quarvo1"}});
    ids[who] = reply::text(login["data"], "USER_ID");
    sids[who] = reply::text(login["data"], "sid");
  }
  server.fault({{"do", "lose"}, {"chance", 0.08}});
  for (const char* fault : {"drop", "cut", "text", "nonsense"}) server.fault({{"do", fault}, {"chance", 0.03}});
  server.fault({{"do", "delay"}, {"seconds", 0.05}, {"chance", 0.04}});

  std::unique_ptr<QProcess> clients[2];
  const auto start = [&](int who) {
    auto& client = clients[who] = std::make_unique<QProcess>();
    QProcessEnvironment settings = QProcessEnvironment::systemEnvironment();
    settings.insert("TALK_HOME", homes[who].path());
    settings.insert("TALK_SERVER", server.url());
    settings.insert("TALK_ME", ids[who]);
    settings.insert("TALK_SESSION", sids[who]);
    settings.insert("TALK_WITH", ids[1 - who]);
    client->setProcessEnvironment(settings);
    client->setProcessChannelMode(QProcess::ForwardedErrorChannel);
    client->setStandardOutputFile(QProcess::nullDevice());
    client->start(QCoreApplication::applicationFilePath(),
                  {"--gtest_also_run_disabled_tests", "--gtest_filter=TwoClients.DISABLED_Counting"});
  };
  for (int who : {0, 1}) start(who);
  // Time and again before their first question for news has been answered, then later.
  constexpr int early = 20, kills = 30;
  for (int kill = 0; kill < kills; ++kill) {
    const int who = kill % 2;
    if (clients[who]->waitForFinished(server.dice.bounded(100, kill < early ? 500 : 1500))) continue;
    clients[who]->kill();
    clients[who]->waitForFinished();
    start(who);
  }
  QStringList read[2];
  for (int who : {0, 1}) {
    ASSERT_TRUE(clients[who]->state() == QProcess::NotRunning || clients[who]->waitForFinished(400'000));
    read[who] = QString::fromUtf8(kit::readFile(homes[who].filePath("read"))).split('\n');
  }
  EXPECT_EQ(read[0].join(' ').toStdString(), read[1].join(' ').toStdString());
  EXPECT_EQ(read[0].size(), 2 * each);
  EXPECT_EQ(QSet<QString>(read[0].begin(), read[0].end()).size(), 2 * each);
}
