#include "tests/support/signed_in_walk.h"

#include "core/account.h"
#include "core/preference_manager.h"
#include "screens/page_cache.h"

namespace support {

QString signIn(Standin& server, const QString& who) {
  preferences().setJsonServer(server.url());
  const QJsonValue login = server.ask("security_login", {{"username", who}, {"password", "quarvo1"}})["data"];
  account::changeAccount([&] {
    session().userID = reply::text(login, "USER_ID");
    session().sessionID = reply::text(login, "sid");
    preferences().setUserId(session().userID());
    preferences().setSessionId(session().sessionID());
    preferences().setAutoLogin(true);
    preferences().setNoFirstRunInVersion7(true);
  });
  return session().userID();
}

SignedInWalk::SignedInWalk(const QString& who) {
  signIn(who);
  session().viewmode = 1;
  page_cache::removeAll();
}

SignedInWalk::~SignedInWalk() { account::changeAccount(); }

QList<QJsonObject> SignedInWalk::asked(const QString& command) {
  QList<QJsonObject> data;
  for (const QJsonObject& each : server.received(command)) data << each["data"].toObject();
  return data;
}

void SignedInWalk::open(std::shared_ptr<kit::Screen> root, const QString& language) {
  walk.reset();
  walk = std::make_unique<Walk>(std::move(root), language);
}

void SignedInWalk::open(const std::function<void()>& go, const QString& language) {
  open(std::make_shared<kit::Screen>(), language);
  go();
  walk->pass(0.5);
}

}  // namespace support
