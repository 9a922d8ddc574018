#include "people/open.h"

#include "people/friend_util.h"
#include "people/g_community_cell_data.h"
#include "people/g_invite_people_cell_data.h"
#include "people/g_people_cell_data.h"
#include "people/people_within.h"
#include "people/zr_connection_view.h"
#include "people/zr_friend_choose_cell.h"
#include "people/zr_friend_list_controller.h"
#include "people/zr_friends_in_vellic_view_controller.h"
#include "people/zr_gooder_list_controller.h"
#include "people/zr_message_choose_user_controller.h"
#include "people/zr_near_by_find_view.h"
#include "people/zr_new_ab_controller.h"
#include "people/zr_people_list_view_controller.h"
#include "people/zr_search_result_controller.h"
#include "screens/open.h"

namespace people {

void openSearch(const QString& keyword) { screens::push(std::make_shared<ZRSearchResultController>(keyword)); }

void openFollows(const QString& userId) {
  screens::push(std::make_shared<ZRPeopleListViewController>(ZRPeopleListViewController::Follows, userId));
}

void openFans(const QString& userId) {
  screens::push(std::make_shared<ZRPeopleListViewController>(ZRPeopleListViewController::Fans, userId));
}

void openLikers(const QString& placeId) { screens::push(std::make_shared<ZRGooderListController>(placeId)); }

std::shared_ptr<kit::View> makeRadiusList(QRectF frame) {
  auto list = kit::make<ZRNearByFindView>(frame);
  list->doNearBySearch = [](int metres) { screens::push(std::make_shared<PeopleWithin>(metres)); };
  return list;
}

void openFriendsOnService(const QString& service, const QString& name, std::function<void()> left) {
  auto page = std::make_shared<ZRFriendsInVellicViewController>(service, name);
  page->on_leave = std::move(left);
  screens::push(page);
}

void openFriendsInContacts(const QString& name, std::function<void()> left) {
  openFriendsOnService("contact", name, std::move(left));
}

void openContacts() { screens::push(std::make_shared<ZRNewABController>()); }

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

std::shared_ptr<GDataObjectV2> makeVisitorRow(const QJsonObject& person, std::weak_ptr<ZRController> screen) {
  auto row = std::make_shared<GPeopleCellData>(person);
  row->screen = std::move(screen);
  row->needShowTime = true;
  return row;
}

std::shared_ptr<GDataObjectV2> makeProposedRow(const QJsonObject& person, std::weak_ptr<ZRController> screen) {
  auto row = std::make_shared<GInvitePeopleCellData>(person);
  row->screen = std::move(screen);
  return row;
}

std::shared_ptr<GDataObjectV2> makeCommunityRow(const QJsonObject& community, bool isLast) {
  auto row = std::make_shared<GCommunityCellData>(community);
  row->lastCell = isLast;
  return row;
}

std::shared_ptr<kit::View> makeServiceIcons(QRectF frame, const QJsonArray& connections, int most) {
  return kit::make<ZRConnectionVIew>(frame, connections, most);
}

void loadFriendCache() {
  FriendUtil& friends = FriendUtil::sharedFriendUtil();
  friends.isExist([&friends](bool exists) {
    if (!exists) friends.sendGetMyFellow();
  });
}

std::shared_ptr<void> onFriendsChange(std::function<void()> changed) {
  return FriendUtil::sharedFriendUtil().changed.add(std::move(changed));
}

}  // namespace people
