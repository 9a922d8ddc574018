#pragma once

#include <QThread>

#include "resources/resources.h"
#include "screens/page_cache.h"
#include "tests/kit/phone.h"
#include "tests/protocol/client.h"

/// A phone on which "lin" is signed in to a server of its own.
class SignedIn : public Phone {
 protected:
  SignedIn() {
    resources::install();
    page_cache::removeAll();
    const QJsonValue login = client.server.ask("security_login", {{"username", "lin"}, {"password", "quarvo1"}});
    session().sessionID = login["data"]["sid"].toString();
    session().userID = login["data"]["USER_ID"].toString();
    preferences().setSessionId(session().sessionID());
    client.server.forget();
  }

  /// Time goes on while workers and the server do what they have to, however long that takes.
  void until(const std::function<bool()>& done) {
    for (int i = 0; i < 20000 && !done(); ++i) {
      pass(1.0 / 60);
      QThread::msleep(1);
    }
    ASSERT_TRUE(done());
  }

  template <class Screen>
  std::shared_ptr<Screen> open() {
    auto screen = std::make_shared<Screen>();
    window->setRoot(screen);
    return screen;
  }

  Client client;
};
