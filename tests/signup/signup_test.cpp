#include <QTemporaryDir>

#include "core/app_state.h"
#include "kit/camera.h"
#include "kit/photo_album.h"
#include "kit/text_input.h"
#include "signup/open.h"
#include "tests/login/login_walk.h"
#include "tests/support/scenes.h"

namespace {

/// A newcomer with a fresh install, before the launch screen.
struct SignUp : LoginWalk {
  void goToCode(const QString& number) {
    walk->tap("Sign up");
    walk->reaches("NumberStep");
    walk->type("Mobile number", number);
    walk->tap("Send me a code");
    walk->tap("OK");
    walk->reaches("CodeStep");
  }

  void choosePassword() {
    walk->type("6 to 16 letters, digits", "secret1");
    walk->type("The same password", "secret1");
  }

  void chooseAvatar() {
    QTemporaryDir album;
    QImage red(400, 300, QImage::Format_RGB32);
    red.fill(Qt::red);
    red.save(album.filePath("red.jpg"));
    kit::album::setFolder(album.path());
    walk->tap(QPointF(160, 118));  // the photograph
    walk->tap("Choose from album");
    walk->pickPhotograph();
    walk->reaches("ZRClipImageController");
    walk->tap("Next");
    walk->reaches("ZRAvatarPreviewController");
    walk->tap("Send");
    walk->reaches("ProfileStep");
  }

  /// The commands of a kind so far are just these.
  void expectSent(const QString& command, int times) { EXPECT_EQ(server.received(command).size(), times); }

  /// The page says why, and goes on holding what was typed.
  void expectRefusal(const QString& button, const QJsonObject& fault, const QString& why) {
    const QString page = walk->screen();
    const int id = fault.isEmpty() ? 0 : server.fault(fault);
    walk->tap(button);
    walk->sees(why);
    EXPECT_EQ(walk->screen(), page);
    if (id) server.mend(id);
    walk->pass(3);  // the toast goes
  }
};

const QString lost = "That didn't work. Please check your connection and try again.";

}  // namespace

TEST_F(SignUp, LeadsFromAPhoneNumberToTheFeed) {
  walk->tap("Sign up");
  for (const char* number : {"", "12000000000", "137000000001"}) {
    walk->type("Mobile number", number);
    walk->tap("Send me a code");
    walk->sees("Only mobile numbers from China work here");
    walk->pass(3);
  }
  walk->type("Mobile number", " 13700000000");
  walk->tap("Send me a code");
  walk->tap("Cancel");
  expectSent("v2_security_getcode", 0);
  walk->tap("Send me a code");
  expectRefusal("OK", {{"command", "v2_security_getcode"}, {"do", "refuse"}, {"msg", "Too many codes"}},
                "Too many codes");
  walk->tap("Send me a code");
  walk->tap("OK");
  walk->reaches("CodeStep");

  walk->tap("Next");
  walk->sees("Please enter the code");
  walk->type("Code", "999999");
  expectRefusal("Next", {}, "That code is wrong.");
  EXPECT_TRUE(walk->shows("999999"));
  const QJsonObject wrongNumber{{"rsp", "1"}, {"data", QJsonObject{{"err", "1"}}}};
  expectRefusal("Next", {{"command", "v2_user_register"}, {"do", "answer"}, {"answer", wrongNumber}},
                "That isn't a mobile number");
  walk->type("Code", "123456");
  expectRefusal("Next", {{"command", "v2_user_register"}, {"do", "drop"}, {"times", 1}}, lost);
  walk->tap("Next");
  walk->reaches("ProfileStep");

  walk->type("How others see you", "...");
  walk->tap("Continue");
  walk->sees("Please choose a name");
  walk->type("How others see you", "Ada");
  choosePassword();
  expectRefusal("Continue", {{"command", "v2_user_setbasicinfo"}, {"do", "refuse"}, {"msg", "Name is taken"}},
                "Name is taken");
  EXPECT_TRUE(walk->shows("Ada"));
  walk->tap("Continue");
  walk->reaches("ZRChooseInterestViewController");
  walk->press(Qt::Key_Escape);
  expectRefusal("Travel", {{"command", "v2_user_setinterest"}, {"do", "drop"}, {"times", 1}},
                "That didn't work. Please tap it again.");
  walk->tap("Travel");
  walk->reaches("ZRFirstInviteViewController");
  walk->tap("Next");
  walk->reaches(mainScreens);
  EXPECT_EQ(session().userName(), "Ada");
  const QString ada = session().userID(), first = session().sessionID();
  expectUser(ada);

  start();
  walk->reaches(mainScreens);
  EXPECT_TRUE(walk->until([&] { return session().sessionID() != first; }));
  expectUser(ada);
}

// All that somebody does who has never been here.
TEST_F(SignUp, ANewcomerFollowsPostsAndIsAnswered) {
  kit::setCamera(kit::makeStillCamera(photograph(scenes[0], 640)));
  goToCode("13700000000");
  walk->sees("Your code is 123456");
  walk->type("Code", "123456");
  walk->tap("Next");
  ASSERT_TRUE(walk->reaches("ProfileStep"));
  walk->type("How others see you", "Ada");
  choosePassword();
  walk->tap("Continue");
  ASSERT_TRUE(walk->reaches("ZRChooseInterestViewController"));
  walk->tap("Travel");
  walk->reaches("ZRFirstInviteViewController");
  walk->tap("Follow");
  walk->sees("Unfollow");
  walk->tap("Next");
  ASSERT_TRUE(walk->reaches(mainScreens));

  walk->tap(QPointF(160, 530));  // the camera
  ASSERT_TRUE(walk->reaches("ZRCaImageProcessController"));
  walk->tap("Morning");
  walk->press(Qt::Key_Space);
  ASSERT_TRUE(walk->reaches("FinishController"));
  walk->tap("Next");
  ASSERT_TRUE(walk->reaches("ZRNewShareUploadViewController"));
  walk->type("Say something about it...", "Here I am");
  walk->tap("Send");
  walk->reaches(mainScreens);
  walk->sees("Here I am");
  EXPECT_TRUE(walk->until([&] { return server.received("v2_place_addphotodetail").size() == 1; }));

  server.act({{"who", session().userID()}, {"do", "live"}});
  walk->tap(QPointF(27, 541));  // the left drawer
  walk->tap("Comments");
  walk->sees("What a first photo! Welcome");
  walk->tap(QPointF(27, 541));
  walk->tap("Messages");
  walk->sees("Welcome! I can't wait for your first photo");
}

TEST_F(SignUp, ByMailRepeatsOnlyWhatIsMissing) {
  walk->tap("Sign up");
  walk->tap("Sign up with e-mail");
  walk->reaches("MailStep");
  walk->type("you@example.com", "ada@example");
  walk->type("6 to 16 letters, digits", "secret1");
  walk->tap("Continue");
  walk->sees("The two passwords differ");
  walk->type("The same password", "secret1");
  walk->tap("Continue");
  walk->sees("That isn't an e-mail address");
  walk->type("you@example.com", "ada@quarvo.com");
  walk->tap("Continue");
  walk->reaches("ProfileStep");
  walk->press(Qt::Key_Escape);  // back, and on with the account that has been made
  walk->reaches("MailStep");
  walk->tap("Continue");
  walk->reaches("ProfileStep");
  expectSent("v2_user_register", 1);
  walk->type("How others see you", "Leo_Park");
  expectRefusal("Continue", {}, "Somebody has this name already.");
  walk->press(Qt::Key_Escape);
  walk->reaches("MailStep");
  walk->tap("Continue");
  walk->reaches("ProfileStep");

  walk->type("How others see you", "Ada");
  expectRefusal("Continue", {{"command", "security_login"}, {"do", "drop"}},
                "Something went wrong. Please try again.");
  server.forget();
  walk->tap("Continue");
  walk->reaches("ZRChooseInterestViewController");
  expectSent("v2_user_setbasicinfo", 0);
  expectSent("security_login", 1);
  EXPECT_EQ(session().userName(), "Ada");
}

// Whoever stops at the profile, for whatever reason, goes on there.
TEST_F(SignUp, GoesOnWhereItWasLeft) {
  const auto isAtProfile = [&](const char* number) {
    walk->tap("Sign up");
    walk->type("Mobile number", number);
    walk->tap("Send me a code");
    walk->reaches("ProfileStep");
  };
  goToCode("13700000000");
  walk->type("Code", "123456");
  walk->tap("Next");
  walk->reaches("ProfileStep");
  start();
  server.forget();
  isAtProfile("13700000000");
  for (const char* page : {"NumberStep", launchScreen}) {
    walk->press(Qt::Key_Escape);
    walk->reaches(page);
  }
  isAtProfile("13700000000");
  expectSent("v2_security_getcode", 0);

  server.reset();  // and nothing is known there any more
  walk->type("How others see you", "Ada");
  choosePassword();
  expectRefusal("Continue", {}, "Please log in first.");
  walk->press(Qt::Key_Escape);
  walk->reaches("NumberStep");
  walk->tap("Send me a code");
  walk->tap("OK");
  walk->reaches("CodeStep");
  walk->type("Code", "123456");
  walk->tap("Next");
  walk->reaches("ProfileStep");

  walk->type("How others see you", "Ada");
  choosePassword();
  walk->tap("Continue");
  walk->reaches("ZRChooseInterestViewController");
  EXPECT_EQ(preferences().getValue("BegunSignUps").toMap(), QVariantMap()) << "the number alone opens it no more";
}

TEST_F(SignUp, ByMailTakesThePasswordTypedLast) {
  walk->tap("Sign up");
  walk->tap("Sign up with e-mail");
  walk->type("you@example.com", "ada@quarvo.com");
  for (const char* password : {"secret1", "secret2"}) {
    walk->reaches("MailStep");
    walk->type("6 to 16 letters, digits", password);
    walk->type("The same password", password);
    walk->tap("Continue");
    walk->reaches("ProfileStep");
    if (password == QString("secret1")) walk->press(Qt::Key_Escape);
  }
  walk->type("How others see you", "Ada");
  walk->tap("Continue");
  walk->reaches("ZRChooseInterestViewController");
  EXPECT_EQ(server.ask("security_login", {{"username", "ada@quarvo.com"}, {"password", "secret2"}})["rsp"], "1");
}

TEST_F(SignUp, CodesCanBeSentAgain) {
  goToCode("13700000000");
  server.forget();
  expectRefusal("Send it again", {{"command", "v2_security_getcode"}, {"do", "refuse"}, {"msg", "Later"}},
                "Later");
  walk->tap("Send it again");
  EXPECT_TRUE(walk->until([&] { return server.received("v2_security_getcode").size() == 2; }));
  walk->pass(5);
  walk->tap("Send it again");  // not yet
  expectSent("v2_security_getcode", 2);
  walk->pass(30);
  walk->tap("Send it again");
  EXPECT_TRUE(walk->until([&] { return server.received("v2_security_getcode").size() == 3; }));
}

TEST_F(SignUp, CompletesTheProfileThatALoginLacks) {
  logIn("half");
  walk->reaches("ProfileStep");
  walk->type("How others see you", "Whole");
  chooseAvatar();
  EXPECT_TRUE(walk->shows("Whole"));
  walk->tap("Continue");
  walk->reaches(mainScreens);
  EXPECT_EQ(session().userName(), "Whole");
  EXPECT_FALSE(session().thumbnailUrl().isEmpty());
  expectUser(session().userID());
}

// An account that is added is not yet the one that is signed in.
TEST_F(SignUp, ChangesNobodyElsesProfile) {
  logIn("lin");
  walk->reaches(mainScreens);
  const QString lin = session().sessionID();
  const QJsonObject half =
      server.ask("security_login", {{"username", "half"}, {"password", "quarvo1"}}).toObject();
  signup::finishProfile({.loginData = half, .type = "quarvo", .account = "half"});
  walk->reaches("ProfileStep");
  walk->type("How others see you", "Whole");
  const QString before = session().thumbnailUrl();
  chooseAvatar();
  const QJsonObject face = server.ask("security_getsetting", {{"uid", session().userID()}}, lin).toObject();
  EXPECT_EQ(face["data"].toObject()["thumbnail_url"].toString(), before);
  walk->tap("Continue");
  EXPECT_TRUE(walk->until([&] { return session().sessionID() != lin; }));
  EXPECT_FALSE(session().thumbnailUrl().isEmpty());
  const QString sent = server.received("v2_user_setbasicinfo")[0]["json"].toString();
  EXPECT_TRUE(sent.contains(half["data"].toObject()["sid"].toString())) << sent.toStdString();
}

TEST_F(SignUp, WithoutInterestsToChooseGoesOn) {
  signup::chooseInterest({{"interest_list", "none"}});
  walk->reaches("ZRFirstInviteViewController");
}

TEST_F(SignUp, TheOlderFormLeadsToTheLogin) {
  signup::openRegister("phone");
  walk->reaches("ZRRegisterController");
  walk->type("Mobile number", "13700000000");
  walk->type("Name", "a.b");
  walk->tap("Submit");
  walk->sees("No spaces, please: 1 to 20 letters, digits, _ or -");
  walk->type("Name", "Ada");
  walk->type("Code", "999999");
  expectRefusal("Submit", {}, "That code is wrong.");
  walk->type("Code", "123456");
  walk->tap("Submit");
  walk->reaches("ZRLoginOtherViewController");
  EXPECT_TRUE(walk->shows("13700000000"));

  signup::openRegister("email");
  walk->reaches("ZRRegisterController");
  walk->type("E-mail address", "ada@quarvo.com");
  walk->type("Name", "Ada");
  walk->type("Password", "secret1");
  walk->type("Repeat password", "secret1");
  expectRefusal("Submit", {{"command", "security_register"}, {"do", "drop"}}, lost);
  walk->tap("Submit");
  walk->reaches("ZRLoginOtherViewController");
  EXPECT_FALSE(walk->shows("Your account is secret1"));
  walk->tap("Log in");
  EXPECT_TRUE(walk->until([&] { return session().userName() == "Ada"; }));
}

TEST_F(SignUp, AForgottenPasswordIsSent) {
  signup::openFetchPassword("email");
  walk->type("Your e-mail address", "nobody@quarvo.com");
  expectRefusal("Send", {}, "Nobody has this address.");
  expectRefusal("Send", {{"command", "email_remind"}, {"do", "drop"}}, "No connection. Please try again.");
  EXPECT_TRUE(walk->shows("nobody@quarvo.com"));
  walk->press(Qt::Key_Escape);
  walk->reaches(launchScreen);

  signup::openFetchPassword("phone");
  walk->type("Mobile number", "13800000001");
  walk->tap("Send");
  walk->sees("Please enter the code");
  walk->type("Code", "1&2");
  expectRefusal("Send", {}, "That code is wrong.");
  EXPECT_EQ(server.received("security_register")[0]["data"].toObject()["authcode"].toString(), "1&2");
  const QJsonObject wrongCode{{"rsp", "1"}, {"data", QJsonObject{{"err", "2"}}}};
  expectRefusal("Send", {{"command", "security_register"}, {"do", "answer"}, {"answer", wrongCode}},
                "That code is wrong");
  walk->type("Code", "123456");
  walk->tap("Send");
  walk->sees("Your new password is quarvo1");
  walk->tap("OK");
  walk->reaches(launchScreen);
}

TEST_F(SignUp, ServersAreChosenByDevelopersAlone) {
  logIn("!!developer!!", "");
  walk->sees("Please enter your password");
  appState().isDeveloper = true;
  walk->tap("Log in");
  walk->reaches("SelectServerController");
  appState().isDeveloper = false;
  walk->tap("xml");
  walk->tap("First");
  walk->tap("Save");
  EXPECT_EQ(preferences().getXmlRpcServer(), "https://rpc.quarvo.example/xmlservice.cgi");
  EXPECT_EQ(preferences().getJsonServer(), server.url());
}
