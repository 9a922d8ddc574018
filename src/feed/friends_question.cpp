#include "feed/friends_question.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "invite/open.h"
#include "kit/picture.h"
#include "kit/text_table.h"
#include "kit/view.h"
#include "screens/open.h"

using kit::localized;

namespace feed {
namespace {

using Stored = ZRPreferenceManager;

struct Microblog {
  const char *key, *name;
  QString (Stored::*isFirst)() const;
  void (Stored::*setFirst)(const QString&);
};
constexpr Microblog microblogs[] = {
    {"sina2", "TKN_SINAACCOUNT_LOGIN", &Stored::getFirstSinaLogin, &Stored::setFirstSinaLogin},
    {"sohu", "TKN_LOGIN_SOUHU", &Stored::getFirstSohuLogin, &Stored::setFirstSohuLogin},
    {"163", "TKN_LOGIN_WANGYI", &Stored::getFirstNeteasyLogin, &Stored::setFirstNeteasyLogin}};

/// The one through which the user is in for the first time; null: none.
const Microblog* newMicroblog() {
  const QString way = preferences().getAccountType();
  for (const Microblog& each : microblogs)
    if (way == each.key && (preferences().*each.isFirst)() != "FALSE") return &each;
  return nullptr;
}

}  // namespace

void FriendsQuestion::ask() {
  const Microblog* microblog = newMicroblog();
  const bool isDue = !preferences().getNoFirstRunInVersion7() || microblog;
  if (!isDue || !shown_.expired() || session().userID().isEmpty()) return;
  const QString text = microblog
                           ? localized("TKN_FEED_FRIENDS_MICROBLOG").replace("%@", localized(microblog->name))
                           : localized("TKN_FEED_FRIENDS_TEXT");
  const auto answered = [microblog](int button) {
    preferences().setNoFirstRunInVersion7(true);
    if (microblog) (preferences().*microblog->setFirst)("FALSE");
    if (button == 1) invite::openAddFriends();
  };
  shown_ = screens::showQuestion({.titlePicture = kit::Picture::named("feed_friends"),
                                  .title = localized("TKN_FEED_FRIENDS_TITLE"),
                                  .content = text,
                                  .left = localized("TKN_LOGIN_NO"),
                                  .right = localized("TKN_EVENT_GO2VELLIC_FRIENDS")},
                                 answered);
}

void FriendsQuestion::withdraw() {
  if (const auto shown = shown_.lock()) shown->removeFromSuperview();
}

}  // namespace feed
