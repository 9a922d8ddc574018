#include "kit/scroll_view.h"
#include "kit/window.h"
#include "screens/banner_carousel.h"
#include "tests/shell/shell_walk.h"

namespace {

constexpr QPointF topicsTab{240, 42}, inviteButton{298, 42}, banner{160, 130};

}  // namespace

TEST_F(ShellWalk, ABannerLeadsToThePageOfItsTopicAndBack) {
  walk->tap(topicsTab);
  const auto isFirstInSight = [this] {  // they turn by themselves
    const kit::View* view = walk->window().hitTest(banner);
    while (view && !dynamic_cast<const screens::BannerCarousel*>(view->superview())) view = view->superview();
    const auto* pages = dynamic_cast<const kit::ScrollView*>(view);
    return pages && pages->offset().x() == 0;
  };
  walk->until(isFirstInSight);
  walk->rest();
  walk->until(isFirstInSight);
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
