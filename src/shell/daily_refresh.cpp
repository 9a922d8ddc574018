#include "shell/daily_refresh.h"

#include "core/account.h"
#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "kit/tasks.h"
#include "login/open.h"
#include "protocol/square.h"

namespace shell {
namespace {

constexpr double startsInPeace = 35;  // seconds

void keepQuickTexts(const Reply& reply) {
  const QJsonObject texts = reply::object(reply.data(), "data");
  if (reply.ok() && !texts.isEmpty()) lists::write(lists::quickInput, texts);
}

}  // namespace

void getQuick() {
  kit::after(startsInPeace, [since = account::generation()] {
    if (!account::isCurrent(since) || !preferences().getAutoLogin()) return;
    account::work(ZRJsonCenter::vl_peopleAllQuickWrite, keepQuickTexts);
    login::renewSession();
  });
}

}  // namespace shell
