#include "core/app_state.h"
#include "kit/location.h"
#include "screens/base_view_controller.h"
#include "square/older/open.h"
#include "square/older/zr_square_view.h"
#include "square/open.h"
#include "tests/support/signed_in_walk.h"

/// What the older main screens, and the banners of the newer ones, lead to.
struct OlderSquare : support::SignedInWalk {};

TEST_F(OlderSquare, FindsOutWhereItIsAndLeadsToTheFindPage) {
  kit::setLocation(std::make_unique<kit::ScriptedLocation>(std::vector<QGeoCoordinate>{{31.23, 121.47}}));
  open(square::makeOlderSquarePage());
  walk->sees("  Stars");
  EXPECT_TRUE(walk->until([&] { return asked("place_customizedsquare").back()["lat"] == "31.230000"; }));
  walk->tap(QPointF(26, 42));
  EXPECT_TRUE(walk->reaches("ZRNewFindViewController"));
}

TEST_F(OlderSquare, KeywordLeadsToPostsThatKnowEachOther) {
  open([] { square::openKeywordSearch("的"); });
  walk->rest();
  EXPECT_EQ(server.received("search_place")[0]["data"].toObject()["searchkey"], "的");
  walk->tap(QPointF(160, 120));
  walk->until([&] { return walk->screen() != "ZRNewSearchResultController"; });
  EXPECT_TRUE(walk->screen().startsWith("ZREvent"));
}

TEST_F(OlderSquare, MosaicMakesDoWithWhatItIsGiven) {
  auto page = std::make_shared<kit::Screen>();
  open(page);
  auto mosaic = page->view()->add<ZRSquareView>(QRectF(0, 0, 320, 740));
  int tapped = 0;
  mosaic->itemCicked = [&](int tile) { tapped = tile; };
  mosaic->setupViewWithImageURL({"", server.url()}, {"First"});
  walk->pass(20);  // several turns
  walk->sees("First");
  walk->tap(QPointF(265, 60));
  EXPECT_EQ(tapped, 9);
}
