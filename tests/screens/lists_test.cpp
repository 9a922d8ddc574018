#include <QThread>

#include "core/account.h"
#include "tests/screens/list_screens.h"
#include "tests/support/signed_in_walk.h"

namespace {

class Lists : public support::SignedInWalk {
 protected:
  Lists() { open(std::make_shared<kit::Screen>()); }

  void settle(ListScreen& screen, int loads) {
    ASSERT_TRUE(
        walk->until([&] { return screen.loads >= loads && screen.list->_loadState() == PagedList::Idle; }));
    walk->pass(0.5);
  }
  void pullDown(PagedList& list) {
    list.setOffset({0, list.range().top()});
    walk->drag({160, 150}, {160, 450});
  }
  void dragPastEnd(PagedList& list) {
    ASSERT_TRUE(walk->until([&] { return !list.isDecelerating(); }));
    list.setOffset({0, list.range().bottom()});
    walk->drag({160, 500}, {160, 150});
  }
  QStringList offsets(const QString& command) {
    QStringList all;
    for (const QJsonObject& asked : server.received(command)) all << asked["data"]["offset"].toString();
    return all;
  }
  void save(const char* name) {
    for (int i = 0; i < 60; ++i) {  // for its photographs
      walk->pass(1.0 / 60);
      QThread::msleep(10);
    }
    walk->window().picture().save(QString(BUILD_FOLDER "/screens_%1.png").arg(name));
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
    ASSERT_TRUE(
        walk->until([&] { return screen->items.size() == 20; }));  // also when a further page is on its way
    const QStringList asked = offsets(command);  // while the list glides on, perhaps for further pages too
    EXPECT_EQ(asked.first(2) + asked.last(1), QStringList({"0", "20", "0"})) << name;
  };
  check(show<PostsScreen>(), "posts", "place_hot");
  check(show<FansScreen>(), "people", "v2_user_getfans");
}

TEST_F(Lists, ShowRowsBuiltByTheScreen) {
  const QJsonValue hot = server.ask("place_hot", {{"num", "1"}, {"offset", "0"}});
  auto screen = std::make_shared<CommentsScreen>();
  screen->post = hot["data"]["data"][0]["id"].toString();
  walk->window().setRoot(std::make_shared<kit::Navigation>(screen));
  settle(*screen, 1);
  save("comments");
  EXPECT_GT(screen->items.size(), 0);
}

TEST_F(Lists, AskNoFurtherAfterTheLastPage) {
  auto screen = show<FansScreen>();
  settle(*screen, 1);
  for (int page = 2; !screen->list->endOfTable(); ++page) {
    dragPastEnd(*screen->list);
    settle(*screen, page);
  }
  const int loads = screen->loads;
  dragPastEnd(*screen->list);
  walk->pass(1);
  EXPECT_EQ(screen->list->_loadState(), PagedList::Idle);
  EXPECT_EQ(screen->loads, loads);
}

TEST_F(Lists, AreUsableAgainAfterEveryFailure) {
  server.fault({{"command", "place_hot"}, {"do", "refuse"}, {"times", 1}});
  auto screen = show<PostsScreen>();
  settle(*screen, 1);
  save("failed");
  pullDown(*screen->list);
  settle(*screen, 2);
  EXPECT_EQ(screen->items.size(), 20);

  for (const char* wrong : {"refuse", "drop", "nonsense", "text"}) {
    server.fault({{"command", "place_hot"}, {"do", wrong}, {"times", 1}});
    const int loads = screen->loads;
    dragPastEnd(*screen->list);
    settle(*screen, loads + 1);
    EXPECT_EQ(screen->items.size(), 20) << wrong;
    walk->pass(3);  // the message why lies over the list until then
  }
  dragPastEnd(*screen->list);
  settle(*screen, screen->loads + 1);
  EXPECT_EQ(screen->items.size(), 40);
}

TEST_F(Lists, ShowTheLastPageWithoutAServerButNeverToAnotherUser) {
  auto screen = show<PostsScreen>();
  settle(*screen, 1);
  walk->pass(4);
  server.stop();

  screen = show<PostsScreen>();
  settle(*screen, 2);  // what was kept, and the refresh that fails
  EXPECT_EQ(screen->list->cellDataArray().size(), 20u);

  account::changeAccount([] { session().userID = QString("somebody else"); });
  screen = show<PostsScreen>();
  settle(*screen, 1);
  EXPECT_TRUE(screen->list->cellDataArray().empty());
}

TEST_F(Lists, KeepTheRowUnderAFingerUntilItIsLifted) {
  struct Screen : FansScreen {
    int chosen = 0;
    void askAgain() { reloadTableWithData(list->contentType); }
    void didSelectRow(int, PagedList&) override { ++chosen; }
  };
  auto screen = show<Screen>();
  settle(*screen, 1);
  walk->hold({160, 200}, 0, [&] {
    screen->askAgain();
    walk->until([&] { return server.received("v2_user_getfans").size() == 2; });
    walk->pass(1);
  });
  EXPECT_EQ(screen->chosen, 1);
  settle(*screen, 2);
}
