#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "profile/details_form.h"
#include "tests/profile/profile_walk.h"

namespace {

constexpr auto avatar = "security_uploadimage", background = "security_uploadbackgroundimage";
constexpr QPointF ownAvatar{160, 80}, ownBackground{40, 60};

}  // namespace

TEST_F(ProfileWalk, NewAvatarGoesThroughTheCropToTheServer) {
  openOwn();
  walk->sees("followers");
  press(ownAvatar);
  pickAndCrop();
  server.fault({{"command", avatar}, {"do", "refuse"}, {"times", 1}});
  ImageFileManager::sharedImageFileManager().saveImageToUploadCache(QImage(9, 9, QImage::Format_RGB32));  // a post
  walk->tap("Send");
  EXPECT_TRUE(walk->sees("The server says no."));
  EXPECT_EQ(walk->screen(), "ZRAvatarPreviewController");

  const QString before = session().thumbnailUrl();
  walk->tap("Send");
  EXPECT_TRUE(walk->reaches("ZRPersonalHomePageController"));
  EXPECT_TRUE(walk->sees("Your new photo is set"));
  EXPECT_EQ(server.received(avatar).value(1)["files"], QJsonValue(QJsonArray{"image/jpeg"}));
  EXPECT_TRUE(walk->until([&] { return session().thumbnailUrl() != before; }));
  EXPECT_EQ(preferences().getIconUrl(), session().thumbnailUrl());
}

TEST_F(ProfileWalk, BackgroundThatIsRefusedIsTakenBack) {
  openOwn();
  walk->sees("followers");
  press(ownBackground);
  pickAndCrop();
  server.fault({{"command", background}, {"do", "refuse"}});
  walk->tap("Send");
  EXPECT_TRUE(walk->reaches("ZRPersonalHomePageController"));
  EXPECT_TRUE(walk->sees("The server says no."));
  EXPECT_EQ(session().upBGstatus(), 0);
  EXPECT_FALSE(ImageFileManager::sharedImageFileManager().isFileExist("bgmeImage.jpg"));
}

TEST_F(ProfileWalk, OnlyAGoodProfileIsSaved) {
  open([] { profile::openEditor(); });
  walk->type("Letters, digits, _ and -", "Xiao Man");
  walk->tap("Done");
  EXPECT_TRUE(walk->sees("No spaces, please"));
  walk->type("Letters, digits, _ and -", " Xiaoman ");
  walk->type("Say something about yourself", QString(121, 'a'));
  walk->tap("Done");
  EXPECT_TRUE(walk->sees("a little shorter"));
  EXPECT_TRUE(server.received("security_setting").isEmpty());

  walk->type("Say something about yourself", "Walks.");
  walk->tap("1994-10-12");
  walk->tap("OK");
  walk->tap("OK");  // it can be done only once
  walk->tap("Choose");
  walk->tap("Single");
  walk->tap("China Zhejiang Hangzhou");
  walk->reaches("ZRUserLocationController");
  walk->tap("Zhejiang");
  walk->tap("OK");  // as it is
  walk->pass(1);
  EXPECT_TRUE(walk->shows("Hangzhou"));
  walk->tap("Zhejiang");
  walk->sees("Cancel");
  walk->pass(1);
  walk->tap("Hubei");
  walk->pass(1);
  walk->tap("OK");
  walk->pass(1);
  walk->tap(QPointF(283, 42));
  walk->reaches("ZRUserProfileViewController");
  walk->tap("Done");
  EXPECT_TRUE(walk->sees("Your profile is saved"));
  EXPECT_EQ(asked("security_setting"), QJsonObject({{"displayname", "Xiaoman"},
                                                    {"about_me", "Walks."},
                                                    {"birthday", "1994-10-12"},
                                                    {"gender", "FEMALE"},
                                                    {"relationship", "SINGLE"},
                                                    {"country", "China"},
                                                    {"province", "Hubei"},
                                                    {"city", ""},
                                                    {"uid", me}}));
  EXPECT_EQ(session().userName(), "Xiaoman");
}

TEST_F(ProfileWalk, ProfileThatIsNotKnownCannotBeSaved) {
  server.fault({{"command", "security_getsetting"}, {"do", "refuse"}, {"times", 1}});
  open([] { profile::openEditor(); });
  walk->sees("Tap to try again");
  walk->tap("Done");
  walk->pass(1);
  EXPECT_TRUE(server.received("security_setting").isEmpty());
  walk->tap("Tap to try again");
  EXPECT_TRUE(walk->sees("Libra"));
}

TEST(Constellation, BeginsOnItsDay) {
  EXPECT_EQ(constellation("1990-01-20"), constellation("1990-12-22"));
  EXPECT_NE(constellation("1990-01-20"), constellation("1990-01-21"));
  EXPECT_EQ(constellation("1990-08-23"), constellation("1990-07-23"));
  for (const char* none : {"", "1990-13-05", "1990"}) EXPECT_TRUE(constellation(none).isEmpty());
}
