#include "core/cached_lists.h"
#include "kit/location.h"
#include "shell/open.h"
#include "tests/posting/posting_walk.h"

TEST_F(PostingWalk, BringsAPhotographWithAllThatWasComposed) {
  kit::setLocation(std::make_unique<kit::ScriptedLocation>(std::vector<QGeoCoordinate>{{30.25, 120.15}}));
  lists::setLinked("qq2", true);
  posting::NewPost post = photograph();
  post.selTagString = "Mountains";
  compose(post);

  walk->type("Say something about it...", "Morning");
  tapAt(62, 168);  // the emoji keyboard, and its first key
  walk->tap(QPointF(22, 373));
  walk->tap("Done");
  tapAt(26, 168);
  walk->reaches("ZRFriendListController");
  walk->tap("Quarvo");
  walk->rest();
  walk->tap("Chen_Ye");
  walk->reaches("ZRNewShareUploadViewController");
  walk->tap("EarlyMorning");
  tapAt(38, 427);  // the linked service comes first
  walk->tap("Hangzhou");
  walk->tap("Remove the place");
  EXPECT_FALSE(walk->shows("Hangzhou"));
  tapAt(94, 168);
  walk->reaches("ZRLocationChooseController");
  walk->rest();
  walk->tap("Broken Bridge");
  walk->reaches("ZRNewShareUploadViewController");
  walk->sees("Broken Bridge");
  walk->tap("Send");

  walk->reaches(mainScreens);
  walk->sees("Posted");
  walk->sees("Morning");  // in the feed
  EXPECT_TRUE(walk->until([] { return posting::uploads().state == posting::Uploads::None; }));
  const QJsonObject details = server.received("v2_place_addphotodetail").value(0)["data"].toObject();
  const QString title = details["title"].toString();
  EXPECT_TRUE(title.startsWith("Morning[") && title.endsWith("]@Chen_Ye")) << qPrintable(title);
  EXPECT_EQ(details["tags"], "Mountains;EarlyMorning");
  EXPECT_EQ(details["loc_desc"], "Broken Bridge");
  EXPECT_EQ(details["fromquarvo"], "true");
  EXPECT_EQ(details["connect_list"], QJsonValue(QJsonArray{"qq2"}));
  EXPECT_EQ(details["is_album"], "0");
}

/// The camera goes back to the picture, and on again; then the user has to log in anew.
TEST_F(PostingWalk, KeepsWhatWasComposedUntilItIsSent) {
  const posting::NewPost post = photograph();
  compose(post);
  walk->type("Say something about it...", "Half a thought");
  walk->tap("EarlyMorning");
  walk->until([&] {  // the first leaves the text alone
    walk->press(Qt::Key_Escape);
    return walk->screen() != "ZRNewShareUploadViewController";
  });
  compose(post);
  walk->sees("Half a thought");

  shell::logout();
  logIn("mei");
  walk->reaches(mainScreens);
  compose(photograph());
  EXPECT_FALSE(walk->shows("Half a thought"));
  shell::logout();
  logIn("lin");
  walk->reaches(mainScreens);
  compose(photograph());
  walk->sees("Half a thought");
  walk->tap("Send");
  walk->reaches(mainScreens);
  EXPECT_TRUE(walk->until([&] { return countOf("Half a thought") == 1; }));
  EXPECT_EQ(server.received("v2_place_addphotodetail").value(0)["data"].toObject()["tags"], "EarlyMorning");
  compose(photograph());
  EXPECT_FALSE(walk->shows("Half a thought"));
}

/// Neither of this post nor of a later one, wherever the picture was taken and the device is.
TEST_F(PostingWalk, TellsNoPositionOfAPlaceThatWasRemoved) {
  preferences().setStringWithKey("YES", "locationMemory");
  kit::setLocation(std::make_unique<kit::ScriptedLocation>(std::vector<QGeoCoordinate>{{30.25, 120.15}}));
  session().gpsLocation = QGeoCoordinate(30.25, 120.15);
  const auto send = [this](const QString& title, bool removes) {
    posting::NewPost post = photograph();
    post.exifLat = "31.233333";
    post.exifLon = "121.483333";
    post.exifInfo = {{"Model", "Box"}};
    compose(post);
    if (title != "Later") walk->sees("Shanghai");  // asked of the server; what isn't shown isn't sent
    if (removes) {
      walk->tap("Shanghai");
      walk->tap("Remove the place");
    }
    walk->type("Say something about it...", title);
    walk->tap("Send");
    walk->reaches(mainScreens);
    walk->until([&] { return countOf(title) == 1; });
  };
  send("Told", false);
  send("Removed", true);
  send("Later", false);

  const auto sent = server.received("v2_place_addphotodetail");
  ASSERT_EQ(sent.size(), 3);
  const QList<QStringList> expected{{"31.233333", "121.483333", "31.233333", "121.483333"},
                                    {"0.000000", "0.000000", "", ""},
                                    {"0.000000", "0.000000", "", ""}};
  for (int i = 0; i < 3; ++i) {
    const QJsonObject data = sent[i]["data"].toObject(), exif = data["exif_info"].toObject();
    EXPECT_EQ(exif["Model"], "Box");
    EXPECT_EQ((QStringList{data["lat"].toString(), data["long"].toString(), exif["latitude"].toString(),
                           exif["longitude"].toString()}),
              expected[i]);
  }
}

/// 140 units: a letter counts half.
TEST_F(PostingWalk, SendsNoMoreThanFits) {
  compose(photograph());
  walk->type("Say something about it...", QString(281, 'a'));
  EXPECT_TRUE(walk->shows("-1"));
  walk->tap("Send");
  walk->sees("That's as long as it can be");
  walk->type("Say something about it...", QString(280, 'a'));
  EXPECT_TRUE(walk->shows("0"));
  walk->tap("Send");
  walk->reaches(mainScreens);
  EXPECT_TRUE(walk->until([&] { return countOf(QString(280, 'a')) == 1; }));
}

TEST_F(PostingWalk, OffersTheUsersOwnTags) {
  compose(photograph());
  tapAt(287, 347);
  walk->reaches("ZRTagManageViewController");
  const auto add = [&](const QString& tag) {
    walk->type("New topic", tag);
    walk->tap("Add");
  };
  add("a.b");
  walk->sees("without punctuation");
  add("dusk");
  walk->sees("Topic added");
  add("late light");
  walk->until([&] { return walk->shows("late light"); });
  walk->tap("dusk");
  walk->tap("OK");
  walk->sees("Topic deleted");
  add("Mountains");
  add("Mountains");
  walk->sees("You have this topic already");
  server.fault({{"command", "people_addtag"}, {"do", "drop"}});
  add("lost");
  walk->sees("No connection");
  const QStringList kept = lists::read(lists::ownTags).toStringList();
  EXPECT_TRUE(kept.contains("late light"));
  EXPECT_FALSE(kept.contains("lost") || kept.contains("dusk"));
  goBack();
  walk->reaches("ZRNewShareUploadViewController");
  walk->sees("late light");
}
