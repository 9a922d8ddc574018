#include "protocol/people.h"

#include "kit/text_table.h"
#include "protocol/properties.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

Reply vl_getPeopleListType(const QString& command, const QString& userId, const QString& number,
                           const QString& offset, const QString& sinceId) {
  return counted(SidDataHeaders, command,
                 {{"user_id", userId}, {"num", number}, {"offset", offset}, {"since_id", sinceId}});
}

Reply vl_getFollowersAll(const QJsonObject& data) { return counted(DataHeadersSid, "web_searchmy", data); }

Reply vl_addFollow(const QString& otherId, const QString& type) {
  return counted(DataSidHeaders, "people_addfollow",
                 {{"followid", otherId}, {"uid", userId()}, {"comment", ""}, {"type", type}});
}

Reply vl_deleteFollow(const QString& otherId) {
  return counted(DataSidHeaders, "people_delfollow", {{"followid", otherId}, {"uid", userId()}});
}

Reply vl_getRecommend(const QString& userId, const QString& latitude, const QString& longitude,
                      const QString& distance) {
  return counted(SidHeadersData, "v2_user_recommend",
                 {{"user_id", userId}, {"latitude", latitude}, {"longitude", longitude}, {"distance", distance}});
}

Reply vl_recommendIgnore(const QString& otherId) {
  return counted(SidHeadersData, "v2_relation_recommendignore", {{"user_id", otherId}});
}

Reply vl_waveZombieShake(const QString& otherId) {
  return counted(DataSidHeaders, "zombie_shake", {{"user_id", otherId}});
}

Reply vl_wavePeople(const QString& otherId) {
  return counted(DataSidHeaders, "people_wave", {{"userid", otherId}, {"selfid", userId()}});
}

Reply vl_blockPeople(const QString& otherId, const QString& action) {
  return counted(DataSidHeaders, "people_block", {{"userid", otherId}, {"selfid", userId()}, {"action", action}});
}

Reply vl_searchUserWithKeyword(const UserSearch& search) {
  return counted(SidHeadersData, "search_searchuser",
                 {{"searchkey", search.keyword},
                  {"selfid", search.selfId},
                  {"num", search.number},
                  {"lat", search.latitude},
                  {"lon", search.longitude},
                  {"searchfriend", search.searchFriend},
                  {"fromquarvo", search.fromQuarvo},
                  {"distance", search.distance},
                  {"offset", search.offset}});
}

Reply vl_advUserSearchWithData(const QJsonObject& criteria) {
  const auto orEmpty = [&](const char* key) { return Pair(key, criteria.value(key).toString("")); };
  const auto asGiven = [&](const char* key) { return Pair(key, criteria.value(key)); };
  return counted(SidHeadersData, "search_advusersearch",
                 {asGiven("lat"),
                  asGiven("lon"),
                  orEmpty("age"),
                  orEmpty("country"),
                  orEmpty("province"),
                  orEmpty("city"),
                  orEmpty("gender"),
                  asGiven("offset"),
                  asGiven("num"),
                  {"selfid", userId()},
                  {"fromquarvo", "FALSE"}});
}

Reply vl_searchUserWithDictance(const UserCriteria& who) {
  return counted(SidHeadersData, "search_advusersearch",
                 {{"selfid", who.selfId},
                  {"distance", who.distance},
                  {"fromquarvo", who.fromQuarvo},
                  {"lat", who.latitude},
                  {"lon", who.longitude},
                  {"country", who.country},
                  {"province", who.province},
                  {"city", who.city},
                  {"gender", who.gender},
                  {"age", who.age},
                  {"num", who.number},
                  {"offset", who.offset},
                  {"on_line", who.online}});
}

Reply vl_nearUserWithFocus(const UserCriteria& who) {
  const Data data{
      {"lat", who.latitude},      {"lon", who.longitude},         {"offset", who.offset}, {"num", who.number},
      {"province", who.province}, {"fromquarvo", who.fromQuarvo}, {"selfid", who.selfId}, {"country", who.country},
      {"city", who.city},         {"gender", who.gender},         {"age", who.age}};
  const QJsonObject headers{{"ua", Properties::getHTTPUserAgent()},
                            {"lang", kit::localized("TKN_SERVER_LANGUAGE_ID")}};
  return getBasiceReq(envelope(SidHeadersData, "search_advusersearch", data, sessionId(), headers));
}

namespace {

Data around(double latitude, double longitude, const QString& number, const QString& fromQuarvo) {
  return {{"selfid", userId()},
          {"num", number},
          {"lat", QString::number(latitude, 'f', 6)},
          {"lon", QString::number(longitude, 'f', 6)},
          {"fromquarvo", fromQuarvo}};
}

}  // namespace

Reply vl_mapNearByListWithLat(double latitude, double longitude, const QString& number, const QString& offset,
                              const QString& fromQuarvo) {
  return counted(SidHeadersData, "people_getnearlist",
                 around(latitude, longitude, number, fromQuarvo)
                     .then({"offset", offset})
                     .then({"selflat", QString::number(latitude, 'f', 6)})
                     .then({"selflon", QString::number(longitude, 'f', 6)}));
}

Reply vl_mapUserNearByWithLat(double latitude, double longitude, const QString& number, const QString& offset,
                              const QString& fromQuarvo, const QString& distance) {
  return counted(SidHeadersData, "search_nearbyuser",
                 around(latitude, longitude, number, fromQuarvo)
                     .then({"distance", distance})
                     .then({"offset", offset})
                     .then({"selflat", QString::number(latitude, 'f', 6)})
                     .then({"selflon", QString::number(longitude, 'f', 6)}));
}

Reply vl_getAddFriendNearPeople(const QString& number, const QString& fromQuarvo, const QString& latitude,
                                const QString& longitude, const QString& sinceId) {
  return counted(SidHeadersData, "v2_user_nearbyuser",
                 {{"num", number},
                  {"fromquarvo", fromQuarvo},
                  {"latitude", latitude},
                  {"longitude", longitude},
                  {"since_id", sinceId},
                  {"is_need_photo", "true"},
                  {"user_id", userId()}});
}

Reply vl_getMePicPeopleListNumber(const QString& number, const QString& offset, const QString& category) {
  return counted(SidHeadersData, "people_category", {{"offset", offset}, {"num", number}, {"category", category}});
}

Reply vl_getnewfriends(const QString& number, const QString& offset, const QString& latitude,
                       const QString& longitude) {
  return counted(
      SidHeadersData, "relation_follownewfriend",
      {{"uid", userId()}, {"offset", offset}, {"num", number}, {"latitude", latitude}, {"longitude", longitude}});
}

Reply vl_getrelationContactfollowers(const QString& number, const QString& offset, const QString& type) {
  return counted(SidHeadersData, "relation_getrelationfollowee",
                 {{"uid", userId()}, {"offset", offset}, {"num", number}, {"type", type}});
}

Reply vl_getrelationfollowers(const QString& number, const QString& sinceId, const QString& type) {
  return counted(SidHeadersData, "v2_relation_getcommunityfriends",
                 {{"user_id", userId()}, {"since_id", sinceId}, {"num", number}, {"type", type}});
}

Reply vl_getOtherLoginFriend(const QString& service, const QString& userId) {
  return counted(DataSidHeaders, "v2_relation_followlist", {{"user_id", userId}, {"type", service}});
}

Reply vl_uploadUserContacts(const QJsonObject& contacts) {
  return counted(SidDataHeaders, "relation_loadcontact", contacts);
}

Reply vl_getBadegList(const QString& userId, const QString& selfId) {
  return counted(SidDataHeaders, "badge_list", {{"uid", userId}, {"selfid", selfId}}, signedInSessionId());
}

Reply vl_getBadegDetail(const QString& userId, const QString& selfId, const QString& badgeId) {
  return counted(SidDataHeaders, "badge_detail", {{"uid", userId}, {"selfid", selfId}, {"badge_id", badgeId}});
}

}  // namespace ZRJsonCenter
