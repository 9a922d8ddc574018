#include "screens/open.h"
#include "shell/older/zr_home_view_controller.h"
#include "shell/open.h"
#include "tests/support/signed_in_walk.h"

struct OlderHome : support::SignedInWalk {
  static QPointF tab(int at) { return {32 + 64.0 * at, 540}; }
};

TEST_F(OlderHome, BeginsWithTheCameraWhenAsked) {
  const auto home = std::make_shared<ZRHomeViewController>();
  home->is_guide = true;
  open(home);
  walk->sees("Following");
  walk->tap(tab(ZRCustomTabbar::Square));
  EXPECT_EQ(home->selectIndexOld(), ZRCustomTabbar::Feed);
  walk->tap(tab(ZRCustomTabbar::Camera));
  EXPECT_NE(walk->screen(), "ZRHomeViewController");
}

TEST_F(OlderHome, KnowsThePlace) {
  const auto home = std::make_shared<ZRHomeViewController>();
  open(home);
  session().locationDes = QString();
  home->isUpdatingLocation({30.27, 120.15}, {});
  EXPECT_TRUE(walk->until([] { return !session().locationDes().isEmpty(); }));
}
