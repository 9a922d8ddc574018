#include "people/open.h"

#include "people/friend_util.h"
#include "people/zr_friend_choose_cell.h"
#include "people/zr_friend_list_controller.h"
#include "people/zr_message_choose_user_controller.h"
#include "people/zr_search_result_controller.h"
#include "screens/open.h"

namespace people {

void openSearch(const QString& keyword) { screens::push(std::make_shared<ZRSearchResultController>(keyword)); }
void openLikers(const QString&) { screens::notBuiltYet(); }
void openFriendsOnService(const QString&, const QString& name) { screens::notBuiltYet(name); }
void openFollows(const QString&) { screens::notBuiltYet(); }
void openFans(const QString&) { screens::notBuiltYet(); }

void pickMention(std::function<void(const QString&)> picked) {
  screens::push(std::make_shared<ZRFriendListController>(std::move(picked)));
}

void pickReceiver(std::function<void(const QString&, const QString&)> picked) {
  screens::push(std::make_shared<ZRMessageChooseUserController>(std::move(picked)));
}

QList<QJsonObject> findFriends(const QString& text) {
  QList<QJsonObject> found;
  for (const FriendSection& section : FriendUtil::sharedFriendUtil().getFriendData())
    for (const QJsonObject& person : section.friends)
      if (FriendUtil::matches(person, text)) found << person;
  return found;
}

std::shared_ptr<kit::View> makeFriendRow(const QJsonObject& person) {
  return kit::make<ZRFriendChooseCell>(person);
}

void loadFriendCache() {
  FriendUtil& friends = FriendUtil::sharedFriendUtil();
  friends.isExist([&friends](bool exists) {
    if (!exists) friends.sendGetMyFellow();
  });
}

}  // namespace people
