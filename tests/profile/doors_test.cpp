#include "core/cached_lists.h"
#include "shell/struct_view_controller.h"
#include "tests/profile/profile_walk.h"

/// From the main screens, as somebody goes who has just got in.
struct Doors : ProfileWalk {
  static constexpr QPointF leftDrawer{27, 541}, ownFace{52, 54}, firstAuthor{35, 87}, more{297, 42},
      inviteButton{210, 274}, likedTab{154, 316}, serviceIcon{160, 193};

  void enter(const QString& who) {
    signIn(who);
    open([] { screens::push(std::make_shared<StructViewController>(), false); });
    walk->reaches("StructViewController");
  }
  void toOwnPage() {
    press(leftDrawer);
    press(ownFace);
    walk->sees("followers");
  }
  void choose(const char* entry) {
    press(more);
    walk->tap(entry);
  }
};

TEST_F(Doors, OnTheOwnPage) {
  server.ask("people_setconnectsns", {{"en", "sina2"}, {"username", "w"}, {"password", "p"}}, server.login());
  enter("lin");
  toOwnPage();
  press(likedTab);
  EXPECT_EQ(asked("v2_user_goodlist")["user_id"], me);
  walk->save("own_page");
  press(serviceIcon);
  EXPECT_TRUE(walk->reaches("PWWebViewController"));
  walk->press(Qt::Key_Escape);
  walk->reaches("StructViewController");
  press(inviteButton);
  EXPECT_TRUE(walk->reaches("ZRNewInviteViewController"));
}

TEST_F(Doors, WhereNobodyHasTakenAPhotographYet) {
  const QJsonArray interests{QJsonObject{{"id", "3"}, {"interest_name_en", "Travel"}}};
  lists::write(lists::interests, interests.toVariantList());  // as they came with the login
  enter("xin");
  toOwnPage();
  walk->sees("Take your first photo");
  walk->save("no_photographs");
  walk->tap("Travel");
  EXPECT_TRUE(walk->reaches("ZRVellicWallPeopleViewController"));
  EXPECT_EQ(asked("people_category")["category"], "3");
}

TEST_F(Doors, FromAPerson) {
  enter("lin");
  walk->until([&] { return server.received("v2_event_list").size() > 0; });
  press(firstAuthor);
  walk->reaches("ZRPersonalHomePageController");
  walk->sees("followers");
  choose("Favourites");
  EXPECT_TRUE(walk->reaches("ZRMeMoreImageViewController"));
  EXPECT_NE(asked("v2_user_getfavorites")["user_id"], me);
  walk->press(Qt::Key_Escape);
  walk->reaches("ZRPersonalHomePageController");
  choose("Photos around them");
  EXPECT_TRUE(walk->reaches("ZRVellicWallNearPeopleController"));
}

TEST_F(Doors, WavingWakesWhoWasAwayForLong) {
  const auto open = [this](const char* zombie) {
    const QJsonObject grace{{"id", "12"}, {"display_name", "Grace_Liu"}, {"zombie_activity", zombie}};
    const QJsonObject data{{"is_find", "true"}, {"UserSummary", grace}, {"data", QJsonArray()}};
    server.mend();
    server.fault({{"command", "v2_user_calendarlist"},
                  {"do", "answer"},
                  {"answer", QJsonObject{{"rsp", 1}, {"data", data}}}});
    profile::openHomePage("12");
    walk->reaches("ZRPersonalHomePageController");
    walk->sees("Grace_Liu");
  };
  enter("lin");
  open("0");
  choose("Wave");
  EXPECT_TRUE(walk->sees("You waved at Grace_Liu"));
  open("1");
  choose("Shake awake");
  EXPECT_TRUE(walk->sees("You shook them awake"));
}
