#pragma once

#include "protocol/json_center.h"

/// Finding people, and what one does with them.
namespace ZRJsonCenter {

struct UserSearch {
  QString keyword, fromQuarvo, latitude, longitude, searchFriend, number, offset, selfId, distance;
};

struct UserCriteria {
  QString distance, fromQuarvo, latitude, longitude, country, province, city, gender, age, number, offset, online,
      selfId;
};

/// The command is "v2_user_getfollows", "v2_user_getfans" or "v2_user_getvisitors".
Reply vl_getPeopleListType(const QString& command, const QString& userId, const QString& number,
                           const QString& offset, const QString& sinceId);
Reply vl_getFollowersAll(const QJsonObject& data);
Reply vl_addFollow(const QString& userId, const QString& type);
Reply vl_deleteFollow(const QString& userId);
Reply vl_getRecommend(const QString& userId, const QString& latitude, const QString& longitude,
                      const QString& distance);
Reply vl_recommendIgnore(const QString& userId);
Reply vl_waveZombieShake(const QString& userId);
Reply vl_wavePeople(const QString& userId);
Reply vl_blockPeople(const QString& userId, const QString& action);  // "block" or "unblock"

Reply vl_searchUserWithKeyword(const UserSearch&);
Reply vl_advUserSearchWithData(const QJsonObject& criteria);
Reply vl_searchUserWithDictance(const UserCriteria&);
Reply vl_nearUserWithFocus(const UserCriteria&);
Reply vl_mapNearByListWithLat(double latitude, double longitude, const QString& number, const QString& offset,
                              const QString& fromQuarvo);
Reply vl_mapUserNearByWithLat(double latitude, double longitude, const QString& number, const QString& offset,
                              const QString& fromQuarvo, const QString& distance);
Reply vl_getAddFriendNearPeople(const QString& number, const QString& fromQuarvo, const QString& latitude,
                                const QString& longitude, const QString& sinceId);
Reply vl_getMePicPeopleListNumber(const QString& number, const QString& offset, const QString& category);

Reply vl_getnewfriends(const QString& number, const QString& offset, const QString& latitude,
                       const QString& longitude);
Reply vl_getrelationContactfollowers(const QString& number, const QString& offset, const QString& type);
Reply vl_getrelationfollowers(const QString& number, const QString& sinceId, const QString& type);
Reply vl_getOtherLoginFriend(const QString& service, const QString& userId);
Reply vl_uploadUserContacts(const QJsonObject& contacts);

Reply vl_getBadegList(const QString& userId, const QString& selfId);
Reply vl_getBadegDetail(const QString& userId, const QString& selfId, const QString& badgeId);

}  // namespace ZRJsonCenter
