#pragma once

#include <gmock/gmock.h>

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "login/zr_first_shown_controller.h"
#include "screens/open.h"
#include "tests/support/standin.h"
#include "tests/support/walk.h"

inline const char* const mainScreens = "StructViewController";
inline const char* const launchScreen = "ZRFirstShownController";

/// A fresh install that talks to a server of its own.
struct LoginWalk : testing::Test {
  support::Standin server;
  std::unique_ptr<support::Walk> walk;

  LoginWalk() {
    for (const char* key :
         {"AutoLogin", "UserId", "SessionId", "UserName", "Password", "AccountType", "K_AUTO_LOG", "EncryptFlag",
          "SinaUserId", "SinaAccess_token", "CurrentJsonServer", "BegunSignUps"})
      preferences().removeStringWithKey(key);
    preferences().setJsonServer(server.url());
    followAccount();
    start();
  }

  /// The question that greets everybody in their first feed would be in the way of each walk.
  static void followAccount() {
    const auto greeted = [] { preferences().setNoFirstRunInVersion7(true); };
    [[maybe_unused]] static const bool once = (account::onChange([=] { kit::onMain(greeted); }), true);
  }

  /// As after the program has ended: nothing is left but what was stored.
  void start(const char* language = "en") {
    walk.reset();
    account::changeAccount();
    walk = std::make_unique<support::Walk>(std::make_shared<ZRFirstShownController>(), language);
  }

  void logIn(const QString& account, const QString& password = "quarvo1") {
    walk->type("E-mail, phone or name", account);
    walk->type("Password", password);
    walk->tap("Log in");
  }

  QString idOf(const QString& account) {
    return server.ask("security_login", {{"username", account}, {"password", "quarvo1"}})["data"]["USER_ID"]
        .toString();
  }

  /// Signed in on both sides, and so that the next start finds it.
  void expectUser(const QString& id) {
    EXPECT_EQ(session().userID(), id);
    EXPECT_EQ(preferences().getUserId(), id);
    EXPECT_EQ(preferences().getSessionId(), session().sessionID());
    EXPECT_EQ(server.ask("v2_user_getuser", {{"user_id", id}}, session().sessionID())["rsp"].toString(), "1");
  }
};
