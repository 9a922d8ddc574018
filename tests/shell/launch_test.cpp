#include <QJsonDocument>

#include "effects/open.h"
#include "kit/events.h"
#include "kit/outside.h"
#include "shell/launch_ad.h"
#include "shell/lifecycle.h"
#include "shell/news.h"
#include "shell/prompts.h"
#include "shell/start_up.h"
#include "tests/shell/shell_walk.h"

namespace {

QString daysAgo(double days) {
  return ZRPreferenceManager::stringFromDate(QDateTime::currentDateTime().addSecs(qint64(-days * 86'400)));
}

}  // namespace

TEST_F(ShellWalk, OpensTheLinkItIsStartedWith) {
  start();
  const auto running = shell::startApp(walk->stack(), {"quarvovellic://wall/place/topics/Seaside", {}});
  EXPECT_FALSE(walk->shows("#Seaside"));
  walk->pass(5);
  walk->sees("Seaside");

  // A notification about messages, tapped while something else is in front
  shell::answerCall({{}, {{"aps", QJsonObject{{"badge", 3}}}, {"ntype", 2}}});
  walk->sees("Visitors");
}

TEST_F(ShellWalk, GreetsAtItsFirstStartAlone) {
  preferences().removeStringWithKey("FirstInstalls12");
  for (const bool isFirst : {true, false}) {
    walk.reset();
    account::changeAccount();
    const auto stack = std::make_shared<kit::Navigation>(std::make_shared<ZRFirstShownController>());
    const auto running = shell::startApp(*stack, {});  // before there is a window to show it
    walk = std::make_unique<support::Walk>(stack);
    if (isFirst) {
      walk->reaches("ZRNewUserGuideController");
      for (int page = 0; page < 3; ++page) walk->tap(QPointF(160, 530));
      walk->tap(QPointF(160, 240));
    }
    walk->reaches(mainScreens);
  }
}

TEST_F(ShellWalk, ALinkWaitsForTheMainScreens) {
  walk->stack().popToRoot(false);  // as while the launch advertisement still covers everything
  walk->pass(0.5);
  shell::thirdAppLanch("quarvovellic://wall/place/topics/Seaside");
  EXPECT_TRUE(walk->reaches(launchScreen));
  shell::loadViewWithoutLogin();
  walk->sees("Seaside");
  const auto& open = walk->stack().screens();
  EXPECT_EQ(std::ranges::count_if(open, [](auto& screen) { return screen->className() == mainScreens; }), 1);
}

TEST_F(ShellWalk, ShowsALaunchAdvertisementOnceADay) {
  effects::loadFilterData();
  for (const char* key : {"showadjson", "showadversion", "SHOWADTIME"}) preferences().removeStringWithKey(key);
  appState().lastLaunch = QDateTime::currentDateTime();
  const auto launchAfter = [](double days) {
    appState().lastLaunch = appState().lastLaunch.addSecs(qint64(days * 86'400));
    return !shell::dueShowAD().isEmpty();
  };
  shell::applyNews({{"new_flash_adv_version", "1"}});
  server.fault({{"command", "v2_adv_getflashadv"}, {"do", "refuse"}, {"times", 1}});
  shell::applyNews({{"new_flash_adv_version", "2"}});
  walk->until([&] { return !server.received("v2_adv_getflashadv").isEmpty(); });
  walk->pass(1);
  EXPECT_FALSE(launchAfter(0));
  EXPECT_EQ(preferences().getStringWithKey("showadversion"), "1");

  shell::applyNews({{"new_flash_adv_version", "2"}});
  EXPECT_TRUE(walk->until([&] { return launchAfter(0); }));
  EXPECT_FALSE(launchAfter(0.9));
  EXPECT_TRUE(launchAfter(0.2));

  // Dates count in seconds; an end that is missing lies behind us.
  const QJsonValue missing(QJsonValue::Undefined);
  for (const auto& [start, end, isShown] : {std::tuple(QJsonValue(""), QJsonValue("99999999999"), true),
                                            {"", "5", false},
                                            {"99999999999", "", false},
                                            {"", missing, false}}) {
    QJsonObject record = QJsonDocument::fromJson(preferences().getStringWithKey("showadjson").toUtf8()).object();
    QJsonObject advertisement = reply::object(record["data"], "flashadvdata");
    advertisement["startdate"] = start;
    advertisement["enddate"] = end;
    record["data"] = QJsonObject{{"flashadvdata", advertisement}};
    preferences().setStringWithKey(QString(QJsonDocument(record).toJson()), "showadjson");
    EXPECT_EQ(launchAfter(2), isShown) << qPrintable(start.toString() + " to " + end.toString());
  }
}

TEST_F(ShellWalk, AsksForARatingAndAnUpgradeNoOftenerThanItShould) {
  const auto listening = shell::followLifecycle();
  QStringList opened;
  kit::outside::setOpener([&](const QUrl& url) {
    opened << url.toString();
    return true;
  });
  const QString question = "Do you like Quarvo?", text = "A short review";
  const auto comesBack = [&](const char* answer, double days) {
    preferences().setISAddGood(answer);
    preferences().setDateGood(daysAgo(days));
    kit::tellLifecycle(kit::Lifecycle::Active);
    kit::tellLifecycle(kit::Lifecycle::Active);
    walk->pass(0.5);
    return walk->shows(text);
  };
  shell::askForRating();
  EXPECT_FALSE(comesBack("", 0.9));
  EXPECT_FALSE(comesBack("NO", 6));
  EXPECT_FALSE(comesBack("YES", 99));
  EXPECT_TRUE(comesBack("NO", 8));
  walk->tap("Not now");
  kit::tellLifecycle(kit::Lifecycle::Active);
  walk->pass(0.5);
  EXPECT_FALSE(walk->shows(text));
  EXPECT_TRUE(comesBack("", 2));
  walk->tap("Write a review");
  EXPECT_EQ(opened.size(), 1);

  preferences().setNeedShowTip(false);
  session().upgradeInfo = QVariantList{" ", "Faster lists"};
  session().downloadURL = QString("http://127.0.0.1/new");
  shell::checkToUpGrade();
  walk->sees("Faster lists");
  walk->tap("Later");
  EXPECT_EQ(preferences().getISAddGood(), "YES");
  shell::checkToUpGrade();
  walk->pass(0.5);
  EXPECT_FALSE(walk->shows("Faster lists"));
  preferences().setLastTipDay(31);  // as older clients kept it
  shell::checkToUpGrade();
  walk->tap("Update");
  EXPECT_EQ(opened.last(), "http://127.0.0.1/new");
  kit::outside::setOpener([](const QUrl&) { return false; });
}
