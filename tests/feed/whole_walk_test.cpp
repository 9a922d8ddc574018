#include "feed/open.h"
#include "shell/open.h"
#include "shell/struct_view_controller.h"
#include "tests/login/login_walk.h"

/// The first minutes of a newcomer, and somebody else's on the same device.
TEST_F(LoginWalk, ThroughTheMainScreensAndBackInAsSomebodyElse) {
  session().viewmode = 1;
  logIn("lin");
  EXPECT_TRUE(walk->reaches(mainScreens));
  EXPECT_TRUE(walk->until([] { return !feed::eventid().isNull(); }));
  const QString newest = feed::eventid();
  walk->pass(1);

  walk->tap(QPointF(31, 451));  // the heart of the first post
  EXPECT_TRUE(walk->until([&] { return !server.received("place_addgood").isEmpty(); }));
  walk->drag({160, 450}, {160, 150});
  walk->pass(3);

  const auto centre = [] { return shell::structViewController()->navController->view()->frame().x(); };
  walk->tap(QPointF(27, 541));
  EXPECT_TRUE(walk->until([&] { return centre() > 100; }));
  walk->sees("Mentions");
  walk->tap(QPointF(310, 300));
  EXPECT_TRUE(walk->until([&] { return centre() == 0; }));

  shell::thirdAppLanch("quarvovellic://place/detail/" + newest);
  EXPECT_TRUE(walk->reaches("ZREvent2Controller"));

  shell::logout();
  EXPECT_TRUE(walk->reaches(launchScreen));
  EXPECT_TRUE(feed::eventid().isNull());
  logIn("mei");
  EXPECT_TRUE(walk->reaches(mainScreens));
  expectUser(idOf("mei"));
  EXPECT_TRUE(walk->until([] { return !feed::eventid().isNull(); }));
}
