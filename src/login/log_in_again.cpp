#include "login/log_in_again.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/tasks.h"
#include "login/sign_in.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/zr_controller.h"
#include "shell/open.h"
#include "signup/open.h"

namespace login {
namespace {

constexpr double startsInPeace =
    1.5;  // seconds that the first screens have the disk and the network to themselves

struct Answer {
  Credentials with;
  Reply reply;
};

Answer ask() {
  kit::pause(startsInPeace);
  const Credentials with = Credentials::stored();
  return {with, send(with)};
}

void refused(const Reply& reply) {
  if (reply.message().isNull()) return;
  const bool isOver = reply.isLoginOver();
  const QString page = reply::text(reply.json, "url");
  if (isOver) shell::logout();
  if (!isOver || page.isNull()) return screens::tellFailure(reply, "TKN_UNKNOWN_ERROR");
  session().downloadURL = page;
  shell::showUpgradeInfo(reply.message());
}

void take(const Answer& answer, bool isIn) {
  const auto& [with, reply] = answer;
  const Outcome outcome = outcomeOf(with, reply);
  if (outcome == Outcome::Refused) return refused(reply);
  if (outcome == Outcome::Unfinished && !isIn) return finishProfile(with, reply);
  const bool isUsable = outcome == Outcome::SignedIn || outcome == Outcome::Unfinished;
  if (!isUsable || reply::text(reply.data(), "USER_ID").isEmpty()) return;  // the old session may still hold

  refresh(with, reply);
  if (isIn) return;
  if (reply::flag(reply.data(), "hasinterests")) return shell::loadViewWithoutLogin();
  signup::chooseInterest(reply.data().toObject());
}

}  // namespace

bool hasStoredLogin() {
  ZRPreferenceManager& stored = preferences();
  if (!stored.getAutoLogin()) return false;
  const bool hasUser = !stored.getUserId().isEmpty();
  if (hasUser && stored.getAccountType() != "renren") return true;  // that service has another login since
  if (!hasUser) {
    stored.setPassword("");
    stored.setRememberMe(false);
  }
  stored.setAutoLogin(false);
  return false;
}

void logInAgain(ZRController& launchScreen) {
  const bool isIn = !preferences().getStringWithKey("K_AUTO_LOG").isNull();
  const auto then = [isIn](const Answer& answer) { take(answer, isIn); };
  if (!isIn) return screens::busy(launchScreen, ask, then);
  shell::loadViewWithoutLogin();
  screens::work(launchScreen, ask, then);
}

}  // namespace login
