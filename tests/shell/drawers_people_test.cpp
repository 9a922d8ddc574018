#include "kit/image_view.h"
#include "screens/follow.h"
#include "shell/left_view_controller.h"
#include "shell/news.h"
#include "shell/right_view_controller.h"
#include "tests/shell/drawers_walk.h"

namespace {

struct People : DrawersWalk {
  static constexpr QPointF followsTab{90, 40}, fansTab{185, 40}, starsTab{280, 40};

  QStringList names(const char* command, const QJsonObject& request) {
    QStringList all;
    const QJsonValue answer = server.ask(command, request, session().sessionID())["data"];
    for (const QJsonValue person : reply::list(answer, "list")) all << reply::text(person, "display_name");
    return all;
  }
  QStringList people(const char* command) {
    return names(command, {{"user_id", session().userID()}, {"num", "50"}, {"offset", "0"}});
  }
  static int redDots(const kit::View& view) {
    static const QImage dot = kit::Picture::named("event_top_new_red.png").image;
    const auto* picture = dynamic_cast<const kit::ImageView*>(&view);
    int dots = !view.isHidden() && picture && picture->image().image == dot;
    for (const auto& below : view.subviews()) dots += redDots(*below);
    return dots;
  }
  void drop(const QString& command) { server.fault({{"command", command}, {"do", "refuse"}, {"times", 1}}); }
};

}  // namespace

TEST_F(People, PagesThroughEverybodyOnceWhateverFails) {
  const QStringList all = people("v2_user_getfollows");
  ASSERT_GT(all.size(), 20);
  walk->tap(rightButton);
  walk->sees(all[0]);
  drop("v2_user_getfollows");  // the second page, the first time
  QStringList seen;
  for (int turn = 0; turn < 60 && !seen.contains(all.last()); ++turn) {
    for (const QString& text : walk->texts())
      if (all.contains(text) && !seen.contains(text)) seen << text;
    walk->wheel({200, 300}, -4);
    walk->until([since = 0]() mutable { return ++since > 20; });
  }
  EXPECT_EQ(QSet(seen.begin(), seen.end()), QSet(all.begin(), all.end()));
  EXPECT_FALSE(walk->shows("You don't follow anybody yet"));
}

TEST_F(People, TellsAFailureFromNobody) {
  server.fault({{"command", "v2_user_getfollows"}, {"do", "refuse"}});
  signIn("xin");
  walk->tap(rightButton);
  walk->sees("Couldn't load");
  EXPECT_FALSE(walk->shows("You don't follow anybody yet"));
  server.mend();
  walk->tap(fansTab);
  walk->tap(followsTab);  // asks again
  walk->sees("You don't follow anybody yet");
  walk->tap("Find friends");
}

TEST_F(People, WhomOneFollowsIsKnownAtOnce) {
  const QString user = session().userID();
  const auto follows = [&] {
    return reply::list(server.ask("v2_user_getfollows", {{"user_id", user}, {"num", "50"}, {"offset", "0"}},
                                  session().sessionID())["data"],
                       "list");
  };
  const QJsonObject friendly = follows()[0].toObject();
  const QString name = friendly["display_name"].toString();
  walk->tap(rightButton);
  walk->sees(name);
  screens::follow(friendly, false);
  EXPECT_TRUE(walk->until([&] { return !walk->shows(name); }));
  walk->tap(QPointF(20, 300));  // the drawer closes
  screens::follow(friendly, true);
  EXPECT_TRUE(walk->until([&] { return reply::text(follows()[0], "id") == friendly["id"].toString(); }));
  walk->tap(rightButton);
  walk->sees(name);
}

TEST_F(People, ShowsAndMarksNewFans) {
  const QStringList before = people("v2_user_getfans");
  shell::rungetNewMessage();
  walk->tap(rightButton);
  walk->tap(QPointF(20, 300));
  for (const char* who : {"zhou", "emma", "chen"}) {
    server.act({{"who", who}, {"do", "unfollow"}, {"whom", "lin"}});
    server.act({{"who", who}, {"do", "follow"}, {"whom", "lin"}});
  }
  shell::rungetNewMessage();
  ASSERT_TRUE(walk->until([&] { return appState().fans7Num == "3"; }));
  walk->sees("3");
  walk->tap(rightButton);
  for (const QString& name : people("v2_user_getfans").mid(0, 3)) walk->sees(name);
  EXPECT_EQ(appState().fans7Num.toInt(), 0);
  EXPECT_EQ(redDots(*shell()->rightViewController->view()), 3);
  EXPECT_EQ(people("v2_user_getfans").size(), before.size());
}

TEST_F(People, CountsVisitorsAndUnreadThings) {
  for (const char* who : {"zhou", "emma"}) server.act({{"who", who}, {"do", "visit"}, {"whom", "lin"}});
  server.act({{"who", "mei"}, {"do", "like"}, {"whom", "lin"}});
  shell::rungetNewMessage();
  ASSERT_TRUE(walk->until([&] { return appState().good7Num.toInt() > 0 && appState().visitor.toInt() > 0; }));
  const int likes = appState().good7Num.toInt(), all = appState().badgeNum;
  EXPECT_GE(all, likes);
  walk->tap(leftButton);
  ASSERT_TRUE(walk->until([&] { return appState().visitor == "0"; }));  // the drawer has asked who it was
  EXPECT_GE(redDots(*shell()->leftViewController->view()), 2);
  EXPECT_TRUE(walk->until([&] {  // a poll that was under way may bring them back once
    if (appState().good7Num.toInt() > 0) walk->tap("Likes");
    return appState().good7Num.isEmpty() && appState().badgeNum == all - likes;
  }));
}
