#include "kit/window.h"
#include "screens/banner_carousel.h"
#include "tests/shell/shell_walk.h"

namespace {

constexpr QPointF topicsTab{240, 42}, inviteButton{298, 42}, banner{160, 130};

}  // namespace

TEST_F(ShellWalk, ABannerLeadsToThePageOfItsTopicAndBack) {
  walk->tap(topicsTab);
  walk->until([this] {
    const kit::View* view = walk->window().hitTest(banner);
    while (view && !dynamic_cast<const screens::BannerCarousel*>(view)) view = view->superview();
    return view != nullptr;
  });
  walk->rest();
  walk->tap(banner);
  EXPECT_TRUE(walk->sees("#Mountains"));
  walk->rest();
  walk->tap(QPointF(26, 42));
  EXPECT_TRUE(walk->sees("Popular"));
}

TEST_F(ShellWalk, TheFeedLeadsToInvitations) {
  walk->tap(inviteButton);
  EXPECT_TRUE(walk->reaches("ZRNewInviteViewController"));
}
