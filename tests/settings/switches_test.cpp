#include "tests/settings/settings_walk.h"

namespace {

const QJsonObject refused(const char* command) {
  return {{"command", command}, {"do", "refuse"}, {"msg", "Not now"}};
}

}  // namespace

TEST_F(SettingsWalk, ChangesOnePushAndNoOther) {
  const QJsonObject before = kept();
  open("Notifications");
  change("Likes");
  EXPECT_TRUE(walk->until([&] { return kept()["message_2"] == "0"; }));
  QJsonObject after = kept();
  after["message_2"] = before["message_2"];
  EXPECT_EQ(after, before);

  waitFor("Likes");
  leave();
  open("Notifications");
  walk->sees("Likes");
  EXPECT_FALSE(isOn("Likes"));
  EXPECT_TRUE(isOn("Comments"));
  for (const auto& [failure, told] : {std::pair("refuse", "Not now"), {"drop", "No connection"}}) {
    server.fault({{"command", "security_push"}, {"do", failure}, {"msg", "Not now"}, {"times", 1}});
    change("Comments");
    walk->sees(told);
    EXPECT_TRUE(isOn("Comments"));
  }
}

TEST_F(SettingsWalk, ListsShowPhotographsAsLargeAsOneLikes) {
  open("Photos");
  walk->tap("Photo size");
  walk->tap("Small");
  EXPECT_EQ(preferences().getViewMode(), "0");
  server.forget();
  walk->tap("Save");
  EXPECT_TRUE(walk->until([&] { return !server.received("security_mode").isEmpty(); }));
  walk->reaches("ZRSetPrivacyViewController");
  walk->sees("Small");
  preferences().setViewMode("1");
}

// What isn't known can't be changed: one tap would set all of it.
TEST_F(SettingsWalk, OffersNoSwitchBeforeItsValueIsKnown) {
  const QJsonObject empty{{"rsp", "1"}, {"data", QJsonObject()}};
  for (const QJsonObject& fault : {QJsonObject{{"do", "answer"}, {"answer", empty}}, {{"do", "drop"}}}) {
    server.mend();
    QJsonObject lost = fault;
    lost["command"] = "security_getsetting";
    server.fault(lost);
    open("Notifications");
    walk->sees("Tap to try again");
    EXPECT_FALSE(walk->shows("Likes"));
    if (fault["do"] == "answer") leave();
  }
  server.mend();
  walk->tap("Tap to try again");
  walk->sees("Likes");
  EXPECT_TRUE(isOn("Likes"));
}

TEST_F(SettingsWalk, SendsTheMessageRuleAgainAfterAFailure) {
  open("Private messages");
  walk->sees("Everybody");
  EXPECT_TRUE(isOn("Everybody"));
  const int fault = server.fault(refused("people_setsendmsgrule"));
  walk->tap("Only people I follow");
  walk->sees("Not now");
  EXPECT_TRUE(becomes("Everybody", true));
  server.mend(fault);
  walk->tap("Only people I follow");
  EXPECT_TRUE(walk->until([&] { return kept()["is_sendmsg_limited"] == "true"; }));
  EXPECT_TRUE(isOn("Only people I follow"));
  EXPECT_FALSE(isOn("Everybody"));
}

TEST_F(SettingsWalk, ShowsAPlaceAsHiddenOnlyOnceItIs) {
  open("Privacy");
  const int fault = server.fault(refused("security_allpermissions"));
  change("Show where I am");
  walk->sees("Not now");
  EXPECT_TRUE(isOn("Show where I am"));
  server.mend(fault);
  change("Show where I am");
  EXPECT_TRUE(walk->until([&] { return kept()["locpermissions"] == "PRIVATE"; }));
  EXPECT_EQ(kept()["searchable"], "FALSE");
  EXPECT_EQ(kept()["permissions"], "PUBLIC");
}

TEST_F(SettingsWalk, LinksAServiceAndUnlinksIt) {
  preferences().setCustomShares({"douban"});
  open("Connected accounts");
  change("Sina Weibo");
  walk->tap("Cancel");
  walk->pass(1);
  EXPECT_FALSE(isOn("Sina Weibo"));
  change("Sina Weibo");
  walk->tap("OK");
  walk->fillPage({"linsweibo", "quarvo1"});
  walk->reaches("ZRCommonListViewController");
  EXPECT_TRUE(becomes("Sina Weibo", true));
  EXPECT_EQ(lists::linkedServices(), QStringList{"sina2"});
  EXPECT_EQ(preferences().getCustomShares(), (QStringList{"douban", "sina2"}));

  const int fault = server.fault(refused("people_setconnectsns"));
  change("Sina Weibo");
  walk->sees("Not now");
  EXPECT_TRUE(isOn("Sina Weibo"));
  server.mend(fault);
  change("Sina Weibo");
  EXPECT_TRUE(becomes("Sina Weibo", false));
  EXPECT_EQ(lists::linkedServices(), QStringList());
  EXPECT_EQ(session().bindSina(), "false");
}
