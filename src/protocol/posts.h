#pragma once

#include "protocol/json_center.h"

/// Feeds, lists of posts, and what one does with a post.
namespace ZRJsonCenter {

Reply vl_addV2placedetaileWithData(const QJsonObject& details);  // after the upload of its picture

Reply vl_v2getEventListWithType(const QString& type, const QString& number, const QString& userId,
                                const QString& sinceId, const QString& eventId);
Reply vl_focusHotOneDayWithCount(const QString& count, const QString& offset);
Reply vl_v2_event_topicphotos(const QString& number, const QString& sinceId, const QString& topics,
                              const QString& updateTime = "");
Reply vl_get_V2Near_Pic_PeoPle_lat(const QString& latitude, const QString& longitude, const QString& placeId);

Reply vl_eventV2DetailWithEventID(const QString& placeId, const QString& commentNumber,
                                  const QString& commentOffset);
Reply vl_eventDetailWithEventID(const QString& placeId, const QString& commentNumber,
                                const QString& commentOffset);
Reply vl_addPlacePlayCount(const QString& userId, const QString& placeId);
Reply vl_eventDetailAddGoodWithPlaceID(const QString& placeId);
Reply vl_get_V2_GooderList(const QString& placeId, const QString& number, const QString& offset,
                           const QString& sinceId);
Reply vl_addfavorWithPlaceID(const QString& placeId);
Reply vl_removefavorWithPlaceID(const QString& placeId);
Reply vl_setGood_Place_Id(const QString& placeId, const QString& shareable);
Reply vl_delPlace(const QString& placeIds, const QString& userId);
Reply vl_inappropriateWithEvnetID(const QString& placeId, const QString& type, const QString& reason);

/// A user's page: the display name, when there is one, names the user in place of the id.
Reply vl_newV2MePeopleDetailWithPeopleID(const QString& userId, const QString& displayName, const QString& selfId,
                                         bool isHome);
Reply vl_v2getPersonalCalenderlist(const QString& userId, const QString& sinceId, const QString& displayName,
                                   const QString& selfId, bool isHome);
Reply vl_V2newMegetImageListWithUserId(const QString& userId, const QString& sinceId);
Reply vl_v2getPersonalList(const QString& userId, const QString& sinceId, const QString& number);
Reply vl_V2meMoreImageViewData(const QString& userId, const QString& number, const QString& date,
                               const QString& sinceId);
Reply vl_v2_placeGoodList(const QString& command, const QString& userId, const QString& offset,
                          const QString& number, const QString& sinceId);
Reply vl_getImageListWithUserId(const QString& userId, const QString& fromDate);

}  // namespace ZRJsonCenter
