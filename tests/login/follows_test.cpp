#include "login/login_walk.h"
#include "login/open.h"

TEST_F(LoginWalk, FollowsPeopleBeforeTheMainScreens) {
  logIn("xin");
  EXPECT_TRUE(walk->until([&] { return !session().userID().isNull(); }));
  login::openFirstFollows();
  walk->reaches("ZRFirstInviteViewController");
  walk->sees("Follow");
  walk->save("login_follows");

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
