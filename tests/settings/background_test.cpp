#include "records/news.h"
#include "tests/settings/settings_walk.h"

TEST_F(SettingsWalk, ChoosesAnyOfManyBackgrounds) {
  QStringList heard;
  const auto listening = ownNews().add([&](const OwnNews& news) { heard << news.backgroundUrl; });
  const auto choose = [&](QPointF tile) {
    settings::openBackgrounds();
    walk->reaches("ZRChooseBackViewController");
    walk->until([&] { return dynamic_cast<kit::Button*>(walk->window().hitTest(tile)) != nullptr; });
    walk->wheel({160, 300}, -20);
    walk->pass(1);
    walk->Phone::tap(tile);
    walk->reaches("ZRSetingViewController");
  };
  QJsonArray many;
  for (int number = 1; number <= 24; ++number) many << QJsonObject{{"number", number}, {"preview_image", ""}};
  const int fault = server.fault({{"command", "v2_user_getsyspreviewbg"},
                                  {"do", "answer"},
                                  {"answer", QJsonObject{{"rsp", 1}, {"data", QJsonObject{{"list", many}}}}}});
  choose({260, 510});
  walk->sees("There is no such background.");
  const QJsonValue sent = server.received("v2_user_setsystembgimage").last()["data"];
  EXPECT_EQ(sent["number"], "24");
  EXPECT_EQ(session().upBGstatus(), 0);
  EXPECT_TRUE(heard.isEmpty());

  server.mend(fault);
  walk->pass(3);
  choose({260, 100});
  EXPECT_TRUE(walk->until([&] { return !heard.isEmpty(); }));
  EXPECT_EQ(preferences().getMeHeadBG(), heard.value(0));
}
