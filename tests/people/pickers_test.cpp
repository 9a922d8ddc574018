#include <QDir>

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "kit/files.h"
#include "people/open.h"
#include "screens/follow.h"
#include "tests/support/signed_in_walk.h"

/// Lin picks somebody.
struct Picking : support::SignedInWalk {
  QString picked;
  const QJsonObject lan{{"id", "42"}, {"display_name", "OrchidBoat"}, {"display_name_pinyin", "lanzhou"}};

  Picking() {  // as on a new phone
    preferences().removeStringWithKey(session().userID() + "ateds1");
    QDir kept(kit::documentsFolder());
    for (const QString& file : kept.entryList({"*frd"})) kept.remove(file);
  }

  void mention() {
    picked.clear();
    open([this] { people::pickMention([this](const QString& name) { picked = name; }); });
    walk->reaches("ZRFriendListController");
  }
  bool picks(const QString& name) {
    return walk->until([&] { return picked == name && walk->screen() != "ZRFriendListController"; });
  }
  void setFollowed(bool follows) {
    bool isDone = false;
    screens::follow(lan, follows, [&](bool) { isDone = true; });
    EXPECT_TRUE(walk->until([&] { return isDone; }));
  }
};

TEST_F(Picking, FindsFriendsByNameAndPinyinAndRemembersThem) {
  mention();
  walk->sees("People you mention show up here");
  walk->type("Find by name", "YANZI");
  walk->sees("Quarvo");
  walk->tap("燕子归来");
  EXPECT_TRUE(picks("燕子归来"));

  mention();
  walk->tap("燕子归来");  // among the recent ones
  EXPECT_TRUE(picks("燕子归来"));
}

TEST_F(Picking, TakesAnyNameAndWhomTheNetworkKnows) {
  mention();
  walk->type("Find by name", "zhou");
  walk->tap("@zhou");
  EXPECT_TRUE(picks("zhou"));

  mention();
  walk->type("Find by name", "nobody like that");
  walk->tap("Search all of Quarvo");
  walk->reaches("ZRSearchResultController");
  walk->sees("Nobody found");
  walk->type("Find by name", " ");
  walk->press(Qt::Key_Return);
  walk->sees("Type something first");
  walk->type("Find by name", "emma");
  walk->press(Qt::Key_Return);
  walk->pass(3);
  EXPECT_FALSE(walk->shows("Follow"));
  walk->tap("Emma_Wells");
  EXPECT_TRUE(walk->until([&] { return !picked.isEmpty(); }));
  EXPECT_TRUE(walk->until([&] { return !walk->screen().startsWith("ZR"); }));
}

TEST_F(Picking, KnowsAtOnceWhoIsFollowed) {
  mention();
  walk->tap("Quarvo");
  EXPECT_FALSE(walk->shows("OrchidBoat"));
  setFollowed(true);
  walk->type("Find by name", "orchid");
  walk->sees("OrchidBoat");
  signIn("mei");  // whose friends are others
  mention();
  walk->type("Find by name", "orchid");
  walk->sees("Search all");
  signIn("lin");
  server.stop();  // what was kept is enough
  mention();
  walk->type("Find by name", "orchid");
  walk->sees("OrchidBoat");
  server.start();
  setFollowed(false);
  walk->sees("Search all");
}

TEST_F(Picking, WhoWasJustFollowedIsOfThisNetwork) {
  mention();
  setFollowed(true);
  walk->type("Find by name", "Orchid");
  walk->tap("OrchidBoat");
  EXPECT_TRUE(picks("OrchidBoat"));
  mention();
  walk->sees("OrchidBoat");
  EXPECT_EQ(walk->texts().count("Tencent"), 1) << "the tab's name only";
}

TEST_F(Picking, SaysWhenFriendsCannotBeHad) {
  const int fault = server.fault({{"command", "web_searchmy"}, {"do", "refuse"}});
  mention();
  walk->tap("Quarvo");
  walk->sees("couldn't be loaded");
  server.mend(fault);
  walk->tap(QPointF(296, 42));
  EXPECT_TRUE(walk->until([&] { return !walk->shows("couldn't be loaded"); }));
}

TEST_F(Picking, LeadsToAConversation) {
  QString id;
  open([&] {
    people::pickReceiver([&](const QString& userId, const QString& name) {
      id = userId;
      picked = name;
    });
  });
  walk->reaches("ZRMessageChooseUserController");
  walk->type("Find by name", "zzz");
  walk->sees("No friends found");
  walk->type("Find by name", "rainy");
  walk->tap("RainyDayCat");
  EXPECT_TRUE(walk->until([&] { return picked == "RainyDayCat"; }));
  EXPECT_FALSE(id.isEmpty());
}
