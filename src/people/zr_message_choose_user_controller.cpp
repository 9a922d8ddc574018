#include "people/zr_message_choose_user_controller.h"

#include "kit/text_table.h"
#include "people/open.h"

void ZRMessageChooseUserController::viewDidLoad() {
  SetVersion7BgColor();
  addList();
  initBasicTitle(kit::localized("TKN_LEFT_WRITE_MESSAGE"));
  initLeftButton();
  initRightFresh();
  loadFriends();
  people::loadFriendCache();
  showFriends();
}

void ZRMessageChooseUserController::loadFriends() { allNames_ = FriendUtil::sharedFriendUtil().getFriendData(); }

void ZRMessageChooseUserController::showFriends() {
  const QString text = term();
  FriendSections found;
  for (const FriendSection& all : allNames_) {
    FriendSection section{all.type, all.title, {}};
    for (const QJsonObject& person : all.friends)
      if (FriendUtil::matches(person, text)) section.friends.append(person);
    if (!section.friends.isEmpty()) found.append(section);
  }
  showEmpty(150, found.isEmpty() ? "TKN_NO_SEARCH" : nullptr);
  show(found, !isSearching());
}

void ZRMessageChooseUserController::rightClick() {
  search_->field().resignFirstResponder();
  refresh(FriendType::Own);
}

/// What comes next takes this page's place.
void ZRMessageChooseUserController::choose(const QJsonObject& person, FriendType) {
  const QString userId = reply::text(person, reply::text(person, "user_id").isEmpty() ? "userid" : "user_id");
  const auto self = shared_from_this();
  navigation()->pop(false);
  picked_(userId, nameOf(person));
}
