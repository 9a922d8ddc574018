#include "shell/routes.h"

#include <gmock/gmock.h>

#include "core/app_state.h"

// What each link asks for, as "field=value" of what it leaves behind; "!" means that nothing is to be opened.
TEST(Routes, AreReadAsTheyAreWritten) {
  struct Row {
    const char *link, *fromElsewhere, *fromTopicPage;  // null: the same
  };
  constexpr Row rows[] = {
      {"quarvovellic://place/detail/12", "post=12"},
      {"quarvovellic://place/detail/ 12\n", "post=12"},
      {"quarvovellic://place/detail/", "!"},
      {"quarvovellic://place/detail/ ", "!"},
      {"quarvovellic://user/goodlist/7", "likes=7"},
      {"quarvovellic://user/detail/7", "user=7"},
      {"quarvovellic://camera/open", "camera"},
      {"quarvovellic://camerasina", "camera"},
      {"quarvovellic://cameranew/open/tags/sea", "camera tag=sea"},
      {"quarvovellic://cameranew/open/tags/%E6%B5%B7", "camera tag=海"},
      {"quarvovellic://cameranew/open/effect/9", "camera effect=9"},
      {"quarvovellic://cameranew/open/new/9/sea", "camera tag=sea effect=9"},
      {"quarvovellic://cameranew/open/a/b/c/d", "camera"},
      {"quarvovellic://wall/user/nearuser", "topic", "near=nearbyuser"},
      {"quarvovellic://wall/place/nearplace", "topic", "pictures=nearbyplace"},
      {"quarvovellic://wall/user/hotuser", "topic", "popular=hotuser"},
      {"quarvovellic://wall/user/star", "topic", "stars=star"},
      {"quarvovellic://wall/place/tag/sea/The sea", "topic", "wall=tag,sea,The sea"},
      {"quarvovellic://wall/place/tag/sea", "topic", "wall=tag,sea,"},
      {"quarvovellic://wall/place/tag", "topic", "!"},
      {"quarvovellic://nowhere", "!"},
      {"http://place/detail/12", "!"},
  };
  const auto asked = [](const QString& link, bool fromTopicPage) {
    ZRAppState now;
    const bool opens = shell::readRoute(link, fromTopicPage, now);
    QStringList all;
    const auto add = [&](const char* name, const QString& value) {
      if (!value.isEmpty()) all << QString(name) + '=' + value;
    };
    add("post", now.place_event_id);
    add("likes", now.goodlist_userId);
    add("user", now.detailUserId);
    if (now.isCameraOpen) all << "camera";
    add("tag", now.cameraTagName);
    add("effect", now.cameraEffectName);
    add("near", now.nearuser);
    add("pictures", now.nearplace);
    add("popular", now.hotuser);
    add("stars", now.userstar);
    if (!now.wallType.isNull()) add("wall", QStringList{now.wallType, now.wallValue, now.wallTitle}.join(','));
    if (now.isGo2Topic) all << (now.currentClickUrl == link ? "topic" : "topic of another link");
    return opens ? all.join(' ') : "!" + all.join(' ');
  };
  for (const Row& row : rows) {
    EXPECT_EQ(asked(row.link, false), row.fromElsewhere) << row.link;
    EXPECT_EQ(asked(row.link, true), row.fromTopicPage ? row.fromTopicPage : row.fromElsewhere) << row.link;
  }
}
