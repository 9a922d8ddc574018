#include "core/account.h"
#include "profile/user_summary.h"
#include "records/news.h"
#include "tests/profile/profile_walk.h"

namespace {

constexpr QPointF followButton{275, 313}, messageButton{210, 313}, avatar{160, 125}, followers{200, 263},
    grid{70, 358};
constexpr auto calendar = "v2_user_calendarlist";

}  // namespace

TEST_F(ProfileWalk, PageOfAMentionedPersonIsGoneThroughById) {
  open([] { profile::openHomePage({}, "Grace_Liu"); });
  EXPECT_TRUE(walk->sees("Baker. Up at four"));
  EXPECT_EQ(asked(calendar)["display_name"], "Grace_Liu");
  walk->drag({160, 250}, {160, 500});
  EXPECT_FALSE(asked(calendar, 1)["id"].toString().isEmpty());

  press(grid);
  press(QPointF(40, 420));
  EXPECT_TRUE(walk->reaches("ZREvent2Controller"));
}

TEST_F(ProfileWalk, FollowButtonTellsTheTruth) {
  const QJsonValue oliver = on("v2_user_home", {{"display_name", "Oliver_Grey"}})["data"]["UserSummary"];
  const QString id = oliver["id"].toString();
  const bool follows = oliver["is_follow"] == "true";
  const int fans = oliver["fan_count"].toString().toInt(), next = fans + (follows ? -1 : 1);
  open([id] { profile::openHomePage(id); });
  ASSERT_TRUE(walk->sees(QString("%1 followers").arg(fans)));

  const char* change = follows ? "people_delfollow" : "people_addfollow";
  const char* undo = follows ? "people_addfollow" : "people_delfollow";
  server.fault({{"command", change}, {"do", "refuse"}, {"times", 1}});
  press(followButton);
  EXPECT_TRUE(walk->sees("The server says no."));
  EXPECT_TRUE(walk->shows(QString("%1 followers").arg(fans)));
  walk->pass(3);
  press(followButton);
  EXPECT_TRUE(walk->sees(QString("%1 followers").arg(next)));
  EXPECT_EQ(on("v2_user_home", {{"id", id}})["data"]["UserSummary"]["fan_count"], QString::number(next));

  for (const int shown : {fans, next}) {
    server.fault({{"command", shown == fans ? undo : change}, {"do", "lose"}, {"times", 1}});
    press(followButton);
    EXPECT_TRUE(walk->sees(QString("%1 followers").arg(shown))) << "though the answer was lost";
  }

  personNews().tell({.id = id, .isFollowed = follows});  // from elsewhere
  EXPECT_TRUE(walk->sees(QString("%1 followers").arg(fans)));
}

TEST_F(ProfileWalk, BlockingIsAskedFirstAndCanBeTakenBack) {
  open([] { profile::openHomePage({}, "Grace_Liu"); });
  walk->sees("Baker");
  press(QPointF(297, 42));
  walk->tap("Block");
  walk->tap("Cancel");
  walk->pass(1);
  EXPECT_TRUE(server.received("people_block").isEmpty());
  press(QPointF(297, 42));
  walk->tap("Block");
  walk->sees("Block Grace_Liu?");
  bool isBlocked = false;
  const auto listening =
      personNews().add([&](const PersonNews& news) { isBlocked = news.isBlocked.value_or(false); });
  walk->tap("OK");
  EXPECT_EQ(asked("people_block")["action"], "block");
  EXPECT_TRUE(walk->until([&] { return isBlocked; }));
  press(QPointF(297, 42));
  EXPECT_TRUE(walk->sees("Unblock"));
}

TEST_F(ProfileWalk, FailedRefreshKeepsThePage) {
  open([] { profile::openHomePage({}, "Grace_Liu"); });
  walk->sees("Baker");
  walk->rest();
  const QStringList before = walk->texts();
  server.fault({{"command", calendar}, {"do", "refuse"}, {"times", 1}});
  walk->drag({160, 250}, {160, 500});
  EXPECT_TRUE(walk->sees("The server says no."));
  walk->pass(3);
  EXPECT_EQ(walk->texts(), before);
}

TEST_F(ProfileWalk, NobodyOfThatName) {
  open([] { profile::openHomePage({}, "Nemo"); });
  EXPECT_TRUE(walk->sees("No such person: Nemo"));
  for (const QPointF what : {avatar, followers, messageButton}) press(what);
  EXPECT_EQ(walk->screen(), "ZRPersonalHomePageController");
}

TEST_F(ProfileWalk, OwnPageDoesNotWaitForThePlace) {
  struct Silent : kit::LocationSource {
    bool isEnabled() const override { return true; }
    void start() override {}
    void stop() override {}
  };
  kit::setLocation(std::make_unique<Silent>());
  openOwn();
  EXPECT_TRUE(walk->sees("followers"));
  EXPECT_EQ(server.received(calendar).size(), 1);
}

TEST_F(ProfileWalk, DeletedPostLeavesTheOwnPage) {
  openOwn();
  walk->sees("53 photos");
  const QJsonValue day = on(calendar, {{"id", me}})["data"]["data"][0];
  ASSERT_TRUE(walk->shows(day["day"].toString()));
  for (const QJsonValue picture : day["picture"]["list"].toArray())
    postNews().tell({.id = picture["id"].toString(), .isDeleted = true});
  EXPECT_TRUE(walk->until([&] { return !walk->shows(day["day"].toString()); }));
  EXPECT_FALSE(walk->shows("53 photos"));
}

TEST_F(ProfileWalk, DeletedPostLeavesTheLikedPhotos) {
  open([this] { profile::openLikedPhotos(me); });
  walk->until([&] { return server.received("v2_user_goodlist").size() == 1; });
  walk->rest();
  const QString first =
      on("v2_user_goodlist", {{"user_id", me}, {"num", "15"}})["data"]["list"][0]["id"].toString();
  ASSERT_FALSE(first.isEmpty());
  const qsizetype before = server.received("v2_user_goodlist").size();
  postNews().tell({.id = first, .isDeleted = true});
  EXPECT_TRUE(walk->until([&] { return server.received("v2_user_goodlist").size() > before; }));
}

TEST(UserSummaryTest, SaysWhoMayWriteToThePerson) {
  const auto may = [](const QJsonObject& data) { return UserSummary(data).mayGetMessages(); };
  EXPECT_TRUE(may({}));
  EXPECT_FALSE(may({{"is_being_blocked", "1"}, {"is_being_followed", "true"}}));
  for (const char* limited : {"is_sendmsg_limited", "sendmsg_limited"}) {
    EXPECT_FALSE(may({{limited, "true"}}));
    EXPECT_TRUE(may({{limited, "true"}, {"is_being_followed", "true"}}));
  }
}
