#include "core/account.h"
#include "tests/screens/list_screens.h"
#include "tests/screens/signed_in.h"

namespace {

class Lists : public SignedIn {
 protected:
  void settle(ListScreen& screen, int loads) {
    until([&] { return screen.loads >= loads && screen.list->_loadState() == PagedList::Idle; });
    pass(0.5);
  }
  void pullDown(PagedList& list) {
    list.setOffset({0, list.range().top()});
    drag({160, 150}, {160, 450});
  }
  void dragPastEnd(PagedList& list) {
    until([&] { return !list.isDecelerating(); });
    list.setOffset({0, list.range().bottom()});
    drag({160, 500}, {160, 150});
  }
  QStringList offsets(const QString& command) {
    QStringList all;
    for (const QJsonObject& asked : client.server.received(command)) all << asked["data"]["offset"].toString();
    return all;
  }
  void save(const char* name) {
    for (int i = 0; i < 60; ++i) {  // for its photographs
      pass(1.0 / 60);
      QThread::msleep(10);
    }
    window->picture().save(QString(BUILD_FOLDER "/screens_%1.png").arg(name));
  }
};

}  // namespace

TEST_F(Lists, ShowPageAfterPage) {
  const auto check = [this](std::shared_ptr<ListScreen> screen, const char* name, const char* command) {
    settle(*screen, 1);
    save(name);
    ASSERT_EQ(screen->items.size(), 20) << name;
    dragPastEnd(*screen->list);
    settle(*screen, 2);
    EXPECT_GT(screen->items.size(), 20) << name;
    EXPECT_EQ(size_t(screen->items.size()), screen->list->cellDataArray().size()) << name;
    pullDown(*screen->list);
    until([&] { return screen->items.size() == 20; });  // also when a further page is on its way
    const QStringList asked = offsets(command);         // while the list glides on, perhaps for further pages too
    EXPECT_EQ(asked.first(2) + asked.last(1), QStringList({"0", "20", "0"})) << name;
  };
  check(open<PostsScreen>(), "posts", "place_hot");
  check(open<FansScreen>(), "people", "v2_user_getfans");
}

TEST_F(Lists, ShowRowsBuiltByTheScreen) {
  const QJsonValue hot = client.server.ask("place_hot", {{"num", "1"}, {"offset", "0"}});
  auto screen = std::make_shared<CommentsScreen>();
  screen->post = hot["data"]["data"][0]["id"].toString();
  window->setRoot(screen);
  settle(*screen, 1);
  save("comments");
  EXPECT_GT(screen->items.size(), 0);
}

TEST_F(Lists, AskNoFurtherAfterTheLastPage) {
  auto screen = open<FansScreen>();
  settle(*screen, 1);
  for (int page = 2; !screen->list->endOfTable(); ++page) {
    dragPastEnd(*screen->list);
    settle(*screen, page);
  }
  const int loads = screen->loads;
  dragPastEnd(*screen->list);
  pass(1);
  EXPECT_EQ(screen->list->_loadState(), PagedList::Idle);
  EXPECT_EQ(screen->loads, loads);
}

TEST_F(Lists, AreUsableAgainAfterEveryFailure) {
  client.server.fault({{"command", "place_hot"}, {"do", "refuse"}, {"times", 1}});
  auto screen = open<PostsScreen>();
  settle(*screen, 1);
  save("failed");
  pullDown(*screen->list);
  settle(*screen, 2);
  EXPECT_EQ(screen->items.size(), 20);

  for (const char* wrong : {"refuse", "drop", "nonsense", "text"}) {
    client.server.fault({{"command", "place_hot"}, {"do", wrong}, {"times", 1}});
    const int loads = screen->loads;
    dragPastEnd(*screen->list);
    settle(*screen, loads + 1);
    EXPECT_EQ(screen->items.size(), 20) << wrong;
    pass(3);  // the message why lies over the list until then
  }
  dragPastEnd(*screen->list);
  settle(*screen, screen->loads + 1);
  EXPECT_EQ(screen->items.size(), 40);
}

TEST_F(Lists, ShowTheLastPageWithoutAServerButNeverToAnotherUser) {
  auto screen = open<PostsScreen>();
  settle(*screen, 1);
  pass(4);
  client.server.stop();

  screen = open<PostsScreen>();
  settle(*screen, 2);  // what was kept, and the refresh that fails
  EXPECT_EQ(screen->list->cellDataArray().size(), 20u);

  account::changeAccount([] { session().userID = QString("somebody else"); });
  screen = open<PostsScreen>();
  settle(*screen, 1);
  EXPECT_TRUE(screen->list->cellDataArray().empty());
}
