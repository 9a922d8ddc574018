#include "core/account.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "login/open.h"
#include "login/sign_in.h"

namespace login {

static void keepSession(const Credentials& with, const Reply& reply) {
  const QString user = reply::text(reply.data(), "USER_ID"), id = reply::text(reply.data(), "sid");
  if (outcomeOf(with, reply) != Outcome::SignedIn || user != session().userID()) return;
  session().sessionID = id;
  preferences().setSessionId(id);
}

void renewSession() {
  const auto logIn = [] {
    const auto with = Credentials::stored();
    return std::pair(with, send(with));
  };
  account::work(logIn,
                [](const std::pair<Credentials, Reply>& answer) { keepSession(answer.first, answer.second); });
}

}  // namespace login
