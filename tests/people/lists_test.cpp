#include <QTemporaryDir>

#include "kit/contacts.h"
#include "kit/files.h"
#include "kit/outside.h"
#include "people/open.h"
#include "screens/follow.h"
#include "tests/support/signed_in_walk.h"

/// Lin looks at lists of people.
struct PeopleLists : support::SignedInWalk {};

TEST_F(PeopleLists, AFollowShowsEverywhereAtOnce) {
  const QString me = session().userID();
  people::loadFriendCache();
  open([&] {
    people::openFollows(me);
    people::openFans(me);
  });
  walk->sees("OrchidBoat");  // the newest fan, not followed yet
  walk->rest();
  walk->tap("Follow");
  EXPECT_TRUE(walk->until([&] { return !asked("people_addfollow").isEmpty(); }));
  people::pickMention([](const QString&) {});
  walk->reaches("ZRFriendListController");
  walk->type("Find by name", "orchid");
  walk->sees("OrchidBoat");
}

TEST_F(PeopleLists, WhoIsUnfollowedLeavesTheOwnList) {
  open([&] { people::openFollows(session().userID()); });
  walk->sees("Unfollow");
  walk->rest();
  const QString first = server
                            .ask("v2_user_getfollows", {{"user_id", session().userID()}, {"num", "1"}},
                                 server.login())["data"]["list"][0]["display_name"]
                            .toString();
  ASSERT_TRUE(walk->shows(first));
  const int fault = server.fault({{"command", "people_delfollow"}, {"do", "refuse"}});
  walk->tap("Unfollow");
  walk->sees("The server says no.");
  EXPECT_TRUE(walk->shows(first));
  server.mend(fault);
  walk->pass(3);
  walk->tap("Unfollow");
  EXPECT_TRUE(walk->until([&] { return !walk->shows(first); }));
}

/// Also those who weren't loaded yet when the others went.
TEST_F(PeopleLists, OthersFollowWhereSomebodyWasUnfollowed) {
  const QJsonArray follows = server
                                 .ask("v2_user_getfollows", {{"user_id", session().userID()}, {"num", "30"}},
                                      server.login())["data"]["list"]
                                 .toArray();
  ASSERT_GT(follows.size(), 14);
  open([&] { people::openFollows(session().userID()); });
  walk->sees("Unfollow");
  walk->rest();
  for (int i = 0; i < 14; ++i) {
    const QJsonObject person = follows[i].toObject();
    bool isDone = false;
    screens::follow(person, false, [&](bool) { isDone = true; });
    EXPECT_TRUE(walk->until([&] { return isDone; }));
    walk->rest();
  }
  EXPECT_TRUE(walk->sees(follows[14]["display_name"].toString()));
  EXPECT_FALSE(walk->shows("You don't follow anybody yet"));
  screens::follow(follows[0].toObject(), true);
  EXPECT_TRUE(walk->sees(follows[0]["display_name"].toString()));
}

TEST_F(PeopleLists, LikersComePageByPage) {
  open([&] { people::openLikers("12"); });
  walk->sees("last seen");
  walk->rest();
  EXPECT_EQ(asked("v2_place_getgoods")[0]["num"], "10");
}

TEST_F(PeopleLists, FriendsOnAServiceAreFollowedOrInvited) {
  open([&] { people::openFriendsOnService("sina2", "Weibo"); });
  walk->sees("Find Weibo friends");
  walk->rest();
  EXPECT_TRUE(walk->until([&] {
    if (!walk->shows("Old Schoolmate")) walk->drag({160, 400}, {160, 300});
    return walk->shows("Old Schoolmate");
  }));
  const int fault = server.fault({{"command", "v2_user_invite"}, {"do", "refuse"}});
  walk->tap("Invite");
  walk->sees("The server says no.");
  walk->sees("Invite");
  server.mend(fault);
  walk->pass(3);
  walk->tap("Invite");
  walk->sees("Sent");
  walk->tap("Old Schoolmate");  // to their page there
  walk->reaches("PWWebViewController");
}

TEST_F(PeopleLists, ContactsWhoAreNotHereCanBeInvited) {
  QTemporaryDir folder;
  kit::writeFile(folder.filePath("all.vcf"),
                 "BEGIN:VCARD\nFN:Grandma\nTEL:138-0013-8000\nEND:VCARD\nBEGIN:VCARD\nTEL:13900139000\nEND:"
                 "VCARD\nBEGIN:VCARD\nFN:Nobody\nEND:VCARD\n");
  kit::setContactsFolder(folder.path());
  kit::allowContacts(true);
  bool isLeft = false;
  open([&] { people::openFriendsInContacts("Contacts", [&] { isLeft = true; }); });
  walk->sees("Grandma");
  walk->sees("13900139000");
  EXPECT_FALSE(walk->shows("Nobody"));
  walk->tap("Unlink");
  walk->tap("OK");
  EXPECT_TRUE(walk->until([&] { return isLeft; }));
  people::openContacts();
  walk->sees("Grandma");
  kit::setContactsFolder({});
}

TEST_F(PeopleLists, SayWhyTheyAreEmpty) {
  const auto answerWith = [&](const QJsonObject& fault) {
    server.mend();
    QJsonObject whole = fault;
    whole["command"] = "v2_user_getfollows";
    server.fault(whole);
  };
  answerWith({{"do", "drop"}});
  open([&] { people::openFollows(session().userID()); });
  walk->sees("Pull down to try again");
  answerWith(
      {{"do", "answer"}, {"answer", QJsonObject{{"rsp", 1}, {"data", QJsonObject{{"list", QJsonArray()}}}}}});
  walk->drag({160, 200}, {160, 500});
  walk->sees("You don't follow anybody yet");
  walk->sees("Find friends");
  answerWith({{"do", "refuse"}});
  walk->rest();
  walk->drag({160, 200}, {160, 500});
  walk->sees("The server says no.");
}
