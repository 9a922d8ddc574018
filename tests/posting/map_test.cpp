#include "tests/posting/posting_walk.h"

TEST_F(PostingWalk, ShowsWhoAndWhatIsNearAPlace) {
  const QJsonObject tower{
      {"id", "12"}, {"name", "The tower"}, {"locdesc", "西湖"}, {"latitude", "30.25"}, {"longitude", "120.15"}};
  const QJsonObject found{{"rsp", 1}, {"data", QJsonObject{{"place", QJsonArray{tower, 7}}, {"people", "none"}}}};
  server.fault({{"command", "people_getnearlist"}, {"do", "answer"}, {"answer", found}});
  const auto asked = [&] { return server.received("people_getnearlist").size(); };
  posting::openNearMap("30.25", "120.15");
  walk->reaches("ZRGoogleMapController");
  EXPECT_TRUE(walk->until([&] { return asked() == 1; }));
  walk->pass(4);

  walk->drag({160, 400}, {160, 402});  // hardly moved
  walk->pass(3);
  EXPECT_EQ(asked(), 1);
  for (int i = 0; i < 2; ++i) walk->drag({100, 200}, {100, 300});
  EXPECT_TRUE(walk->until([&] { return asked() == 2; }));
  walk->drag({100, 400}, {100, 200});
  EXPECT_TRUE(walk->until([&] { return asked() == 3; }));
  walk->pass(0.5);

  tapAt(160, 300);  // its pin
  walk->tap("The tower");
  EXPECT_TRUE(walk->until([&] { return walk->screen() != "ZRGoogleMapController"; }));
}
