#include "feed/open.h"
#include "tests/posting/posting_walk.h"

TEST_F(PostingWalk, ForwardsAPostToAServiceLinkedOnTheSpot) {
  walk->until([] { return !feed::eventid().isNull(); });
  const QString id = feed::eventid();
  preferences().setForwardImageViewTips("Why are you sharing it?");
  posting::openForward({.placeId = id});
  walk->reaches("ZRNewForwardController");
  walk->type("Why are you sharing it?", "Look at this");
  walk->tap("Send");
  walk->sees("Choose below where to share it");
  tapAt(160, 244);  // the third, after the messenger and the microblog
  walk->sees("isn't connected yet");
  walk->tap("OK");
  walk->reaches("ZRLinkViewController");
  walk->fillPage({"linsblog", "quarvo1"});
  walk->reaches("ZRNewForwardController");
  EXPECT_TRUE(walk->shows("Look at this"));
  walk->tap("Send");
  walk->reaches(mainScreens);
  walk->sees("Forwarded");
  const QJsonValue sent = server.received("v2_event_addforward").value(0)["data"];
  EXPECT_EQ(sent["placeid"], id);
  EXPECT_EQ(sent["comment"], "Look at this");
  EXPECT_EQ(sent["is_comment"], "true");
  EXPECT_EQ(sent["connect_list"].toArray().size(), 1);
}

TEST_F(PostingWalk, ChangesOnlyASwitchWhosePlaceIsKnown) {
  const int deaf = server.fault({{"command", "security_getsetting"}, {"do", "drop"}});
  posting::openLikesSharing();
  walk->sees("No connection");
  const auto sent = [&] { return server.received("security_sharegood"); };
  server.mend(deaf);
  server.forget();
  tapAt(282, 98);
  EXPECT_TRUE(walk->until([&] { return !server.received("security_getsetting").isEmpty(); }));
  walk->pass(0.5);
  EXPECT_TRUE(sent().isEmpty());
  for (const int count : {1, 2}) {
    EXPECT_TRUE(walk->until([&] {  // it may not know yet, and ask once more
      if (sent().size() < count) tapAt(282, 98);
      return sent().size() == count;
    }));
    walk->pass(0.5);
  }
  EXPECT_NE(sent().first()["data"], sent().last()["data"]);
}
