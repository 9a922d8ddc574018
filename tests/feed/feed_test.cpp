#include <QElapsedTimer>
#include <QSet>

#include "feed/g_play_video_manager.h"
#include "feed/likes.h"
#include "invite/zr_user_recommend.h"
#include "kit/scroll_view.h"
#include "kit/text_input.h"
#include "photo/open.h"
#include "screens/follow.h"
#include "tests/feed/feed_walk.h"

using testing::Contains;

TEST_F(FeedWalk, ALikeIsFeltAtOnceAndTakenBackWhenTheServerRefuses) {
  server.fault({{"command", "place_addgood"}, {"do", "delay"}, {"seconds", 1}, {"times", 1}});
  const auto liked = post();
  const int before = liked->_good_count.toInt();
  tapHeart();
  EXPECT_EQ(liked->_good_count.toInt(), before + 1);
  EXPECT_TRUE(walk->shows(QString("%1 like").arg(before + 1)));
  EXPECT_TRUE(walk->until([&] { return !server.received("place_addgood").isEmpty(); }));

  tapHeart();  // before the first answer: sent after it
  tapHeart();
  EXPECT_EQ(liked->_is_good, "true");
  walk->until([&] {
    return server.ask("v2_place_detail", {{"id", liked->_placeId}},
                      session().sessionID())["data"]["placedetail"]["is_good"] == "true";
  });

  server.fault({{"command", "place_addgood"}, {"do", "refuse"}, {"msg", "Not today"}, {"times", 1}});
  tapHeart();
  EXPECT_TRUE(walk->sees("Not today"));
  EXPECT_EQ(liked->_is_good, "true");
  EXPECT_EQ(liked->_good_count.toInt(), before + 1);
}

TEST_F(FeedWalk, ALikeWhoseAnswerIsLostStaysALike) {
  const auto tapped = post();
  const int before = tapped->_good_count.toInt();
  const auto ofServer = [&] {
    return server.ask("v2_place_detail", {{"id", tapped->_placeId}}, session().sessionID())["data"]["placedetail"];
  };
  for (const char* likes : {"true", "false"}) {
    server.forget();
    server.fault({{"command", "place_addgood"}, {"do", "lose"}, {"times", 1}});
    tapHeart();
    EXPECT_TRUE(walk->until([&] { return !server.received("v2_place_detail").isEmpty(); }));
    walk->pass(6);
    EXPECT_EQ(tapped->_is_good, likes);
    EXPECT_EQ(ofServer()["is_good"], likes);
    EXPECT_EQ(ofServer()["good_count"], QString::number(before + (likes == std::string("true"))));
    EXPECT_EQ(server.received("place_addgood").size(), 1);
  }
}

TEST_F(FeedWalk, SaysHowLongAgoAPostIsByNow) {
  const auto age = [&] {
    for (const QString& text : walk->texts())
      if (text.endsWith("ago") || text == "just now") return text;
    return QString();
  };
  const auto goAwayAndBack = [&] {
    screens::push(std::make_shared<BaseViewController>(), false);
    walk->pass(1);
    walk->stack().pop(false);
    walk->pass(1);
  };
  post()->_create_time = QDateTime::currentDateTime().addSecs(-5).toString(Qt::RFC2822Date);
  goAwayAndBack();
  EXPECT_THAT(age().toStdString(), testing::HasSubstr("second"));
  post()->_create_time = QDateTime::currentDateTime().addSecs(-400).toString(Qt::RFC2822Date);
  goAwayAndBack();
  EXPECT_EQ(age(), "6 minutes ago");
}

TEST_F(FeedWalk, ALikeCountsOnceFromWhicheverTabItComes) {
  const QJsonObject shown{{"id", post()->_placeId}, {"is_good", "false"}, {"good_count", "0"}};
  const auto here = std::make_shared<PlaceDataObject>(shown), there = std::make_shared<PlaceDataObject>(shown);
  server.fault({{"command", "place_addgood"}, {"do", "delay"}, {"seconds", 1}, {"times", 1}});
  feed::like(here, true);
  feed::like(there, true);
  feed::like(there, false);  // sent once the first is through
  walk->until([&] { return server.received("place_addgood").size() == 2; });
  feed::like(here, true);
  feed::like(there, true);
  EXPECT_TRUE(walk->until([&] { return server.received("place_addgood").size() == 3; }));
  EXPECT_TRUE(walk->until([&] {
    return server.ask("v2_place_detail", {{"id", here->_placeId}},
                      session().sessionID())["data"]["placedetail"]["is_good"] == "true";
  }));
}

TEST_F(FeedWalk, StartsWithTheLastPageWithoutAConnectionAndGoesOnWithOne) {
  const QString first = post()->_placeId;
  walk->pass(5);  // it is kept a little later
  EXPECT_TRUE(walk->until([&] { return photographIsThere(); }));
  server.stop();
  open();
  EXPECT_EQ(post()->_placeId, first);
  EXPECT_TRUE(walk->until([&] { return photographIsThere(); }));
  EXPECT_TRUE(walk->sees("Check your connection"));
  server.start();
  walk->pass(3);  // the message goes
  const QString newest = server.act({{"who", "mei"}, {"do", "post"}, {"text", "Back again"}})["post"].toString();
  walk->drag({160, 150}, {160, 520});
  walk->save("offline");
  EXPECT_TRUE(walk->until([&] { return post()->_placeId != first; })) << qPrintable(newest);
}

TEST_F(FeedWalk, FurtherPagesFollowWithoutRepeats) {
  post();
  QSet<QString> seen;
  QElapsedTimer waited;  // only a walk that has failed needs all of it
  for (waited.start(); seen.size() < 45 && waited.elapsed() < 60'000;) {
    walk->drag({160, 520}, {160, 80});
    for (const auto& cell : cells()) seen.insert(cell->celldata()->_placeId);
  }
  EXPECT_GE(seen.size(), 45);
  QSet<QString> cursors;
  for (const QJsonObject& asked : server.received("v2_event_list"))
    cursors.insert(asked["data"]["since_id"].toString());
  EXPECT_GE(cursors.size(), 3);
}

TEST_F(FeedWalk, TheWheelAloneReachesFurtherPagesAndFreshPosts) {
  post();
  const auto asked = [&](const QString& since) {
    return std::ranges::any_of(server.received("v2_event_list"), [&](const QJsonObject& each) {
      return each["data"]["since_id"].toString().isEmpty() == since.isEmpty();
    });
  };
  EXPECT_TRUE(walk->until([&] {
    walk->wheel({160, 300}, -10);
    return asked("any");
  }));
  server.forget();
  EXPECT_TRUE(walk->until([&] {
    walk->wheel({160, 300}, 30);
    return asked("");
  }));
}

TEST_F(FeedWalk, AFilmStopsWhenItIsScrolledAway) {
  post();
  const auto film = [&]() -> int {
    const auto shown = cells();
    for (size_t i = 0; i < shown.size(); ++i)
      if (!shown[i]->celldata()->_video.isEmpty() && onPost(160, 160, i).y() > 300 &&
          onPost(160, 160, i).y() < 440)
        return int(i);
    return -1;
  };
  QElapsedTimer waited;  // further pages take the time they need
  for (waited.start(); film() < 0 && waited.elapsed() < 60'000;) scroll(150);
  ASSERT_GE(film(), 0);
  const GPlayVideoManager& player = GPlayVideoManager::sharePlayer();
  walk->tap(onPost(160, 160, size_t(film())));
  EXPECT_FALSE(player.playUrl().isEmpty());
  scroll(60);
  EXPECT_FALSE(player.playUrl().isEmpty());
  scroll(450);
  EXPECT_TRUE(player.playUrl().isEmpty());
}

TEST_F(FeedWalk, ACommentAppearsUnderItsPost) {
  preferences().setShowSendTextView(true);
  const auto about = post();
  walk->tap(onPost(77, 342));
  walk->type("Write a comment", "lovely light");
  walk->press(Qt::Key_Return, "\r");
  EXPECT_TRUE(walk->sees("lovely light"));
  EXPECT_TRUE(walk->until(
      [&] { return about->_commentData.commentList.first()["content"].toString().contains("lovely light"); }));
}

TEST_F(FeedWalk, ALinkToATopicShowsItsPosts) {
  post();
  server.fault({{"command", "v2_event_topicphotos"}, {"do", "delay"}, {"seconds", 1}, {"times", 1}});
  walk->tap(topicsTab);
  walk->until([&] { return !server.received("v2_event_topicphotos").isEmpty(); });
  feed->go2TopicWithClickUrl("quarvovellic://wall/place/tag/海边/海边");
  EXPECT_TRUE(walk->sees("#海边"));
  QElapsedTimer late;  // the posts of all topics, which were asked for first
  late.start();
  walk->until([&] { return late.elapsed() > 1500; });
  walk->tap(QPointF(50, 310));
  EXPECT_TRUE(walk->reaches("ZREvent2Controller"));
  EXPECT_TRUE(walk->sees("#Seaside"));
}

TEST_F(FeedWalk, AProposalMayGoWhileItsReasonSlides) {
  const QJsonObject person{{"id", "7"}, {"recommend_reason", QString("Followed by many near you ").repeated(9)}};
  const QJsonObject list{{"list", QJsonArray{person}}};
  server.fault(
      {{"command", "v2_user_recommend"}, {"do", "answer"}, {"answer", QJsonObject{{"rsp", "1"}, {"data", list}}}});
  auto proposals = std::make_shared<ZRUserRecommend>();
  proposals->loadData();
  ASSERT_TRUE(walk->until([&] { return !proposals->isEmpty(); }));
  const std::weak_ptr<kit::View> card = proposals->rowView();
  walk->pass(7);
  proposals.reset();
  EXPECT_TRUE(card.expired());
  walk->pass(14);
}

TEST_F(FeedWalk, AnotherUserSeesNothingOfTheOneBefore) {
  const auto before = post();
  const QJsonValue login = server.ask("security_login", {{"username", "mei"}, {"password", "quarvo1"}})["data"];
  server.forget();
  account::changeAccount([&] {
    session().userID = reply::text(login, "USER_ID");
    session().sessionID = reply::text(login, "sid");
  });
  feed->changeUser();
  EXPECT_TRUE(cells().empty());
  post();
  EXPECT_EQ(reply::text(server.received("v2_event_list").first()["data"], "uid"), session().userID());
}

TEST_F(FeedWalk, SuggestsFriendsUntilItIsAnswered) {
  const auto asks = [this](const QString& text) {
    open();
    return walk->sees(text);
  };
  const auto asksNothing = [this] {
    open();
    post();
    return !walk->shows("Better with friends");
  };
  EXPECT_TRUE(asksNothing());  // it was answered long ago
  preferences().setNoFirstRunInVersion7(false);
  EXPECT_TRUE(asks("Follow people you know"));
  screens::push(std::make_shared<kit::Screen>());  // such as a link that is followed
  EXPECT_TRUE(walk->until([this] { return !walk->shows("Better with friends"); }));
  EXPECT_TRUE(asks("Follow people you know"));
  walk->tap("Find friends");
  EXPECT_TRUE(walk->reaches("GAddFriendsViewController"));
  EXPECT_TRUE(asksNothing());

  preferences().setAccountType("sina2");
  EXPECT_TRUE(asks("Friends from Sina Weibo"));
  walk->tap("Later");
  EXPECT_TRUE(asksNothing());
}

TEST_F(FeedWalk, WhoeverIsLeftGoesAtOnceAndIsBackWithAChangeOfMind) {
  const QString leaving = server.act({{"who", "mei"}, {"do", "post"}, {"text", "Leaving?"}})["id"].toString();
  open();
  ASSERT_EQ(post()->_placeId, leaving);
  const QJsonObject mei = post()->source["User"].toObject();
  const auto countOfMei = [&] {
    return std::ranges::count_if(
        cells(), [&](const auto& cell) { return cell->celldata()->_userData.userId == reply::text(mei, "id"); });
  };
  for (int i = 0; i < 3; ++i) scroll(400);
  const QString read = post()->_placeId;
  const double place = onPost(0, 0).y();
  screens::follow(mei, false);
  EXPECT_TRUE(walk->until([&] { return !server.received("people_delfollow").isEmpty(); }));
  walk->pass(1);
  EXPECT_EQ(post()->_placeId, read);
  EXPECT_NEAR(onPost(0, 0).y(), place, 1);
  walk->tap(QPointF(160, 10));  // to the top
  walk->pass(2);
  EXPECT_NE(post()->_placeId, leaving);
  screens::follow(mei, true);
  EXPECT_TRUE(walk->until([&] { return post()->_placeId == leaving; }));

  screens::follow(mei, false);
  EXPECT_TRUE(walk->until([&] { return countOfMei() == 0; }));
  walk->pass(5);  // it is kept a little later
  server.stop();
  open();
  post();
  EXPECT_EQ(countOfMei(), 0);
  server.start();
}

TEST_F(FeedWalk, TheMenuOfAPostLeadsToItsAuthor) {
  const auto author = post()->_userData;
  photo::openPost(post()->_placeId);  // there it stays
  walk->reaches("ZREvent2Controller");
  post();
  const auto openMenu = [this] { walk->tap(onPost(290, 386)); };
  openMenu();
  walk->tap("Unfollow");
  EXPECT_TRUE(walk->until([&] {  // as soon as the server has said so
    openMenu();
    if (!walk->shows("Follow")) walk->tap("Cancel");
    return walk->shows("Follow");
  }));
  EXPECT_EQ(server.received("people_delfollow").size(), 1);
  walk->tap("Message");
  EXPECT_TRUE(walk->reaches("MessagePrivateDetailViewController"));
  EXPECT_TRUE(walk->shows(author.display_name));
}
