#include "shell/daily_refresh.h"

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/tasks.h"
#include "login/sign_in.h"
#include "protocol/square.h"
#include "shell/cached_lists.h"

namespace shell {
namespace {

constexpr double startsInPeace = 35;  // seconds

void keepQuickTexts(const Reply& reply) {
  const QJsonObject texts = reply::object(reply.data(), "data");
  if (reply.ok() && !texts.isEmpty()) lists::write(lists::quickInput, texts);
}

/// The server may have begun a new session with it, and end the old one some day.
void keepSession(const login::Credentials& with, const Reply& reply) {
  const QString user = reply::text(reply.data(), "USER_ID"), id = reply::text(reply.data(), "sid");
  if (login::outcomeOf(with, reply) != login::Outcome::SignedIn || user != session().userID()) return;
  session().sessionID = id;
  preferences().setSessionId(id);
}

}  // namespace

void getQuick() {
  kit::after(startsInPeace, [since = account::generation()] {
    if (!account::isCurrent(since) || !preferences().getAutoLogin()) return;
    account::work(ZRJsonCenter::vl_peopleAllQuickWrite, keepQuickTexts);
    const auto logIn = [] {
      const auto with = login::Credentials::stored();
      return std::pair(with, login::send(with));
    };
    account::work(logIn, [](const std::pair<login::Credentials, Reply>& answer) {
      keepSession(answer.first, answer.second);
    });
  });
}

}  // namespace shell
