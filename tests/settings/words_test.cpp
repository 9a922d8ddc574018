#include "settings/older/zr_about_view_controller.h"
#include "settings/zr_new_user_guide_controller.h"
#include "tests/settings/settings_walk.h"

TEST_F(SettingsWalk, LogsInWithTheNewPassword) {
  open("Change password");
  const auto expect = [&](const QString& password, const QString& again, const char* answer) {
    walk->type("New password", password);
    walk->type("Repeat new password", again);
    walk->tap("Save");
    walk->sees(answer);
  };
  expect("abc", "abd", "The two passwords differ");
  expect("abcde", "abcde", "at least 6");
  expect("abc def", "abc def", "Letters and digits only");
  EXPECT_TRUE(server.received("security_password").isEmpty());
  server.fault({{"command", "security_password"}, {"do", "refuse"}, {"msg", "Not now"}, {"times", 1}});
  expect("newpass7", "newpass7", "Not now");
  server.fault({{"command", "security_password"}, {"do", "delay"}, {"seconds", 2}, {"times", 1}});
  walk->tap("Save");
  walk->sees("One moment");
  walk->press(Qt::Key_Escape);  // who doesn't wait has changed it all the same
  walk->reaches("ZRSetingViewController");
  walk->sees("new password is set");
  walk->reaches("ZRSetingViewController");

  start();  // the next start logs in with what is kept
  walk->reaches(mainScreens);
  openMenu();
  open("Log out");
  walk->tap("OK");
  walk->reaches(launchScreen);
  logIn("lin", "newpass7");
  walk->reaches(mainScreens);
}

TEST_F(SettingsWalk, GoesOnWhileTheCachesAreCleared) {
  open("Clear cache");
  walk->tap("Clear");
  walk->sees("Cache cleared");
}

TEST_F(SettingsWalk, KeepsFeedbackUntilItHasArrived) {
  open("Feedback");
  walk->reaches("ZRFeedbackViewController");
  walk->Phone::type("More boats please");
  walk->press(Qt::Key_Return);
  server.fault({{"command", "support_feedback"}, {"do", "drop"}, {"times", 1}});
  walk->tap("Send");
  walk->sees("No connection");
  EXPECT_TRUE(walk->shows("More boats please"));
  walk->tap("Send");
  walk->reaches("ZRSetingViewController");
  const QJsonValue data = server.received("support_feedback").last()["data"];
  const QString sent = data["backinfo"].toString();
  EXPECT_TRUE(sent.startsWith("#Feedback#  Version : ")) << qPrintable(sent);
  EXPECT_TRUE(sent.endsWith("More boats please")) << qPrintable(sent);
}

TEST_F(SettingsWalk, ReportsAPostForTheReasonChosen) {
  settings::openReport("12");
  walk->reaches("ZRAskReportViewController");
  server.fault({{"command", "place_inappropriate"}, {"do", "refuse"}, {"msg", "Not now"}, {"times", 1}});
  walk->tap("Advertising");
  walk->tap("Submit");
  walk->sees("Not now");
  walk->tap("Submit");
  walk->reaches("ZRSetingViewController");
  const QJsonValue sent = server.received("place_inappropriate").last()["data"];
  EXPECT_EQ(sent["id"], "12");
  EXPECT_EQ(sent["report_type"].toString().toStdString(), "Advertising");
}

TEST_F(SettingsWalk, GreetsWhoeverIsInAlreadyWithAGuide) {
  const auto restart = [&](bool isLinked) {
    start();
    lists::setLinked("sina2", isLinked);
    walk->stack().setScreens(
        {std::make_shared<ZRFirstShownController>(), std::make_shared<ZRNewUserGuideController>()});
    walk->reaches("ZRNewUserGuideController");
    server.forget();
    for (int page = 0; page < 4; ++page) walk->press(Qt::Key_Right), walk->pass(1);
  };
  restart(false);
  walk->Phone::tap({160, 245});
  walk->reaches(mainScreens);
  EXPECT_TRUE(server.received("people_sendupgradeweibo").isEmpty());
  restart(true);
  walk->Phone::tap({160, 165});
  EXPECT_TRUE(walk->until([&] { return !server.received("people_sendupgradeweibo").isEmpty(); }));
}

TEST(OlderAboutPage, LeavesLinksWithASchemeAsTheyAre) {
  for (const auto& [link, address] : {std::pair("www.quarvo.example", "http://www.quarvo.example"),
                                      {"https://quarvo.example", "https://quarvo.example"},
                                      {"mailto:hi@quarvo.example", "mailto:hi@quarvo.example"}})
    EXPECT_EQ(ZRAboutViewController::addressOf(link), address);
}
