#include <QTemporaryDir>
#include <QUrlQuery>

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "invite/ab_controller.h"
#include "invite/open.h"
#include "invite/pinyin_first_letter.h"
#include "kit/contacts.h"
#include "kit/files.h"
#include "kit/outside.h"
#include "people/open.h"
#include "screens/open.h"
#include "tests/support/signed_in_walk.h"

using testing::ElementsAre;

namespace {

/// Lin has five people in the address book.
struct Inviting : support::SignedInWalk {
  QTemporaryDir folder;

  Inviting() {
    kit::setContactsFolder(folder.path());
    QByteArray cards;
    for (const char* card :
         {"FN:Anna\nTEL:010\nTEL:138-0013-8000\nEMAIL:no address\nEMAIL:anna@x.net",
          "FN:Bob\nTEL:+86 138 0000 1111", "TEL:13900001111", "FN:Dan", "FN:曾小明\nTEL:12\nEMAIL:zeng@x.net"})
      cards += QByteArray("BEGIN:VCARD\n") + card + "\nEND:VCARD\n";
    kit::writeFile(folder.filePath("all.vcf"), cards);
    for (const char* key : {"AddNewss", "uploadContact"}) preferences().removeStringWithKey(key);
    lists::setLinked("kaixin2", false);
  }

  /// What the client sent with each command, as one text for each.
  QStringList sent(const QString& command, const QStringList& keys) {
    QStringList all;
    for (const QJsonObject& asked : server.received(command)) {
      QStringList values;
      for (const QString& key : keys) values << reply::text(asked["data"], key);
      all << values.join(' ');
    }
    return all;
  }
  void scrollUntil(const std::function<bool()>& done) {
    EXPECT_TRUE(walk->until([&] {
      if (!done()) walk->wheel({160, 400}, -10);
      return done();
    }));
  }
};

}  // namespace

TEST_F(Inviting, FindsPeopleWhoLikeTheSame) {
  open(invite::openAddFriends);
  const int refusal = server.fault({{"command", "people_addfollow"}, {"do", "refuse"}, {"msg", "Not now"}});
  walk->tap("Follow");
  walk->sees("Not now");
  server.mend(refusal);
  const QString name = "CarrotHu";
  EXPECT_TRUE(walk->shows(name));
  EXPECT_TRUE(people::findFriends(name).isEmpty());
  walk->tap("Follow");
  EXPECT_TRUE(walk->until([&] { return !people::findFriends(name).isEmpty(); }));

  server.fault({{"command", "v2_user_comminterest"}, {"do", "refuse"}, {"msg", "Closed"}});
  walk->drag({160, 330}, {160, 540});
  walk->sees("Closed");
  EXPECT_TRUE(walk->shows(name));

  walk->pass(1);  // the list closes up
  walk->type("Search people by name", "emma");
  walk->press(Qt::Key_Return);
  walk->reaches("ZRSearchResultController");
  walk->sees("Emma_Wells");
}

TEST_F(Inviting, PagesThroughPeopleNearbyAndPopular) {
  open(invite::openAddFriends);
  walk->tap("People nearby");
  walk->reaches("GNearOrHotPeopleViewController");
  scrollUntil([&] { return server.received("v2_user_nearbyuser").size() > 1; });
  const QStringList near = sent("v2_user_nearbyuser", {"num", "since_id"});
  EXPECT_EQ(near[0], "15 ");
  EXPECT_THAT(near[1].toStdString(), testing::MatchesRegex("10 .+"));
  walk->press(Qt::Key_Escape);
  walk->reaches("GAddFriendsViewController");
  walk->tap("Popular people");
  walk->reaches("GNearOrHotPeopleViewController");
  scrollUntil([&] { return server.received("people_category").size() > 1; });
  EXPECT_THAT(sent("people_category", {"num", "offset", "category"}).mid(0, 2), ElementsAre("50 0 0", "10 50 0"));
  walk->rest();
  walk->tap(QPointF(160, 300));
  walk->reaches("ZRPersonalHomePageController");
}

TEST_F(Inviting, SendsTheAddressBookOnceThatIsAllowed) {
  open(invite::openAddFriends);
  walk->tap("Friends from elsewhere");
  EXPECT_EQ(preferences().getAddNew(), "new");
  walk->tap("Friends from your contacts");
  walk->tap("Not now");
  walk->tap("Friends from your contacts");
  walk->tap("OK");
  walk->reaches("ZRUploadPhoneViewController");
  walk->type("Phone number", "13512345678");
  EXPECT_TRUE(server.received("relation_loadcontact").isEmpty());

  const QJsonObject no{{"rsp", "1"}, {"msg", "Wrong number"}, {"data", QJsonObject{{"success", "false"}}}};
  server.fault({{"command", "relation_loadcontact"}, {"do", "answer"}, {"answer", no}, {"times", 1}});
  walk->tap("Find friends");
  walk->sees("Wrong number");
  EXPECT_EQ(walk->screen(), "ZRUploadPhoneViewController");
  server.forget();
  server.forget();
  walk->tap("Find friends");
  walk->reaches("GAddThirdFriendViewController");
  const QJsonValue data = server.received("relation_loadcontact").value(0)["data"];
  EXPECT_EQ(reply::text(data, "phone"), "13512345678");
  QStringList records;
  for (const QJsonValue record : reply::list(data, "request"))
    records << QStringList{reply::text(record, "username"), reply::text(record, "phone"),
                           reply::text(record, "email")}
                   .join('|');
  EXPECT_EQ(records.join(' ').toStdString(),
            "|13900001111| Anna|13800138000|anna@x.net Bob|13800001111| 曾小明||zeng@x.net");
  walk->tap("Friends from your contacts");
  walk->reaches("ZRFriendsInVellicViewController");
}

/// With the address book that the demonstration lays out.
TEST_F(Inviting, FindsContactsWhoAreHereAndInvitesTheOthers) {
  kit::setContactsFolder(server.contacts());
  open(invite::openInvitePage);
  walk->tap("Contacts");
  walk->tap("OK");
  walk->reaches("ZRUploadPhoneViewController");
  walk->type("Phone number", "13512345678");
  walk->tap("Find friends");
  walk->reaches("ZRNewInviteViewController");
  walk->tap("Contacts");
  walk->reaches("ZRFriendsInVellicViewController");
  EXPECT_TRUE(walk->sees("Emma Wells"));
  EXPECT_TRUE(walk->until([&] {
    if (!walk->shows("Anna Berg")) walk->drag({160, 450}, {160, 300});
    return walk->shows("Anna Berg");
  }));
}

TEST_F(Inviting, ShowsTheWaysWhateverTheServerDoes) {
  const QJsonObject found{{"new_friends", QJsonObject{{"kaixin2", "14"}}},
                          {"recommend_user", QJsonObject{{"havenextpage", "false"}}}};
  server.fault({{"command", "relation_follownewfriend"}, {"do", "refuse"}, {"msg", "Closed"}, {"times", 1}});
  server.fault({{"command", "relation_follownewfriend"},
                {"do", "answer"},
                {"answer", QJsonObject{{"rsp", "1"}, {"data", found}}},
                {"times", 1}});
  open(invite::openInvitePage);
  walk->sees("Closed");
  walk->pass(3);
  server.forget();
  walk->drag({160, 150}, {160, 400});
  EXPECT_TRUE(walk->until([&] { return server.received("relation_follownewfriend").size() == 1; }));
  walk->rest();
  EXPECT_FALSE(walk->shows("14"));  // not linked
  walk->tap("Kaixin");
  walk->fillPage({"linkaixin", "quarvo1"});
  walk->reaches("ZRNewInviteViewController");
  walk->sees("14");
  walk->tap("Kaixin");
  walk->reaches("ZRFriendsInVellicViewController");
}

TEST_F(Inviting, LeadsToTheFolderWhereContactsAreLookedFor) {
  QUrl opened;
  kit::outside::setOpener([&](const QUrl& url) { return opened = url, true; });
  kit::setContactsFolder(folder.filePath("none yet"));
  for (const auto page : {people::openContacts, +[] { invite::openContactPicker(true); }}) {
    open(page);
    walk->sees("none yet");
    walk->tap("Open that folder");
    EXPECT_EQ(std::exchange(opened, {}), QUrl::fromLocalFile(folder.filePath("none yet")));
  }
  EXPECT_TRUE(QDir(folder.filePath("none yet")).exists());
  kit::outside::setOpener({});
}

TEST_F(Inviting, CopiesTheInvitationWhereThereIsNoMessenger) {
  open(invite::openInvitePage);
  walk->tap("WeChat");
  walk->sees("WeChat isn't on this device");
  EXPECT_THAT(kit::outside::clipboard().toStdString(), testing::MatchesRegex(".+ on Quarvo https://.+"));
}

TEST_F(Inviting, PagesThroughProposedPeople) {
  open(invite::openAddFriends);
  walk->tap("Invite");
  walk->reaches("ZRNewInviteViewController");
  scrollUntil([&] { return server.received("relation_follownewfriend").size() > 1; });
  EXPECT_THAT(sent("relation_follownewfriend", {"num", "offset"}).mid(0, 2), ElementsAre("10 0", "10 10"));
}

TEST_F(Inviting, InvitesOneContact) {
  QUrl opened;
  kit::outside::setOpener([&](const QUrl& url) { return opened = url, true; });
  kit::outside::setCanSendText(true);
  int invited = 0;
  open([&] {
    invite::openContact({{"username", "Anna"}, {"phone", "13800138000"}, {"email", "anna@x.net"}},
                        [&] { ++invited; });
  });
  walk->tap("Invite by text message");
  EXPECT_TRUE(walk->until([&] { return invited == 1; }));
  EXPECT_TRUE(opened.toString().contains("13800138000"));
  EXPECT_TRUE(QUrlQuery(opened).queryItemValue("body", QUrl::FullyDecoded).contains(session().userName()));

  server.fault({{"command", "invite_emailinvite"}, {"do", "refuse"}, {"msg", "Too many"}, {"times", 1}});
  walk->tap("Invite by e-mail");
  walk->sees("Too many");
  EXPECT_EQ(invited, 1);
  walk->tap("Invite by e-mail");
  walk->sees("Invitation sent");
  EXPECT_EQ(invited, 2);
  kit::outside::setOpener({});
}

TEST_F(Inviting, PicksSeveralContacts) {
  open([] { invite::openContactPicker(false); });
  walk->tap("OK");
  walk->sees("Choose whom to invite first");
  walk->pass(3);
  for (const char* name : {"Bob", "曾小明", "Anna", "Bob", "Bob"}) walk->tap(name);  // the second has no number
  walk->tap("OK");
  walk->sees("Invitation sent");
  const QJsonValue data = server.received("invite_smsinvite").value(0)["data"];
  EXPECT_EQ(reply::list(data, "phone_no"), (QJsonArray{"13800138000", "13800001111"}));

  kit::setContactsFolder(server.contacts());
  open(people::openContacts);
  walk->tap("Several");
  walk->tap("Invite by e-mail");
  walk->reaches("ABController");
  for (const char* name : {"Anna Berg", "Dr. Lewis", "Zoe Martin"}) walk->tap(name);
  walk->tap("OK");
  walk->reaches("PictureCodePage");  // so many at once
  walk->type("Code", "123456");
  walk->tap("Send");
  walk->reaches("ABController");
  EXPECT_TRUE(walk->sees("Invitation sent"));
  EXPECT_EQ(asked("invite_emailinvite").size(), 2);
  kit::setContactsFolder(folder.path());

  QStringList numbers;
  open([&] {
    screens::push(std::make_shared<ABController>(ABController::Phone, [&](const QList<ABController::Item>& items) {
      for (const auto& item : items) numbers << item.number;
    }));
  });
  walk->tap("Anna");
  walk->type("Other numbers, with commas between", ",13900000000,12345,13900000001");
  walk->tap("OK");
  EXPECT_TRUE(walk->until([&] { return numbers.size() == 3; }));
  EXPECT_THAT(numbers, ElementsAre("13800138000", "13900000000", "13900000001"));
}

TEST(Names, AreFiledUnderTheirPinyin) {
  for (const auto& [name, letter] : std::initializer_list<std::pair<QString, char>>{{"曾小明", 'Z'},
                                                                                    {"张三", 'Z'},
                                                                                    {"单田芳", 'S'},
                                                                                    {"Anna", 'A'},
                                                                                    {"bob", 'B'},
                                                                                    {"8jack", '#'},
                                                                                    {"Émile", '#'},
                                                                                    {"", '#'}})
    EXPECT_EQ(sectionLetter(name), QChar(letter)) << qPrintable(name);
  QString letters;
  for (const QChar c :
       QString("一丁七万三上下不中") + QChar(0x9FA0) + QChar(0x9FA5) + QChar(0x4DFF) + QChar(0x9FA6))
    letters += pinyinFirstLetter(c);
  EXPECT_EQ(letters, "ydqwssxbzyy##");
}
