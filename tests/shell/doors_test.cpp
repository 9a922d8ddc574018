#include "tests/shell/shell_walk.h"

namespace {

constexpr QPointF topicsTab{240, 42}, inviteButton{298, 42}, banner{160, 130};

}  // namespace

TEST_F(ShellWalk, ABannerLeadsToThePageOfItsTopicAndBack) {
  walk->tap(topicsTab);
  walk->until([this] { return !server.received("v2_adv_advlist").isEmpty(); });
  walk->pass(1);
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
