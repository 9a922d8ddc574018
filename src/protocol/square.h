#pragma once

#include "protocol/json_center.h"

/// The square: its tiles, the lists behind them, tags and advertisements.
namespace ZRJsonCenter {

struct SquareNearby {  // a section of the square, around a position
  QString number, userId, fromQuarvo, latitude, longitude, type, subType;
  QString sinceId;  // the newer lists
  QString offset;   // the older ones
};

struct SquareSection {
  QString type, number, offset, needsComment, updateTime, subType, placeId;
};

Reply vl_getSquarViewData(const QString& command);  // "place_customizedsquare" or "place_square"
Reply vl_addSquareType(const QString& index, const QString& type, const QString& value);
Reply vl_deleteSquareType(const QString& index);

Reply vl_v2getSquarBigModelListWithType(const QString& type, const QString& number, const QString& subType,
                                        const QString& sinceId, const QString& updateTime = "");
Reply vl_getV2SquarPeopleListNumber(const QString& number, const QString& type, const QString& sinceId);
Reply vl_getV2SquareNearPeopleListNumber(const SquareNearby&);
Reply vl_getV2SquareNearPicListNumber(const SquareNearby&);

Reply vl_getSquarBigModelListWithType(const SquareSection&);
Reply vl_getSquarPicPeopleListNumber(const QString& number, const QString& offset, const QString& type);
Reply vl_getSquarPeopleListNumber(const QString& number, const QString& offset, const QString& type,
                                  const QString& subType);
Reply vl_getSquareNearPeopleListNumber(const SquareNearby&);
Reply vl_getSquareNearPicListNumber(const SquareNearby&);

Reply vl_v2_place_getsquaretag(const QString& type);  // "system" or "tag"
Reply vl_v2_user_addsquaretag(const QString& tag);
Reply vl_v2_user_deletesquaretag(const QString& tag);
Reply vl_addTag(const QString& tag);
Reply vl_deleteTag(const QString& tag);
Reply vl_peopleAllQuickWrite();  // the texts offered while writing

Reply vl_getAdsList(const QString& latitude, const QString& longitude);
Reply vl_v2_adv_advlist(const QString& number, const QString& shift, int pool);
Reply vl_v2_adv_getflashadv(const QString& userId);
Reply vl_addADVClikeNum(const QString& advertisementId);

}  // namespace ZRJsonCenter
