#include <sqlite3.h>

#include <QElapsedTimer>

#include "core/cached_lists.h"
#include "core/strings.h"
#include "core/utilities.h"
#include "kit/files.h"
#include "kit/text_input.h"
#include "login/login_walk.h"
#include "login/open.h"
#include "login/stored_logins.h"
#include "shell/open.h"
#include "signup/open.h"

TEST_F(LoginWalk, GetsInWithTheOwnAccountAndStaysIn) {
  walk->tap("Log in");
  walk->sees("Please enter your account");
  walk->type("E-mail, phone or name", "lin");
  walk->press(Qt::Key_Return);  // to the password
  walk->press(Qt::Key_Return);
  walk->sees("Please enter your password");
  logIn("lin", "wrong");
  walk->sees("Wrong account or password.");
  EXPECT_EQ(session().userID(), QString());
  EXPECT_FALSE(preferences().getAutoLogin());

  walk->type("Password", "quarvo1");
  walk->tap("Log in");
  walk->reaches(mainScreens);
  const QString lin = idOf("lin"), first = session().sessionID();
  expectUser(lin);

  screens::showShareQuestion("Connect it?", false, {});
  shell::logout();  // the server may have ended the session meanwhile
  walk->reaches(launchScreen);
  walk->tap("Log in");
  walk->sees("Please enter your password");
  walk->type("Password", "quarvo1");
  walk->press(Qt::Key_Return);
  walk->reaches(mainScreens);
  const QString second = session().sessionID();
  EXPECT_NE(second, first);

  server.forget();
  start();
  EXPECT_EQ(walk->screen(), mainScreens);
  EXPECT_EQ(session().userID(), lin);
  EXPECT_TRUE(walk->until([&] { return session().sessionID() != second; }));
  expectUser(lin);
  EXPECT_EQ(server.received("security_login").size(), 1);

  const QString secrets[] = {first, second, session().sessionID(), preferences().getPassword()};
  const auto isOnDisk = [](const QString& secret) {
    for (const char* ending : {"", "-wal"})
      if (kit::readFile(kit::documentsFolder() + "/settings.sqlite" + ending).contains(secret.toUtf8()))
        return true;
    return false;
  };
  EXPECT_TRUE(std::ranges::any_of(secrets, isOnDisk));
  shell::logout();
  EXPECT_TRUE(walk->until([&] { return std::ranges::none_of(secrets, isOnDisk); }));
  start();
  EXPECT_EQ(walk->screen(), launchScreen);
}

// Whatever the server does, the form says so or keeps still, stores nothing, and can be used again.
TEST_F(LoginWalk, SurvivesEveryAnswerToTheForm) {
  const QJsonObject good{{"sid", "s"}, {"USER_ID", "7"}, {"is_update_info", true}, {"hasinterests", true}};
  const auto without = [&](const char* key) {
    QJsonObject data = good;
    data.remove(key);
    return QJsonObject{{"do", "answer"}, {"answer", QJsonObject{{"rsp", "1"}, {"data", data}}}};
  };
  const QString failed = "Something went wrong. Please try again.";
  const std::pair<QJsonObject, QString> answers[] = {
      {{{"do", "refuse"}, {"msg", "Closed today"}}, "Closed today"},
      {{{"do", "refuse"}, {"msg", "Please update"}, {"url", "http://127.0.0.1/new"}}, "Please update"},
      {{{"do", "answer"}, {"answer", QJsonObject{{"rsp", "1"}, {"data", "signed in"}}}}, failed},
      {without("sid"), failed},
      {without("USER_ID"), failed},
      {{{"do", "nonsense"}}, ""},
      {{{"do", "text"}}, ""},
      {{{"do", "drop"}}, ""},
  };
  walk->type("E-mail, phone or name", "lin");
  walk->type("Password", "quarvo1");
  for (const auto& [answer, text] : answers) {
    QJsonObject fault = answer;
    fault["command"] = "security_login";
    const int id = server.fault(fault);
    server.forget();
    walk->tap("Log in");
    EXPECT_TRUE(walk->until([&] { return !server.received("security_login").isEmpty(); }));
    if (!text.isEmpty()) walk->sees(text);
    if (walk->shows("Later")) walk->tap("Later");
    EXPECT_TRUE(walk->until([&] { return !walk->shows("One moment..."); }));
    EXPECT_EQ(walk->screen(), launchScreen);
    EXPECT_FALSE(preferences().getAutoLogin());
    EXPECT_EQ(session().userID(), QString());
    server.mend(id);
    walk->pass(3);
  }
  walk->tap("Log in");
  walk->reaches(mainScreens);
}

TEST_F(LoginWalk, WaitsForASlowServerUnderTheOverlay) {
  server.fault({{"command", "security_login"}, {"do", "delay"}, {"seconds", 1}});
  logIn("lin");
  walk->sees("One moment...");
  walk->tap(QPointF(160, 260));  // the button again
  walk->reaches(mainScreens);
  EXPECT_EQ(server.received("security_login").size(), 1);
}

TEST_F(LoginWalk, DropsALateReloginOnceSomebodyElseIsIn) {
  logIn("lin");
  walk->reaches(mainScreens);
  server.fault({{"command", "security_login"}, {"do", "delay"}, {"seconds", 2}, {"times", 1}});
  server.forget();
  start();
  walk->until([&] { return !server.received("security_login").isEmpty(); });
  shell::logout();
  walk->reaches(launchScreen);
  logIn("mei");
  walk->reaches(mainScreens);
  const QString mei = idOf("mei");
  QElapsedTimer late;
  late.start();
  walk->until([&] { return late.elapsed() > 2500; });
  expectUser(mei);
}

TEST_F(LoginWalk, EndsALoginThatNoLongerHolds) {
  logIn("lin");
  walk->reaches(mainScreens);
  const int id = server.fault({{"command", "security_login"}, {"do", "refuse"}, {"msg", "Back at nine"}});
  start();
  walk->sees("Back at nine");
  EXPECT_EQ(walk->screen(), mainScreens);
  server.mend(id);

  preferences().setPassword("changed elsewhere");
  start();
  walk->sees("Wrong account or password.");
  walk->reaches(launchScreen);
  EXPECT_FALSE(preferences().getAutoLogin());
}

TEST_F(LoginWalk, KeepsTheSessionWhenTheServerGivesNone) {
  logIn("lin");
  walk->reaches(mainScreens);
  const QString lin = session().userID(), sid = session().sessionID();
  const QJsonObject data{{"USER_ID", lin}, {"is_update_info", true}, {"hasinterests", true}};
  server.fault(
      {{"command", "security_login"}, {"do", "answer"}, {"answer", QJsonObject{{"rsp", "1"}, {"data", data}}}});
  server.forget();
  start();
  walk->until([&] { return !server.received("security_login").isEmpty(); });
  walk->pass(5);
  expectUser(lin);
  EXPECT_EQ(session().sessionID(), sid);
}

TEST_F(LoginWalk, GoesOnOnceTheProfileIsComplete) {
  logIn("half");
  EXPECT_TRUE(walk->until([&] { return !session().sessionID().isNull(); }));
  EXPECT_FALSE(preferences().getAutoLogin());
  signup::UnfinishedLogin login{
      .type = "quarvo", .account = "half", .password = *core::encipherPassword("quarvo1")};
  login::finishLogin(login);
  walk->sees("Something went wrong. Please try again.");
  EXPECT_FALSE(preferences().getAutoLogin());

  login.loginData = server.ask("security_login", {{"username", "half"}, {"password", "quarvo1"}}).toObject();
  login::finishLogin(login);
  EXPECT_TRUE(walk->until([&] { return walk->screen() != launchScreen; }));
  const QString half = login.loginData["data"].toObject()["USER_ID"].toString(), first = session().sessionID();
  expectUser(half);
  start();
  walk->reaches(mainScreens);
  EXPECT_TRUE(walk->until([&] { return session().sessionID() != first; }));
  expectUser(half);
}

TEST_F(LoginWalk, GoesFromOneStoredAccountToAnother) {
  logIn("mei");
  walk->reaches(mainScreens);
  const QVariantMap mei = session().accountArray().last().toMap();
  shell::logout();
  logIn("lin");
  walk->reaches(mainScreens);
  const QString lin = session().userID();
  std::optional<bool> isIn;
  const auto change = [&](const QVariantMap& account) {
    isIn.reset();
    login::logInWith(account, [&](bool in) { isIn = in; });
    EXPECT_TRUE(walk->until([&] { return isIn.has_value(); }));
    return isIn.value_or(false);
  };
  QVariantMap wrong = mei;
  wrong["password"] = "changed elsewhere";
  EXPECT_FALSE(change(wrong));
  walk->sees("Wrong account or password.");
  expectUser(lin);
  EXPECT_TRUE(change(mei));
  expectUser(mei["userID"].toString());
  const QVariantMap entry = session().accountArray().last().toMap();
  EXPECT_EQ(entry["sessionID"], session().sessionID());
  EXPECT_NE(entry["sessionID"], mei["sessionID"]);
}

TEST_F(LoginWalk, TakesOverWhatOlderClientsStored) {
  lists::write(lists::accounts, QVariantList{QVariantMap{{"userID", "3"}, {"password", "secret"}}});
  preferences().setAutoLogin(true);
  preferences().setUserId(idOf("lin"));
  preferences().setAccountType("quarvo");
  preferences().setUserName("lin");
  preferences().setPassword("quarvo1");
  for (int i = 0; i < 2; ++i) {
    start();
    walk->reaches(mainScreens);
    walk->until([&] { return !session().userName().isNull(); });
    expectUser(idOf("lin"));
    EXPECT_EQ(preferences().getPassword(), core::encipherPassword("quarvo1"));
    const QVariantMap account = lists::read(lists::accounts).toList().value(0).toMap();
    EXPECT_EQ(account["password"].toString(), core::encipherPassword("secret"));
  }
}

TEST_F(LoginWalk, EnciphersStoredPasswordsOnceHoweverOftenItIsCutOff) {
  lists::write(lists::accounts, QVariantList{QVariantMap{{"userID", "3"}, {"password", "secret"}}});
  preferences().setPassword("quarvo1");
  sqlite3* settings = nullptr;
  ASSERT_EQ(sqlite3_open(qPrintable(kit::documentsFolder() + "/settings.sqlite"), &settings), SQLITE_OK);
  const auto run = [&](const char* sql) {
    EXPECT_EQ(sqlite3_exec(settings, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(settings);
  };
  for (const char* lost : {"'Password', 'EncryptFlag'", "'EncryptFlag'", "''"}) {
    run(qPrintable(QString("create trigger cut before insert on settings when new.key in (%1) "
                           "begin select raise(abort, 'cut off'); end")
                       .arg(lost)));
    login::mendStoredLogins();
    run("drop trigger cut");
  }
  sqlite3_close(settings);
  EXPECT_FALSE(preferences().getEncryptFlag().isNull());
  EXPECT_EQ(preferences().getPassword(), core::encipherPassword("quarvo1"));
  const QVariantMap account = lists::read(lists::accounts).toList().value(0).toMap();
  EXPECT_EQ(account["password"].toString(), core::encipherPassword("secret"));
}

TEST_F(LoginWalk, ShowsTheFormWhenTheStoredLoginCannotBeUsed) {
  for (const char* user : {"", "5"}) {
    preferences().setAutoLogin(true);
    preferences().setUserId(user);
    preferences().setAccountType("renren");
    server.forget();
    start();
    walk->pass(2);
    EXPECT_TRUE(walk->shows("Log in"));
    EXPECT_FALSE(preferences().getAutoLogin());
    EXPECT_EQ(server.received("").size(), 0);
  }
}
