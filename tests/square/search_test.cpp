#include <thread>

#include "core/account.h"
#include "core/cached_lists.h"
#include "invite/open.h"
#include "kit/files.h"
#include "kit/location.h"
#include "people/open.h"
#include "profile/open.h"
#include "shell/open.h"
#include "square/open.h"
#include "square/search_util.h"
#include "tests/support/signed_in_walk.h"

constexpr auto wall = "v2_place_customizedsquaredetail";

/// Lin looks for photographs and people.
struct SearchWalk : support::SignedInWalk {
  QJsonObject asked(int turn = 0, const char* command = wall) {
    walk->until([&] { return server.received(command).size() > turn; });
    return server.received(command).value(turn)["data"].toObject();
  }
  bool scrollsToNextPage() {
    return walk->until([&] {
      walk->drag({160, 500}, {160, 80});
      return server.received(wall).size() > 1;
    });
  }
};

TEST_F(SearchWalk, WordIsLookedForAndRemembered) {
  open(square::openTagSearch);
  walk->type("Search photos and tags", " 山 ");
  walk->press(Qt::Key_Return);
  walk->reaches("ZRImageSearchResult");
  EXPECT_EQ(asked()["type"], "tagandtitle");
  EXPECT_EQ(asked()["sub_type"], "山");
  EXPECT_EQ(asked()["update_time"], "");
  walk->rest();
  ASSERT_TRUE(scrollsToNextPage());
  EXPECT_NE(asked(1)["update_time"], "");
  EXPECT_NE(asked(1)["since_id"], "");

  open(square::openTagSearch);
  walk->sees("Recent searches");
  walk->tap("山");
  walk->reaches("ZRImageSearchResult");
}

TEST_F(SearchWalk, RefusedRefreshKeepsThePhotographs) {
  open([] { square::openPictureSearch("Mountains"); });
  walk->rest();
  server.fault({{"command", wall}, {"do", "refuse"}, {"times", 1}});
  walk->drag({160, 150}, {160, 450});
  walk->sees("The server says no.");
  walk->pass(3);
  walk->tap(QPointF(60, 120));
  EXPECT_TRUE(walk->reaches("ZREvent2Controller"));
}

TEST_F(SearchWalk, NothingFoundCanBePulledAgain) {
  server.fault({{"command", wall}, {"do", "answer"}, {"answer", QJsonObject{{"rsp", 1}}}});
  open([] { square::openEffectSearch("5", "Golden hour"); });
  walk->sees("#Golden hour");
  walk->sees("No photos found");
  EXPECT_EQ(asked()["type"], "effect");
  EXPECT_EQ(asked()["sub_type"], "5");
  walk->drag({160, 150}, {160, 450});
  EXPECT_EQ(asked(1), asked(0));
}

TEST_F(SearchWalk, FriendsShowWhileTheirNameIsTyped) {
  lists::write(lists::popularTags, QStringList{"Mountains", "Sunset"});
  open(shell::loadViewWithoutLogin);
  walk->reaches("StructViewController");
  walk->rest();
  walk->tap(QPointF(293, 541));  // the drawer of friends
  const char* hint = "Search people and photos";
  walk->tap(hint);
  walk->reaches("ZRNewFindViewController");
  walk->type(hint, "CLARA");
  walk->sees("Clara_Moss");
  walk->type(hint, "zzz");
  walk->sees("No friend of that name");
  walk->press(Qt::Key_Return);
  walk->reaches("ZRSearchResultController");
  walk->press(Qt::Key_Escape);
  walk->reaches("ZRNewFindViewController");

  walk->tap("Photos");
  walk->type(hint, "SUN");
  EXPECT_TRUE(walk->shows("Sunset"));
  EXPECT_FALSE(walk->shows("Mountains"));
  walk->type(hint, "sea");
  walk->press(Qt::Key_Return);
  walk->reaches("ZRImageSearchResult");
  EXPECT_EQ(asked()["type"], "tag");
  EXPECT_EQ(SearchUtil::getImageDataFile().value(0), "#sea");
}

TEST_F(SearchWalk, LatestSearchesComeFirstForEachUserApart) {
  for (const char* text : {"a", "b", "c", "d", "e", "f", "c"}) SearchUtil::writeImageTag(text);
  EXPECT_EQ(SearchUtil::getImageDataFile(), QStringList({"c", "f", "e", "d", "b"}));
  for (int id = 0; id < 51; ++id) square::rememberPerson({{"userid", QString::number(id)}});
  square::rememberPerson({{"userid", "10"}, {"vellic_display_name", "Renamed"}});
  const auto found = SearchUtil::getPeopleDataFile();
  ASSERT_EQ(found.size(), 50);
  EXPECT_EQ(found[0]["vellic_display_name"], "Renamed");
  EXPECT_EQ(found[1]["userid"], "50");
  EXPECT_EQ(found[49]["userid"], "1");

  signIn("mei");
  EXPECT_TRUE(SearchUtil::getImageDataFile().isEmpty());
  session().userID = "../stray";
  SearchUtil::writeImageTag("x");
  EXPECT_FALSE(QFile::exists(kit::documentsFolder() + "/../stray.spy"));
}

// Nearby

/// There is a position service, but it never finds anything.
struct SilentSource : kit::LocationSource {
  bool isEnabled() const override { return true; }
  void start() override { ++starts; }
  void stop() override {}
  int starts = 0;
};

struct NearbyWalk : SearchWalk {
  NearbyWalk() { session().serverLocation = QGeoCoordinate(30.25, 120.15); }
  void locate(std::vector<QGeoCoordinate> places) {
    kit::setLocation(std::make_unique<kit::ScriptedLocation>(std::move(places)));
  }
  ~NearbyWalk() override { locate({}); }
};

/// The phone's time stands still while the server hears of it.
TEST_F(NearbyWalk, NoPageWaitsForAPosition) {
  auto source = std::make_unique<SilentSource>();
  const SilentSource& silent = *source;
  kit::setLocation(std::move(source));
  const std::pair<const char*, void (*)()> pages[] = {
      {wall, [] { square::openNearPeople(); }},
      {wall, [] { square::openNearPictures(); }},
      {"relation_follownewfriend", invite::openInvitePage},
      {"v2_user_calendarlist", [] { profile::openHomePage(session().userID()); }}};
  for (const auto& [command, page] : pages) {
    server.forget();
    open(page);
    for (int tries = 0; tries < 300 && server.received(command).isEmpty(); ++tries)
      std::this_thread::sleep_for(std::chrono::milliseconds(100));
    EXPECT_EQ(server.received(command).size(), 1) << command;
  }
  EXPECT_EQ(silent.starts, 1);
  walk->pass(20);
  open([] { square::openNearPeople(); });
  EXPECT_EQ(silent.starts, 1) << "it failed a moment ago";
  walk->pass(300);
  open([] { square::openNearPeople(); });
  EXPECT_EQ(silent.starts, 2);
}

TEST_F(NearbyWalk, PeopleComeFourInARowAndAnewAroundTheDevice) {
  locate({{31.23, 121.47}});
  open([] { square::openNearPeople(); });
  EXPECT_EQ(asked()["num"], "24");
  EXPECT_EQ(asked()["fromquarvo"], "true");
  EXPECT_EQ(asked()["latitude"], "30.250000");
  EXPECT_EQ(asked(1)["num"], "24");
  EXPECT_EQ(asked(1)["fromquarvo"], "false");
  EXPECT_EQ(asked(1)["latitude"], "31.230000");
  walk->rest();
  ASSERT_TRUE(walk->until([&] {
    walk->drag({160, 500}, {160, 80});
    return server.received(wall).size() > 2;
  }));
  EXPECT_EQ(asked(2)["num"], "12");
  EXPECT_NE(asked(2)["since_id"], "");
}

TEST_F(NearbyWalk, PlaceOfAPostIsSentAsItIs) {
  open([] { square::openPicturesNear("30.1", "104.05"); });
  const QJsonObject data = asked();
  EXPECT_EQ(data["latitude"], "30.1");
  EXPECT_EQ(data["longitude"], "104.05");
  EXPECT_EQ(data["type"], "nearbyplace");
  EXPECT_EQ(data["fromquarvo"], "true");
}

// People

TEST_F(SearchWalk, StarIsFollowedFromTheWall) {
  people::loadFriendCache();  // as each login does
  open([] { square::openPeople("star"); });
  EXPECT_EQ(asked()["type"], "star");
  walk->rest();
  server.fault({{"command", "people_addfollow"}, {"do", "refuse"}, {"times", 1}});
  walk->tap("Follow");
  walk->sees("The server says no.");
  walk->pass(3);
  walk->tap("Follow");
  EXPECT_EQ(asked(1, "people_addfollow")["type"], "");
  const QString id = asked(1, "people_addfollow")["followid"].toString();
  EXPECT_TRUE(walk->until([&] {
    return std::ranges::any_of(people::findFriends(""), [&](auto& each) { return each["userid"] == id; });
  }));
  walk->tap(QPointF(160, 160));  // the second photograph of the first
  EXPECT_TRUE(walk->reaches("ZREvent2Controller"));
}

TEST_F(SearchWalk, PeopleOfAnInterestAreCountedFromTheFirst) {
  open([] { square::openPeopleOfInterest("3", "Travel"); });
  EXPECT_EQ(asked(0, "people_category"), QJsonObject({{"offset", "0"}, {"num", "10"}, {"category", "3"}}));
  walk->rest();
  walk->until([&] {
    walk->drag({160, 500}, {160, 80});
    return server.received("people_category").size() > 1;
  });
  EXPECT_EQ(asked(1, "people_category")["offset"], "10");
}

TEST_F(SearchWalk, PeopleNearbyComeByRadiusWithTheirDistance) {
  open([] { square::openNearPeople(); });
  walk->tap("Radius");
  walk->sees("Within 1 km");
  walk->press(Qt::Key_Escape);  // the question only
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Within 1 km"); }));
  EXPECT_EQ(walk->screen(), "ZRVellicWallNearPeopleController");
  walk->tap("Radius");
  walk->tap("Within 3 km");
  EXPECT_TRUE(walk->sees(" m"));
  EXPECT_FALSE(walk->shows("4 km"));
  EXPECT_EQ(asked(0, "search_advusersearch")["distance"], "3000");
}
