#include "protocol/square.h"

#include "core/preference_manager.h"
#include "core/session_info.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

Reply vl_getSquarViewData(const QString& command) {
  return counted(SidHeadersData, command,
                 {{"lat", session().getLat()}, {"lon", session().getLon()}, {"fromquarvo", "false"}});
}

Reply vl_addSquareType(const QString& index, const QString& type, const QString& value) {
  return counted(SidDataHeaders, "place_updatesquareset", {{"index", index}, {"type", type}, {"value", value}});
}

Reply vl_deleteSquareType(const QString& index) {
  return counted(SidDataHeaders, "place_updatesquareset", {{"index", index}});
}

Reply vl_v2getSquarBigModelListWithType(const QString& type, const QString& number, const QString& subType,
                                        const QString& sinceId, const QString& updateTime) {
  return counted(SidHeadersData, "v2_place_customizedsquaredetail",
                 {{"type", type},
                  {"num", number},
                  {"sub_type", subType},
                  {"since_id", sinceId},
                  {"update_time", updateTime}});
}

Reply vl_getV2SquarPeopleListNumber(const QString& number, const QString& type, const QString& sinceId) {
  return counted(SidHeadersData, "v2_place_customizedsquaredetail",
                 {{"type", type}, {"num", number}, {"since_id", sinceId}});
}

Reply vl_getV2SquareNearPeopleListNumber(const SquareNearby& near) {
  return counted(SidHeadersData, "v2_place_customizedsquaredetail",
                 {{"type", near.type},
                  {"value", near.subType},
                  {"num", near.number},
                  {"user_id", near.userId},
                  {"fromquarvo", near.fromQuarvo},
                  {"latitude", near.latitude},
                  {"longitude", near.longitude},
                  {"since_id", near.sinceId}});
}

Reply vl_getV2SquareNearPicListNumber(const SquareNearby& near) {
  return counted(SidHeadersData, "v2_place_customizedsquaredetail",
                 {{"type", near.type},
                  {"value", near.subType},
                  {"num", near.number},
                  {"fromquarvo", near.fromQuarvo},
                  {"latitude", near.latitude},
                  {"longitude", near.longitude},
                  {"since_id", near.sinceId}});
}

Reply vl_getSquarBigModelListWithType(const SquareSection& section) {
  return counted(SidHeadersData, "place_customizedsquaredetail",
                 {{"type", section.type},
                  {"offset", section.offset},
                  {"num", section.number},
                  {"is_need_comment", section.needsComment},
                  {"update_time", section.updateTime},
                  {"place_id", section.placeId},
                  {"value", section.subType}});
}

Reply vl_getSquarPicPeopleListNumber(const QString& number, const QString& offset, const QString& type) {
  return counted(SidHeadersData, "place_customizedsquaredetail",
                 {{"offset", offset}, {"num", number}, {"type", type}});
}

Reply vl_getSquarPeopleListNumber(const QString& number, const QString& offset, const QString& type,
                                  const QString& subType) {
  return counted(SidHeadersData, "place_customizedsquaredetail",
                 {{"type", type}, {"value", subType}, {"offset", offset}, {"num", number}});
}

Reply vl_getSquareNearPeopleListNumber(const SquareNearby& near) {
  return counted(SidHeadersData, "place_customizedsquaredetail",
                 {{"type", near.type},
                  {"value", near.subType},
                  {"offset", near.offset},
                  {"num", near.number},
                  {"user_id", near.userId},
                  {"fromquarvo", near.fromQuarvo},
                  {"latitude", near.latitude},
                  {"longitude", near.longitude}});
}

Reply vl_getSquareNearPicListNumber(const SquareNearby& near) {
  return counted(SidHeadersData, "place_customizedsquaredetail",
                 {{"type", near.type},
                  {"value", near.subType},
                  {"offset", near.offset},
                  {"num", near.number},
                  {"fromquarvo", near.fromQuarvo},
                  {"latitude", near.latitude},
                  {"longitude", near.longitude}});
}

Reply vl_v2_place_getsquaretag(const QString& type) {
  return counted(SidHeadersData, "v2_user_getsquaretag", {{"type", type}});
}

Reply vl_v2_user_addsquaretag(const QString& tag) {
  return counted(SidHeadersData, "v2_user_addsquaretag", {{"tag", tag}});
}

Reply vl_v2_user_deletesquaretag(const QString& tag) {
  return counted(SidHeadersData, "v2_user_deletesquaretag", {{"tag", tag}});
}

Reply vl_addTag(const QString& tag) {
  return counted(SidDataHeaders, "people_addtag",
                 {{"userid", userId()}, {"tag", tag}, {"iphonetoken", preferences().getDeviceToken()}});
}

Reply vl_deleteTag(const QString& tag) {
  return counted(SidDataHeaders, "people_deletetag",
                 {{"userid", userId()}, {"tag", tag}, {"iphonetoken", preferences().getDeviceToken()}});
}

Reply vl_peopleAllQuickWrite() {
  return sessionId().isNull() ? Reply() : counted(SidHeadersData, "people_allquickwrite", Data::none());
}

Reply vl_getAdsList(const QString& latitude, const QString& longitude) {
  return counted(SidHeadersData, "adv_list", {{"latitude", latitude}, {"longitude", longitude}});
}

Reply vl_v2_adv_advlist(const QString& number, const QString& shift, int pool) {
  static const QStringList pools{"", "wall", "v7people", "v7wall"};
  return quiet(DataSidHeaders, "v2_adv_advlist",
               {{"ad_pool", pools.value(pool)},
                {"num", number},
                {"shift", shift},
                {"latitude", session().getLat()},
                {"longitude", session().getLon()}});
}

Reply vl_v2_adv_getflashadv(const QString& userId) {
  return quiet(DataSidHeaders, "v2_adv_getflashadv", {{"user_id", userId}}, preferences().getSessionId());
}

Reply vl_addADVClikeNum(const QString& advertisementId) {
  return counted(DataHeadersSid, "v2_adv_click",
                 {{"user_id", preferences().getUserId()}, {"adv_id", advertisementId}});
}

}  // namespace ZRJsonCenter
