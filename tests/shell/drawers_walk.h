#pragma once

#include <gmock/gmock.h>

#include "core/account.h"
#include "core/app_state.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "screens/open.h"
#include "shell/struct_view_controller.h"
#include "tests/support/standin.h"
#include "tests/support/walk.h"

/// "lin" is signed in, and the main screens are open.
struct DrawersWalk : testing::Test {
  support::Standin server;
  std::unique_ptr<support::Walk> walk;

  static constexpr QPointF leftButton{27, 541}, rightButton{293, 541};

  DrawersWalk() {
    preferences().setJsonServer(server.url());
    signIn("lin");
    open();
  }
  ~DrawersWalk() override { account::changeAccount(); }

  QString signIn(const QString& who) {
    const QJsonValue login = server.ask("security_login", {{"username", who}, {"password", "quarvo1"}})["data"];
    account::changeAccount([&] {
      session().userID = reply::text(login, "USER_ID");
      session().sessionID = reply::text(login, "sid");
      preferences().setUserId(session().userID());
      preferences().setSessionId(session().sessionID());
      preferences().setAutoLogin(true);
    });
    return session().userID();
  }

  void open(const char* language = "en") {
    walk.reset();
    walk = std::make_unique<support::Walk>(std::make_shared<kit::Screen>(), language);
    screens::push(std::make_shared<StructViewController>(), false);
    walk->pass(0.1);
  }

  std::shared_ptr<StructViewController> shell() { return shell::structViewController(); }
  QRect centre() { return shell()->navController->view()->frame().toRect(); }
};
