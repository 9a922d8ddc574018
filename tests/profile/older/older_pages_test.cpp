#include "profile/older/open.h"
#include "profile/older/zr_new_me_view_controller.h"
#include "profile/zr_user_location_controller.h"
#include "tests/profile/profile_walk.h"

TEST_F(ProfileWalk, VisitorsComePageByPageAndLeadToTheirPages) {
  open([] { screens::push(profile::makeVisitorsPage(), false); });
  EXPECT_EQ(asked("v2_user_getvisitors")["since_id"], "");
  walk->rest();
  ASSERT_TRUE(walk->until([&] {
    walk->drag({160, 500}, {160, 80});
    return server.received("v2_user_getvisitors").size() > 1;
  }));
  EXPECT_EQ(asked("v2_user_getvisitors", 1)["offset"], "10");
  press({120, 300});
  EXPECT_TRUE(walk->reaches("ZRPersonalHomePageController"));
}

TEST_F(ProfileWalk, OlderPageShowsOnePersonInTwoWays) {
  open([] {
    auto page = std::make_shared<ZRNewMeViewController>();
    page->display_name = "Grace_Liu";
    screens::push(page, false);
  });
  walk->tap("Wave");
  EXPECT_TRUE(walk->sees("You waved at Grace_Liu"));
  walk->pass(3);
  press({298, 350});
  EXPECT_TRUE(walk->until([&] { return walk->texts().count("Grace_Liu") > 1; }))
      << "whole posts name their author";

  server.fault({{"command", "v2_user_home"}, {"do", "refuse"}, {"times", 1}});
  walk->drag({160, 200}, {160, 500});
  EXPECT_TRUE(walk->sees("The server says no."));
  EXPECT_TRUE(walk->shows("Baker. Up at four so you get croissants."));
  walk->pass(3);
  press({298, 350});
  press({120, 285});  // followers
  EXPECT_TRUE(walk->reaches("ZRPeopleListViewController"));
}

TEST_F(ProfileWalk, OlderMainScreenLeadsToTheSettings) {
  open([] { screens::push(profile::makeMePage(), false); });
  press({26, 42});
  EXPECT_TRUE(walk->reaches("ZRMeSettingViewController"));
}

TEST_F(ProfileWalk, OlderPageLeadsToTheOlderConversation) {
  server.fault(
      {{"command", "v2_user_home"},
       {"do", "answer"},
       {"answer", QJsonObject{{"rsp", "1"},
                              {"data", QJsonObject{{"UserSummary", QJsonObject{{"id", "3"},
                                                                               {"display_name", "Sleepy"},
                                                                               {"zombie_activity", "1"}}}}}}}});
  open([] {
    auto page = std::make_shared<ZRNewMeViewController>();
    page->userID = "3";
    screens::push(page, false);
  });
  walk->tap("Shake awake");
  EXPECT_TRUE(walk->sees("You shook them awake"));
  walk->pass(3);
  press({40, 200});  // the face
  EXPECT_TRUE(walk->sees("Already wide awake"));
  walk->tap("Message");
  EXPECT_TRUE(walk->reaches("ZRMsgDetailViewController"));
}

TEST_F(ProfileWalk, AnotherCountryHasNoProvinceOfTheOneBefore) {
  struct Asker : ZRUserLocationDelegate {
    QStringList got;
    void didGetUserCountry(const QString& country, const QString& province, const QString& city) override {
      got = {country, province, city};
    }
  };
  const auto asker = std::make_shared<Asker>();
  open([&] {
    auto page = std::make_shared<ZRUserLocationController>();
    page->currentCountry = "United States";
    page->currentProv = "New York State";
    page->locDelegate = asker;
    screens::push(page, false);
  });
  walk->tap("United States");
  walk->sees("Cancel");
  walk->pass(1);  // the wheel comes
  walk->tap("China");
  walk->pass(1);  // and turns
  walk->tap("OK");
  walk->until([&] { return walk->shows("China") && !walk->shows("Cancel"); });
  walk->tap("OK");
  EXPECT_TRUE(walk->until([&] { return asker->got == QStringList{"China", "", ""}; }));
}
