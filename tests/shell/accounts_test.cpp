#include <QDirIterator>

#include "kit/push.h"
#include "login/zr_login_controller.h"
#include "shell/routes.h"
#include "tests/shell/shell_walk.h"

namespace {

/// As the page of stored accounts does it.
struct AccountPage : ZRRepeatAddAccountDelegate {
  void repeatAddAccount(const QVariantMap& account) override { heard << "again " + account["account"].toString(); }
  void addAccountSuccess(const QVariantMap& account) override { heard << "new " + account["account"].toString(); }
  QStringList heard;
};

/// Everything that lies in files a reader of this program would look into.
QByteArray everythingOnDisk() {
  QByteArray all;
  for (const QString& folder : {kit::cachesFolder(), kit::documentsFolder()}) {
    QDirIterator files(folder, {"*.plist", "*.txt"}, QDir::Files, QDirIterator::Subdirectories);
    while (files.hasNext()) all += kit::readFile(files.next());
  }
  QStringList settings{"SessionId", "UserId", "Password", "SinaAccess_token", "SinaUserId", "iconUrl", "meHeadBG"};
  for (const QString& key : settings) all += preferences().getStringWithKey(key).toUtf8();
  return all;
}

QByteArray logged;

}  // namespace

TEST_F(ShellWalk, AddsEachAccountOnce) {
  const auto page = std::make_shared<AccountPage>();
  const auto add = [&](const QString& who) {
    shell::addAccount(page);
    screens::push(std::make_shared<ZRLoginController>());
    walk->reaches("ZRLoginController");
    walk->tap("Quarvo account");
    walk->type("Account", who);
    walk->type("Password", "quarvo1");
    const auto before = page->heard.size();
    walk->tap("Log in");
    walk->until([&] { return page->heard.size() > before; });
    screens::navController()->popTo(shell::structViewController().get(), false);
  };
  EXPECT_EQ(storedAccounts(), QStringList{"lin"});
  add("mei");
  EXPECT_EQ(session().userID(), idOf("mei"));
  add("lin");
  EXPECT_EQ(page->heard, (QStringList{"new mei", "again lin"}));
  EXPECT_EQ(storedAccounts(), (QStringList{"mei", "lin"}));

  // Whoever went back instead logs in as usual the next time.
  shell::addAccount(page);
  shell::logout();
  walk->reaches(launchScreen);
  EXPECT_EQ(storedAccounts(), QStringList());
  logIn("mei");
  walk->reaches(mainScreens);
  EXPECT_EQ(page->heard.size(), 2);
  EXPECT_EQ(storedAccounts(), QStringList{"mei"});
}

TEST_F(ShellWalk, LeavesNothingBehindAfterLogout) {
  const QString sid = session().sessionID(), user = session().userID(), password = session().password();
  kit::push::setBadge(5);
  appState().at7Num = "3";
  appState().bolInCamera = true;
  shell::thirdAppLanch("quarvovellic://place/detail/12");
  appState().bolInCamera = false;
  session().setPushInfo({{"place_id", "12"}});
  ASSERT_THAT(everythingOnDisk().toStdString(), testing::HasSubstr(sid.toStdString()));

  server.forget();
  shell::logout();
  walk->reaches(launchScreen);
  for (const QString& secret : {sid, password, QString("quarvo1")})
    EXPECT_FALSE(everythingOnDisk().contains(secret.toUtf8())) << qPrintable(secret);
  EXPECT_EQ(session().userID(), QString());
  EXPECT_EQ(session().sessionID(), QString());
  EXPECT_EQ(session().pushID(), QString());
  EXPECT_EQ(appState().at7Num, QString());
  EXPECT_EQ(kit::push::badge(), 0);

  // The server forgets the device in the old session's name; nobody asks for anything after that.
  EXPECT_TRUE(walk->until([&] { return !server.received("people_deleteiphonetoken").isEmpty(); }));
  server.forget();
  walk->pass(120);
  for (const QJsonObject& command : server.received())
    EXPECT_FALSE(command["cmd"].toString().startsWith("message") ||
                 command["cmd"] == "v2_message_newconversation");
  start();
  EXPECT_EQ(walk->screen(), launchScreen);
}

TEST_F(ShellWalk, WritesNoSecretIntoTheLog) {
  logged.clear();
  const auto before = qInstallMessageHandler(
      [](QtMsgType, const QMessageLogContext&, const QString& line) { logged += line.toUtf8() + '\n'; });
  shell::logout();
  walk->reaches(launchScreen);
  logIn("lin");
  walk->reaches(mainScreens);
  shell::openURL("quarvovellic://user/detail/7");
  walk->pass(60);
  qInstallMessageHandler(before);
  EXPECT_TRUE(logged.contains("security_login"));
  for (const QString& secret : {session().sessionID(), session().password(), QString("quarvo1")})
    EXPECT_FALSE(logged.contains(secret.toUtf8())) << qPrintable(secret);
}
