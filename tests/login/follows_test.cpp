#include "login/login_walk.h"
#include "login/open.h"

TEST_F(LoginWalk, FollowsPeopleBeforeTheMainScreens) {
  logIn("xin");  // who has no interests yet
  walk->reaches("ZRChooseInterestViewController");
  walk->tap("Travel");
  walk->reaches("ZRFirstInviteViewController");
  walk->sees("Follow");

  const int id = server.fault({{"command", "people_addfollow"}, {"do", "refuse"}, {"msg", "Not now"}});
  walk->tap("Follow");
  walk->sees("Not now");
  EXPECT_FALSE(walk->shows("Unfollow"));
  server.mend(id);

  server.fault({{"command", "people_addfollow"}, {"do", "delay"}, {"seconds", 0.5}});
  server.forget();
  walk->tap("Follow");
  walk->tap("Follow");  // the same button: nothing more is asked
  walk->sees("Unfollow");
  EXPECT_EQ(server.received("people_addfollow").size(), 1);
  walk->tap("Unfollow");
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Unfollow"); }));
  walk->tap("Next");
  walk->reaches(mainScreens);
}

TEST_F(LoginWalk, ShowsWhomItCanWhenFriendsCannotBeHad) {
  logIn("lin");
  walk->reaches(mainScreens);
  session().accountType = QString("qq2");
  server.fault({{"command", "v2_relation_followlist"}, {"do", "refuse"}, {"times", 1}});
  const QJsonObject friends{
      {"list", QJsonArray{QJsonObject{{"id", "5"}, {"display_name", "Old Friend"}}, "nobody"}}};
  server.fault({{"command", "v2_relation_followlist"},
                {"do", "answer"},
                {"answer", QJsonObject{{"rsp", "1"}, {"data", friends}}}});
  login::openFirstFollows();
  walk->sees("Follow");
  EXPECT_FALSE(walk->shows("Old Friend"));
  walk->pass(3);
  walk->drag({160, 150}, {160, 400});
  walk->sees("Old Friend");
  walk->sees("Friends who are already here");
}
