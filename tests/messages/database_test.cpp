#include <gmock/gmock.h>

#include "core/reply.h"
#include "messages/zr_db_manager.h"

using testing::ElementsAre;

namespace {

QJsonObject message(int id, const QString& from = "mei") {
  return {{"id", QString::number(id)}, {"sender_id", from}, {"content", QString("word %1").arg(id)}};
}

QJsonArray said(int first, int last, const QString& by = "mei") {
  QJsonArray all;
  for (int id = first; id <= last; ++id) all << message(id, by);
  return all;
}

QJsonObject entry(const QJsonArray& messages, const QJsonValue& id = "mei") {
  return {{"contact_summary", QJsonObject{{"id", id}, {"display_name", "Mei"}}}, {"messages", messages}};
}

std::vector<int> ids(const PMUserDB& conversation) {
  std::vector<int> all;
  for (const QJsonValue message : conversation.content) all.push_back(reply::integer(message, "id"));
  return all;
}

std::vector<int> range(int first, int last) {
  std::vector<int> all;
  for (int id = first; id <= last; ++id) all.push_back(id);
  return all;
}

/// A user of their own for each test.
struct MessageDatabase : testing::Test {
  const QString user = testing::UnitTest::GetInstance()->current_test_info()->name();
  std::shared_ptr<ZRDBManager> database = ZRDBManager::of(user);

  PMUserDB mei() { return database->getPeopleById("mei"); }
};

}  // namespace

TEST_F(MessageDatabase,
       IsNobodysOnceItsUserHasLoggedOut) {  // stands first: only the first user of all was mixed up
  ASSERT_TRUE(database->insertPeople(QJsonArray{entry(said(1, 3))}));
  EXPECT_EQ(ZRDBManager::of(QString())->countUnread(), 0);
}

TEST_F(MessageDatabase, KeepsTheNewestFiftyOnceAnswersMeet) {
  struct {
    int first, last;               // what comes
    int keptFrom, keptTo, unread;  // what is there then
  } const steps[] = {
      {1, 60, 1, 60, 60},                          // the first answer is kept whole
      {61, 63, 14, 63, 63}, {61, 63, 14, 63, 63},  // again, for the last answer was lost on its way
      {1, 60, 14, 63, 63},                         // what was let go of doesn't come back
      {60, 70, 21, 70, 70},
  };
  for (const auto& step : steps) {
    ASSERT_TRUE(database->insertPeople(QJsonArray{entry(said(step.first, step.last))}));
    EXPECT_EQ(ids(mei()), range(step.keptFrom, step.keptTo));
    EXPECT_EQ(mei().newnum, step.unread);
    EXPECT_EQ(database->countUnread(), step.unread);
  }
}

TEST_F(MessageDatabase, PutsOlderMessagesBeforeTheNewerOnes) {
  database->insertPeople(QJsonArray{entry(said(8, 10))});
  database->insertPeople(PMUserDB(entry(said(1, 12))));
  EXPECT_EQ(ids(mei()), range(1, 12));
}

TEST_F(MessageDatabase, StoresAPollWholeAndPassesOverWhatBelongsToNobody) {
  EXPECT_TRUE(database->insertPeople(QJsonArray{entry(said(1, 2), QJsonValue()), "nonsense", entry(said(3, 4), 7),
                                                entry(said(5, 5)), QJsonObject{{"contact_summary", "mei"}}}));
  EXPECT_EQ(ids(mei()), range(5, 5));
  EXPECT_EQ(ids(database->getPeopleById("7")), range(3, 4));
  EXPECT_EQ(database->getAllPeople().size(), 2u);
}

TEST_F(MessageDatabase, KeepsWhatTheUserWritesUntilItStandsInTheConversation) {
  database->insertPeople(QJsonArray{entry(QJsonArray{message(2), message(3, user), message(6)})});
  EXPECT_EQ(database->countUnread(), 2);
  for (qint64 number : {8, 7}) EXPECT_TRUE(database->keepUnsent({.number = number, .receiverId = "mei"}));
  EXPECT_TRUE(database->keepUnsent({.number = 8, .receiverId = "mei", .content = "word 5", .hasFailed = true}));
  EXPECT_EQ(database->getUnsent().size(), 2u);
  EXPECT_EQ(database->getUnsent()[0].number, 7);
  EXPECT_TRUE(database->getUnsent()[1].hasFailed);

  EXPECT_TRUE(
      database->insertMessageWithPeopleId("mei", message(5, user), 7));  // before an answer that came sooner
  EXPECT_THAT(ids(mei()), ElementsAre(2, 3, 5, 6));
  EXPECT_EQ(database->countUnread(), 0);
  EXPECT_EQ(database->getUnsent().size(), 1u);
  EXPECT_THAT(database->getUnsent()[0].others, ElementsAre("5"));  // says the same, but was another one
  EXPECT_TRUE(database->insertMessageWithPeopleId("somebody", message(9, user), 9));
  EXPECT_TRUE(database->getPeopleById("somebody").uid.isEmpty());
}

TEST_F(MessageDatabase, ListsTheLatestFirst) {
  for (const char* person : {"a", "b", "c"}) database->insertPeople(QJsonArray{entry(said(1, 2, person), person)});
  database->insertPeople(QJsonArray{entry({}, "empty")});
  database->insertPeople(QJsonArray{entry(said(3, 3, "a"), "a")});
  const auto names = [&] {
    QStringList all;
    for (const PMUserDB& each : database->getAllPeople()) all << each.uid;
    return all;
  };
  EXPECT_THAT(names(), ElementsAre("a", "c", "b"));
  database->removeNewIconWithPeopleId("b");  // reading changes no order
  EXPECT_THAT(names(), ElementsAre("a", "c", "b"));
  EXPECT_EQ(database->countUnread(), 5);
  database->deletePeopleByID("a");
  EXPECT_THAT(names(), ElementsAre("c", "b"));
}

TEST_F(MessageDatabase, AnswersFromBeforeADeletionDoNotBringTheConversationBack) {
  const QJsonArray poll{entry(said(1, 2))};
  const int before = database->edition();
  int meanwhile = 0;
  {
    const auto deletion = database->deletion();
    meanwhile = database->edition();
    EXPECT_FALSE(database->insertPeople(poll, database->edition()));
  }
  EXPECT_FALSE(database->insertPeople(poll, before));
  EXPECT_FALSE(database->insertPeople(poll, meanwhile));
  EXPECT_EQ(database->insertPage(PMUserDB(entry(said(1, 2))), before), ZRDBManager::Page::NotKept);
  EXPECT_TRUE(mei().uid.isEmpty());
  EXPECT_TRUE(database->insertPeople(poll, database->edition()));
}

TEST_F(MessageDatabase, IsAnotherForEachUser) {
  database->insertPeople(QJsonArray{entry(said(1, 1))});
  EXPECT_TRUE(ZRDBManager::of("../" + user)->getAllPeople().empty());
  EXPECT_EQ(ZRDBManager::of(user)->getAllPeople().size(), 1u);
}
