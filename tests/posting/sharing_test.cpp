#include "core/cached_lists.h"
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

TEST_F(PostingWalk, KeepsWhatWasWrittenWithAForwardUntilTheServerHasIt) {
  lists::setLinked("qq2", true);
  preferences().setCustomShares({"qq2"});
  preferences().setForwardImageViewTips("Why are you sharing it?");
  const auto isWritten = [&](const QString& text) {
    posting::openForward({.placeId = "12"});
    walk->reaches("ZRNewForwardController");
    return walk->shows(text);
  };
  EXPECT_FALSE(isWritten("Look at this"));
  walk->type("Why are you sharing it?", "Look at this");
  for (const char* what : {"drop", "nonsense", "refuse"}) {
    server.fault({{"command", "v2_event_addforward"}, {"do", what}, {"times", 1}});
    walk->tap("Send");
    walk->sees("The post wasn't forwarded");
    EXPECT_TRUE(isWritten("Look at this"));
  }
  server.fault({{"command", "v2_event_addforward"}, {"do", "delay"}, {"seconds", 1}, {"times", 1}});
  walk->tap("Send");
  EXPECT_FALSE(isWritten("Look at this"));  // it may still arrive
  goBack();
  walk->sees("Forwarded");
  EXPECT_FALSE(isWritten("Look at this"));
  EXPECT_EQ(server.received("v2_event_addforward").size(), 4);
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
