#include "tests/posting/posting_walk.h"

TEST_F(PostingWalk, ShowsWhoAndWhatIsNearAPlace) {
  for (const char* name : {"The tower", "The bridge", "The market"}) {
    const QJsonObject place{
        {"id", "12"}, {"name", name}, {"locdesc", "西湖"}, {"latitude", "30.25"}, {"longitude", "120.15"}};
    const QJsonObject found{{"rsp", 1},
                            {"data", QJsonObject{{"place", QJsonArray{place, 7}}, {"people", "none"}}}};
    server.fault({{"command", "people_getnearlist"}, {"do", "answer"}, {"answer", found}, {"times", 1}});
  }
  const auto asked = [&] { return server.received("people_getnearlist").size(); };
  const auto finds = [&](const QString& name, QPointF pin) {
    return walk->until([&] {
      walk->tap(pin);
      return walk->shows(name);
    });
  };
  posting::openNearMap("30.25", "120.15");
  walk->reaches("ZRGoogleMapController");
  EXPECT_TRUE(finds("The tower", {160, 300}));
  walk->pass(4);  // the map comes closer

  walk->drag({160, 400}, {160, 402});  // hardly moved
  walk->pass(3);
  EXPECT_EQ(asked(), 1);
  for (int i = 0; i < 2; ++i) walk->drag({100, 200}, {100, 300});
  EXPECT_TRUE(finds("The bridge", {160, 500}));  // a tap is no move
  EXPECT_EQ(asked(), 2);
  walk->drag({100, 400}, {100, 200});
  EXPECT_TRUE(finds("The market", {160, 300}));
  walk->tap("The market");
  EXPECT_TRUE(walk->until([&] { return walk->screen() != "ZRGoogleMapController"; }));
}

TEST_F(PostingWalk, SaysHowFarSomebodyIs) {
  const QJsonObject person{{"user_id", "2"},     {"display_name", "Mei"}, {"gender", "F"},        {"age", "30"},
                           {"distance", "3288"}, {"latitude", "30.25"},   {"longitude", "120.15"}};
  const QJsonObject found{{"rsp", 1}, {"data", QJsonObject{{"people", QJsonArray{person}}}}};
  server.fault({{"command", "people_getnearlist"}, {"do", "answer"}, {"answer", found}});
  posting::openNearMap("30.25", "120.15");
  walk->reaches("ZRGoogleMapController");
  EXPECT_TRUE(walk->until([&] {
    walk->tap(QPointF(160, 300));
    return walk->shows("Female · 30 · 3 km");
  }));
}
