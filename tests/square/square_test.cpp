#include "kit/image_view.h"
#include "records/news.h"
#include "shell/open.h"
#include "square/g_img_cell_view_data.h"
#include "square/open.h"
#include "square/zr_square_add_type_controller.h"
#include "square/zr_square_all_view.h"
#include "tests/feed/feed_walk.h"

/// Lin looks at the square, the middle page of the feed.
struct SquareWalk : FeedWalk {
  const QPointF firstBadge{19, 270}, secondBadge{176, 270};  // the first tile is fixed, the second leads to stars

  SquareWalk() { show(); }
  void show() {
    open();
    feed->selectMenu(ZREventViewController::Popular);
    walk->sees("  Stars");
    walk->rest();
  }
  bool isAsked(const char* command, int times = 1) {
    return walk->until([&] { return asked(command).size() >= times; });
  }
};

constexpr auto wall = "v2_place_customizedsquaredetail", change = "place_updatesquareset";

TEST_F(SquareWalk, TileLeadsToItsWallWhichGoesOnPageByPage) {
  walk->tap("  Popular");
  ASSERT_TRUE(walk->reaches("ZRVellicWallDetailViewController"));
  ASSERT_TRUE(isAsked(wall));
  EXPECT_EQ(asked(wall)[0]["type"], "hot");
  EXPECT_EQ(asked(wall)[0]["since_id"], "");
  ASSERT_TRUE(walk->until([&] {
    walk->drag({160, 500}, {160, 80});
    return asked(wall).size() > 1;
  }));
  EXPECT_NE(asked(wall)[1]["since_id"], "");
  walk->pass(3);
  walk->tap(QPointF(60, 300));  // a photograph
  EXPECT_TRUE(walk->reaches("ZREvent2Controller"));
}

TEST_F(SquareWalk, WallShowsWholePostsToWhoeverPrefersThem) {
  const QPointF mode{295, 42};
  const auto openHot = [] { square::openWall("hot", {}, "Popular"); };
  SignedInWalk::open(openHot);
  walk->rest();
  EXPECT_FALSE(walk->shows(" likes"));
  walk->tap(mode);
  EXPECT_TRUE(walk->sees(" likes"));

  SignedInWalk::open(openHot);  // as it was left
  EXPECT_TRUE(walk->sees(" likes"));
  const QString first = server
                            .ask("v2_place_customizedsquaredetail", {{"type", "hot"}, {"num", "15"}},
                                 server.login())["data"]["list"][0]["id"]
                            .toString();
  postNews().tell({.id = first, .likes = 4321});
  EXPECT_TRUE(walk->sees("4321 likes"));
  ASSERT_TRUE(walk->until([&] {
    walk->drag({160, 500}, {160, 80});
    return asked(wall).size() > 2;
  }));
  walk->tap(mode);
  EXPECT_TRUE(walk->until([&] { return !walk->shows(" likes"); }));
}

TEST_F(SquareWalk, EmptyAndRefusedWallsSaySo) {
  server.fault({{"command", wall}, {"do", "refuse"}, {"times", 1}});
  walk->tap("  InBloom");
  walk->sees("Pull down to try again");
  server.fault(
      {{"command", wall}, {"do", "answer"}, {"answer", QJsonObject{{"rsp", 1}, {"data", QJsonObject()}}}});
  walk->drag({160, 200}, {160, 500});
  walk->sees("Nothing here yet");
  server.mend();
  walk->drag({160, 200}, {160, 500});
  EXPECT_TRUE(walk->until([&] { return !walk->shows("Nothing here yet"); }));
}

TEST_F(SquareWalk, TilesAreDeletedAfterALongPress) {
  walk->tap(secondBadge);  // a badge that doesn't show takes no taps: the tile does
  walk->reaches("ZRVellicWallPeopleViewController");
  EXPECT_TRUE(asked(change).isEmpty());
  walk->press(Qt::Key_Escape);
  walk->reaches("ZREventViewController");

  ASSERT_TRUE(walk->until([] { return page_cache::read(ZRSquareAllVIew::savedAs).has_value(); }));
  server.fault({{"command", change}, {"do", "refuse"}, {"times", 1}});
  walk->hold("  Photos nearby");
  walk->sees("Done");
  walk->tap(secondBadge);
  walk->sees("The server says no.");
  walk->pass(3);  // it lies over the tiles until then
  EXPECT_TRUE(walk->shows("  Stars"));

  walk->tap(secondBadge);
  ASSERT_TRUE(isAsked(change, 2));
  EXPECT_EQ(asked(change)[1], QJsonObject({{"index", "2"}}));
  EXPECT_TRUE(walk->until([&] { return !walk->shows("  Stars"); }));
  EXPECT_FALSE(page_cache::read(ZRSquareAllVIew::savedAs));

  walk->tap("  Photos nearby");  // ends it, and leads nowhere
  EXPECT_FALSE(walk->shows("Done"));
  EXPECT_EQ(walk->screen(), "ZREventViewController");
  walk->hold("  Photos nearby");
  walk->tap(firstBadge);  // fixed: it has no badge
  EXPECT_TRUE(walk->reaches("ZRVellicWallDetailViewController"));
}

TEST_F(SquareWalk, FreePlaceTakesATag) {
  walk->hold("  Photos nearby");
  walk->sees("Done");
  walk->tap(secondBadge);
  walk->sees("Add a topic");
  walk->tap("Done");
  walk->tap("Add a topic");
  walk->tap("Critters");
  ASSERT_TRUE(isAsked(change, 2));
  EXPECT_EQ(asked(change)[1], QJsonObject({{"index", "2"}, {"type", "tag"}, {"value", "Critters"}}));
  walk->reaches("ZREventViewController");
  walk->sees("  Critters");

  walk->hold("  Critters");
  walk->tap(secondBadge + QPointF(0, 113));
  walk->tap("Done");
  walk->tap("Add a topic");
  walk->reaches("ZRSquareAddTypeController");
  walk->rest();
  walk->tap("Critters");  // it is there already
  walk->pass(1);
  EXPECT_EQ(walk->screen(), "ZRSquareAddTypeController");
  EXPECT_EQ(asked(change).size(), 3);
}

/// With the camera's button over the page's end, as everybody sees it.
TEST_F(SquareWalk, DeletedTileOfAnyKindComesBack) {
  SignedInWalk::open([] { shell::loadViewWithoutLogin(); });
  walk->reaches("StructViewController");
  walk->tap(QPointF(160, 42));
  walk->hold("  Photos nearby");
  walk->sees("Done");
  walk->tap(secondBadge);
  walk->sees("Add a topic");
  walk->tap("Done");
  EXPECT_EQ(walk->screen(), "StructViewController");
  walk->tap("Add a topic");
  walk->reaches("ZRSquareAddTypeController");
  walk->tap("Stars");
  walk->reaches("StructViewController");
  EXPECT_TRUE(walk->sees("  Stars"));
}

TEST_F(SquareWalk, RefusedTagLeavesThePageOpen) {
  walk->hold("  Photos nearby");
  walk->tap(secondBadge);
  walk->tap("Done");
  walk->tap("Add a topic");
  server.forget();
  walk->tap("Mine");
  server.fault({{"command", change}, {"do", "refuse"}, {"times", 1}});
  walk->tap("Critters");
  walk->sees("The server says no.");
  EXPECT_EQ(walk->screen(), "ZRSquareAddTypeController");
  EXPECT_EQ(asked(change).size(), 1);
}

TEST_F(SquareWalk, OwnTagsAreChangedWhereTheyAreOffered) {
  SignedInWalk::open([] { screens::push(std::make_shared<ZRSquareAddTypeController>()); });
  walk->tap("Mine");
  walk->tap("Add a topic of your own");
  walk->type("New topic", "seaside");
  walk->tap("Add");
  walk->sees("Topic added");
  walk->pass(3);  // what says so lies over the page until then
  walk->tap(QPointF(20, 42));
  walk->reaches("ZRSquareAddTypeController");
  walk->sees("seaside");
}

TEST_F(SquareWalk, ShowsTheTilesFromLastTimeWithoutTheServer) {
  ASSERT_TRUE(walk->until([] { return page_cache::read(ZRSquareAllVIew::savedAs).has_value(); }));
  server.stop();
  show();
  server.start();
}

/// The little pictures that say what a photograph comes with.
static QStringList badges(const kit::View& row) {
  QStringList found;
  for (const auto& picture : row.subviews())
    for (const auto& below : picture->subviews())
      if (const auto* badge = dynamic_cast<const kit::ImageView*>(below.get()); badge && !picture->isHidden())
        for (const char* name : {"audioIcon.png", "videoIcon.png"})
          if (!badge->isHidden() && badge->image().image == kit::Picture::named(name).image) found << name;
  return found;
}

TEST_F(SquareWalk, ReusedRowShowsWhatItsPicturesComeWith) {
  const QJsonObject voice{{"audio_length", "12"}, {"video_length", "8"}, {"video", "film"}},
      film{{"audio_length", "0"}, {"video_length", "8"}, {"video", "film"}}, noFilm{{"video_length", "8"}};
  const std::pair<QJsonArray, QStringList> rows[] = {{{film, voice, noFilm}, {"videoIcon.png", "audioIcon.png"}},
                                                     {{voice, noFilm, film}, {"audioIcon.png", "videoIcon.png"}},
                                                     {{film}, {"videoIcon.png"}},
                                                     {{noFilm}, {}}};
  kit::View content;
  for (const auto& [pictures, shown] : rows) {
    auto row = std::make_shared<GImgCellViewData>();
    row->dataArray = pictures;
    if (!row->changeSubView(content)) content.addSubview(row->createCell());
    EXPECT_EQ(badges(*content.subviews().front()), shown);
  }
}
