#include <QTemporaryDir>
#include <QWheelEvent>

#include "feed/event_cell_v2.h"
#include "feed/post_photo.h"
#include "kit/photo_album.h"
#include "photo/older/event_data_object.h"
#include "photo/older/open.h"
#include "photo/older/zr_image_cell.h"
#include "photo/open.h"
#include "tests/feed/feed_walk.h"

/// Lin looks at photographs of the network, one after the other.
struct PhotoWalk : support::SignedInWalk {
  QJsonArray posts = server
                         .ask("v2_place_customizedsquaredetail", {{"type", "hot"}, {"num", "30"}},
                              session().sessionID())["data"]["list"]
                         .toArray();
  QString id(int at) const { return reply::text(posts[at], "id"); }
  void look(int at) {
    open([this, at] { photo::openPost(id(at), posts); });
    shown();
  }

  /// The post that fills the screen.
  std::shared_ptr<EventCellV2> shown() {
    std::shared_ptr<EventCellV2> found;
    const std::function<void(kit::View&)> search = [&](kit::View& view) {
      const double x = view.convertTo(nullptr, QPointF()).x();
      auto* cell = dynamic_cast<EventCellV2*>(&view);
      if (cell && std::abs(x) < 1) found = std::static_pointer_cast<EventCellV2>(cell->shared_from_this());
      for (const auto& below : view.subviews()) search(*below);
    };
    walk->until([&] {
      search(*walk->window().topScreen()->view());
      return found != nullptr;
    });
    return found;
  }
  bool shows(int at) {
    return walk->until([&] { return shown()->celldata()->_placeId == id(at); });
  }
  kit::Picture photograph() {
    for (const auto& part : shown()->subviews())
      if (const auto* photo = dynamic_cast<feed::PostPhoto*>(part.get())) return photo->picture();
    return {};
  }
  void wheel(double x) {
    const QPointF at(160, 300);
    QWheelEvent event(at, at, QPoint(int(x), 0), {}, Qt::NoButton, Qt::NoModifier, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(&walk->window(), &event);
  }
};

TEST_F(PhotoWalk, PagesTurnByFingerKeyAndWheelAsFarAsThereAreAny) {
  look(0);
  const std::pair<std::function<void()>, int> ways[] = {{[&] {
                                                           walk->drag({60, 300}, {260, 300});
                                                         },
                                                         0},  // there is none before
                                                        {[&] {
                                                           walk->drag({260, 300}, {60, 300});
                                                         },
                                                         1},
                                                        {[&] {
                                                           for (int i = 0; i < 3; ++i) walk->press(Qt::Key_Right);
                                                         },
                                                         4},
                                                        {[&] { walk->press(Qt::Key_Left); }, 3},
                                                        {[&] { wheel(-250); }, 4},
                                                        {[&] {
                                                           for (int i = 0; i < 40; ++i) walk->press(Qt::Key_Right);
                                                         },
                                                         29},
                                                        {[&] {
                                                           walk->drag({260, 300}, {60, 300});
                                                         },
                                                         29}};
  for (const auto& [turn, now] : ways) {
    turn();
    walk->rest();
    EXPECT_TRUE(shows(now)) << now;
    EXPECT_TRUE(walk->sees(QString("%1 / 30").arg(now + 1)));
  }
}

TEST_F(PhotoWalk, EachPageShowsItsOwnPhotograph) {
  look(0);
  for (int at = 1; at < posts.size(); ++at) {
    walk->drag({260, 300}, {60, 300});
    ASSERT_TRUE(shows(at)) << at;
    EXPECT_TRUE(walk->until([&] { return !photograph().isNull(); })) << at;
  }
}

TEST_F(PhotoWalk, WhatIsNearStaysWithItsPost) {
  server.fault({{"command", "v2_place_nearbyinfo"}, {"do", "delay"}, {"seconds", 1}, {"times", 1}});
  const auto placed = std::ranges::find_if(
      posts, [](const QJsonValue& post) { return !reply::text(post, "location_desc").isEmpty(); });
  ASSERT_NE(placed, posts.end());
  posts = {*placed, QJsonObject{{"id", "1"}, {"User", QJsonObject()}}};
  look(0);
  walk->until([&] { return !server.received("v2_place_nearbyinfo").isEmpty(); });
  walk->press(Qt::Key_Right);
  EXPECT_TRUE(shows(1));
  walk->press(Qt::Key_Left);
  walk->pass(2);
  EXPECT_TRUE(walk->until([&] {
    walk->press(Qt::Key_End);
    return walk->shows("Photos taken nearby");
  }));
  walk->press(Qt::Key_Right);
  walk->pass(2);
  EXPECT_FALSE(walk->shows("Photos taken nearby"));
  EXPECT_EQ(server.received("v2_place_nearbyinfo").size(), 1);
}

TEST_F(PhotoWalk, APostKnownByItsIdIsAskedFor) {
  const QString known = id(0);
  server.stop();
  open([&] { photo::openPost(known); });
  walk->sees("Tap to try again");
  server.start();
  server.fault(
      {{"command", "v2_place_detail"}, {"do", "answer"}, {"answer", QJsonObject{{"rsp", "1"}}}, {"times", 1}});
  walk->until([&] {
    if (walk->shows("Tap to try again")) walk->tap(QPointF(160, 225));
    return server.received("v2_place_detail").size() == 2;
  });
  EXPECT_EQ(shown()->celldata()->_placeId, known);
  EXPECT_EQ(server.received("v2_place_detail").last()["data"].toObject()["num"], "10");

  walk->pass(3);  // the message goes
  server.stop();  // what is there stays
  walk->tap(QPointF(297, 42));
  walk->sees("No connection");
  EXPECT_EQ(shown()->celldata()->_placeId, known);
  server.start();
  open([] { photo::openPost("987654"); });
  EXPECT_TRUE(walk->sees("This photo has been removed"));
}

TEST_F(PhotoWalk, APhotographIsKeptWithItsAuthorsName) {
  const QTemporaryDir album;
  kit::album::setFolder(album.path());
  look(2);
  walk->until([&] { return !photograph().isNull(); });
  walk->tap(QPointF(100, 200));
  walk->tap("Save");
  EXPECT_TRUE(walk->sees("Saved to your album"));
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Close"); }));
  ASSERT_EQ(kit::album::photographs().size(), 1);
  EXPECT_GE(QImage(kit::album::photographs().first()).width(), 960);  // not the small one that was shown first
}

TEST_F(PhotoWalk, TheOlderPageShowsTheSamePosts) {
  open([&] { photo::openOlderPost(id(0), {id(0), "987654", id(1)}); });
  EXPECT_EQ(shown()->celldata()->_title, reply::text(posts[0], "title"));
  walk->press(Qt::Key_Right);
  EXPECT_TRUE(walk->sees("This photo has been removed"));
  walk->press(Qt::Key_Right);
  EXPECT_TRUE(shows(1));
}

TEST_F(PhotoWalk, AnOlderRecordTellsWhatWasDoneWithThePost) {
  const QJsonObject said{{"comment_id", "5"}, {"user_id", "3"}, {"display_name", "Chen"}, {"comment", "Lovely"}};
  auto record = std::make_shared<EventDataObject>(QJsonObject{{"operation", "ADDED_FORWARD"},
                                                              {"display_name", "Mei"},
                                                              {"target_display_name", "Lin"},
                                                              {"target_id", id(0)},
                                                              {"target_name", "By the sea"},
                                                              {"target_commentlist", QJsonArray{said}}});
  auto screen = std::make_shared<kit::Screen>();
  open(screen);
  screen->view()->addSubview(photo::makeOlderPostView(record));
  for (const char* text : {"Mei forwarded Lin's photo", "By the sea", "Chen", "Lovely"})
    EXPECT_TRUE(walk->sees(text)) << text;
}

TEST_F(PhotoWalk, ADayOfATimelineTellsWhichPictureWasTapped) {
  QJsonArray pictures;
  for (int i = 0; i < 6; ++i)
    pictures << QJsonObject{{"id", QString::number(i)},
                            {"thumbnail_url", reply::text(posts[i], "s_thumbnail_url")}};
  const QJsonObject day{{"day", "07"}, {"week", "Tue"}, {"year", "2024-05"}, {"picture", pictures}};
  auto screen = std::make_shared<kit::Screen>();
  screen->view()->setBackground(Qt::white);
  auto cell = screen->view()->add<ZRImageCell>(QRectF(0, 20, 320, 0));
  QStringList told;
  cell->calendarArr = {day, day};
  cell->clickItemInCell = [&](const QString& id, const QStringList& all) { told = all + QStringList{id}; };
  cell->createCell(day);
  open(screen);

  walk->tap(QPointF(120, cell->frame().bottom() - 40));
  EXPECT_EQ(told.join(""), "0123450123455");
}

/// Lin comes to the page from the feed.
struct PhotoFromFeed : FeedWalk {};

TEST_F(PhotoFromFeed, ALikeThereShowsInTheFeed) {
  const auto liked = post();
  const bool before = liked->_is_good == "true";
  walk->until([&] { return photographIsThere(); });
  walk->tap(onPost(100, 60));
  walk->reaches("ZREvent2Controller");
  walk->pass(1);
  walk->tap(QPointF(31, 456));
  EXPECT_EQ(liked->_is_good == "true", !before);
  walk->press(Qt::Key_Escape);
  EXPECT_TRUE(walk->reaches("ZREventViewController"));
  EXPECT_TRUE(walk->shows(liked->_good_count + " like"));
}

TEST_F(PhotoFromFeed, ARecommendationLeadsThroughItsPosts) {
  post();
  ASSERT_TRUE(walk->until([&] {
    if (!walk->shows("recommends")) scroll(100);
    return walk->shows("recommends");
  }));
  QPointF says;
  const std::function<void(kit::View&)> search = [&](kit::View& view) {
    const auto* label = dynamic_cast<kit::Label*>(&view);
    if (label && label->text() == "recommends") says = label->convertTo(nullptr, QPointF());
    for (const auto& below : view.subviews()) search(*below);
  };
  search(*feed->view());
  walk->tap(QPointF(150, says.y() + 60));  // the second one
  EXPECT_TRUE(walk->sees("2 / 5"));
}
