#include "shell/routes.h"

#include "camera/open.h"
#include "screens/base_view_controller.h"
#include "square/open.h"
#include "tests/shell/shell_walk.h"

namespace {

constexpr auto post = "ZREvent2Controller", home = "ZRPersonalHomePageController",
               wall = "ZRVellicWallDetailViewController", people = "ZRVellicWallPeopleViewController",
               near = "ZRVellicWallNearPeopleController", viewfinder = "ZRImageTakeViewController",
               feed = "StructViewController", friends = "ZRFriendsInVellicViewController";

}  // namespace

TEST_F(ShellWalk, LinksLeadWhereTheySay) {
  struct Row {
    const char *link, *fromElsewhere, *fromTopicPage;  // null: the same
    const char* shows = "";                            // on the last of them
  };
  constexpr Row rows[] = {
      {"place/detail/ 12\n", post},
      {"user/goodlist/1", "ZRMeMoreImageViewController"},
      {"user/detail/2", home},
      {"wall/user/nearuser", feed, near},
      {"wall/place/nearplace", feed, near},
      {"wall/user/hotuser", feed, people},
      {"wall/user/star", feed, people},
      {"wall/place/tag/sea/The%20sea", feed, wall, "The sea"},
      {"friend/qq2", friends},
  };
  for (const Row& row : rows)
    for (const bool fromTopicPage : {false, true}) {
      walk->stack().popTo(shell::structViewController().get(), false);
      shell::thirdAppLanch(QString("quarvovellic://") + row.link, fromTopicPage);
      EXPECT_TRUE(walk->reaches(fromTopicPage && row.fromTopicPage ? row.fromTopicPage : row.fromElsewhere))
          << row.link;
      if (fromTopicPage) walk->sees(row.shows);
    }
}

TEST_F(ShellWalk, ALaterLinkTakesThePlaceOfTheOneThatWaits) {
  appState().bolInCamera = true;
  shell::thirdAppLanch("quarvovellic://place/detail/12");
  shell::thirdAppLanch("quarvovellic://user/detail/2");
  appState().bolInCamera = false;
  shell::wxGo2EventDetail();
  EXPECT_TRUE(walk->reaches(home));
  walk->press(Qt::Key_Escape);
  EXPECT_TRUE(walk->until([&] { return walk->screen() != home; }));
  shell::wxGo2EventDetail();
  walk->pass(1);
  EXPECT_NE(walk->screen(), post);
}

TEST_F(ShellWalk, ATopicsBannerLeadsToTheCamera) {
  screens::push(square::makeTopicPage({"tag", "Mountains", "sea", {}, "quarvovellic://camera/open", "2"}), false);
  walk->rest();
  walk->tap(QPointF(160, 110));
  walk->reaches(viewfinder);
}

TEST(Routes, LeadToTheCameraOrNowhere) {
  for (const char* link : {"camera/open", "camerasina", "cameranew/open/tags/sea"})
    EXPECT_TRUE(shell::readRoute(QString("quarvovellic://") + link, true)) << link;
  for (const char* link : {"quarvovellic://place/detail/", "quarvovellic://place/detail/ ",
                           "quarvovellic://nowhere", "quarvovellic://wall/place/tag", "http://place/detail/12"})
    EXPECT_FALSE(shell::readRoute(link, true)) << link;
}

TEST(Routes, ChooseForTheCamera) {
  const auto choice = [](const QString& path) {
    const auto [tag, effect, fromFile] = shell::cameraChoice(path.split('/'));
    return tag + '|' + effect;
  };
  EXPECT_EQ(choice("tags/海"), "海|");
  EXPECT_EQ(choice("effect/9"), "|9");
  EXPECT_EQ(choice("new/9/sea"), "sea|9");
  EXPECT_EQ(choice("a/b/c/d"), "|");
  EXPECT_TRUE(shell::cameraLink("a/b").endsWith("/tags/a%2Fb"));
}
