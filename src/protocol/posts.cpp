#include "protocol/posts.h"

#include "core/session_info.h"
#include "protocol/json_request.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

namespace {

Data postDetail(const QString& placeId, const QString& commentNumber, const QString& commentOffset) {
  const QString viewer = userId();
  return {{"offset", commentOffset},
          {"num", commentNumber},
          {"id", placeId},
          {"picsize", "PHONE"},
          {"uid", viewer.isNull() ? "" : viewer}};
}

Pair pageOwner(const QString& userId, const QString& displayName) {
  return displayName.isEmpty() ? Pair("id", userId) : Pair("display_name", displayName);
}

/// Only users who look at their own page say where they are.
Data& addPlace(Data& data, const QString& userId, const QString& selfId, bool isHome) {
  if (isHome || (!userId.isNull() && userId == selfId))
    data.add({"lat", session().getLat()}).add({"lon", session().getLon()});
  return data;
}

}  // namespace

Reply vl_addV2placedetaileWithData(const QJsonObject& details) {
  return counted(SidHeadersData, "v2_place_addphotodetail", details);
}

Reply vl_v2getEventListWithType(const QString& type, const QString& number, const QString& userId,
                                const QString& sinceId, const QString& eventId) {
  QJsonObject json = envelope(SidHeadersData, "v2_event_list",
                              {{"type", type},
                               {"num", number},
                               {"uid", userId},
                               {"since_id", sinceId},
                               {"event_id", eventId},
                               {"mode", QString::number(session().viewmode())}});
  if (json.contains("data") && !type.isNull()) json["id"] = type;
  return getBasiceReq(json);
}

Reply vl_focusHotOneDayWithCount(const QString& count, const QString& offset) {
  const Data data{{"offset", offset},
                  {"num", count},
                  {"lat", session().getLat()},
                  {"lon", session().getLon()},
                  {"promotion", "1"}};
  return getBasiceReq(envelope(DataSidHeaders, "place_hot", data, signedInSessionId(),
                               ZRJSONRequest::getHttpHeaderDictionaryToken()));
}

Reply vl_v2_event_topicphotos(const QString& number, const QString& sinceId, const QString& topics,
                              const QString& updateTime) {
  return quiet(DataSidHeaders, "v2_event_topicphotos",
               {{"num", number},
                {"user_id", userId()},
                {"topics", topics},
                {"since_id", sinceId},
                {"update_time", updateTime}});
}

Reply vl_get_V2Near_Pic_PeoPle_lat(const QString& latitude, const QString& longitude, const QString& placeId) {
  return quiet(DataSidHeaders, "v2_place_nearbyinfo",
               {{"latitude", latitude}, {"longitude", longitude}, {"uid", userId()}, {"place_id", placeId}});
}

Reply vl_eventV2DetailWithEventID(const QString& placeId, const QString& commentNumber,
                                  const QString& commentOffset) {
  return counted(SidHeadersData, "v2_place_detail", postDetail(placeId, commentNumber, commentOffset),
                 signedInSessionId());
}

Reply vl_eventDetailWithEventID(const QString& placeId, const QString& commentNumber,
                                const QString& commentOffset) {
  return counted(SidHeadersData, "place_detail", postDetail(placeId, commentNumber, commentOffset),
                 signedInSessionId());
}

Reply vl_addPlacePlayCount(const QString& userId, const QString& placeId) {
  return counted(SidHeadersData, "v2_place_play", {{"user_id", userId}, {"place_id", placeId}});
}

Reply vl_eventDetailAddGoodWithPlaceID(const QString& placeId) {
  return counted(SidHeadersData, "place_addgood",
                 {{"placeid", placeId}, {"userid", userId()}, {"canreduce", "1"}});
}

Reply vl_get_V2_GooderList(const QString& placeId, const QString& number, const QString& offset,
                           const QString& sinceId) {
  return counted(SidHeadersData, "v2_place_getgoods",
                 {{"place_id", placeId}, {"num", number}, {"since_id", sinceId}, {"offset", offset}});
}

Reply vl_addfavorWithPlaceID(const QString& placeId) {
  return counted(SidHeadersData, "v2_place_addfavorite", {{"place_id", placeId}});
}

Reply vl_removefavorWithPlaceID(const QString& placeId) {
  return counted(SidHeadersData, "v2_place_removefavorite", {{"place_id", placeId}});
}

Reply vl_setGood_Place_Id(const QString& placeId, const QString& shareable) {
  return counted(SidHeadersData, "security_sharegood", {{"shareable", shareable}, {"place_id", placeId}});
}

Reply vl_delPlace(const QString& placeIds, const QString& userId) {
  return counted(SidHeadersData, "place_delplace", {{"placeids", placeIds}, {"uid", userId}});
}

Reply vl_inappropriateWithEvnetID(const QString& placeId, const QString& type, const QString& reason) {
  return counted(SidHeadersData, "place_inappropriate",
                 {{"id", placeId}, {"report_type", type}, {"report_reason", reason}});
}

Reply vl_newV2MePeopleDetailWithPeopleID(const QString& userId, const QString& displayName, const QString& selfId,
                                         bool isHome) {
  Data data{pageOwner(userId, displayName), {"selfid", selfId}};
  return counted(HeadersSidData, "v2_user_home", addPlace(data, userId, selfId, isHome), signedInSessionId());
}

Reply vl_v2getPersonalCalenderlist(const QString& userId, const QString& sinceId, const QString& displayName,
                                   const QString& selfId, bool isHome) {
  Data data{pageOwner(userId, displayName), {"selfid", selfId}, {"since_id", sinceId}};
  return counted(SidDataHeaders, "v2_user_calendarlist", addPlace(data, userId, selfId, isHome),
                 signedInSessionId());
}

Reply vl_V2newMegetImageListWithUserId(const QString& userId, const QString& sinceId) {
  return counted(SidDataHeaders, "v2_user_calendarlist", {{"id", userId}, {"since_id", sinceId}},
                 signedInSessionId());
}

Reply vl_v2getPersonalList(const QString& userId, const QString& sinceId, const QString& number) {
  return counted(SidDataHeaders, "v2_user_photos", {{"user_id", userId}, {"since_id", sinceId}, {"num", number}},
                 signedInSessionId());
}

Reply vl_V2meMoreImageViewData(const QString& userId, const QString& number, const QString& date,
                               const QString& sinceId) {
  return counted(SidHeadersData, "v2_user_photoinsingleday",
                 {{"num", number}, {"user_id", userId}, {"date", date}, {"since_id", sinceId}});
}

Reply vl_v2_placeGoodList(const QString& command, const QString& userId, const QString& offset,
                          const QString& number, const QString& sinceId) {
  return counted(SidDataHeaders, command,
                 {{"user_id", userId}, {"offset", offset}, {"num", number}, {"since_id", sinceId}},
                 signedInSessionId());
}

Reply vl_getImageListWithUserId(const QString& userId, const QString& fromDate) {
  return counted(SidDataHeaders, "people_calendar", {{"userid", userId}, {"from_date", fromDate}},
                 signedInSessionId());
}

}  // namespace ZRJsonCenter
