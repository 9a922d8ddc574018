#pragma once

#include "protocol/json_center.h"

/// Places near a position, and pictures taken there.
namespace ZRJsonCenter {

Reply vl_listNearbyAddressWithBackCount(const QString& number, const QString& keyword, const QString& offset,
                                        const QString& latitude, const QString& longitude,
                                        const QString& fromQuarvo);
Reply vl_searchNearbyPOIs(const QString& number, const QString& offset, const QString& latitude,
                          const QString& longitude, const QString& fromQuarvo);
Reply vl_location_locdesc(const QString& latitude, const QString& longitude, const QString& fromQuarvo);
Reply vl_v2_location_city(const QString& latitude, const QString& longitude, const QString& fromQuarvo);
Reply vl_nearImgWithFocus(const QString& latitude, const QString& longitude, const QString& offset,
                          const QString& number);
Reply vl_searchImgWithKeyword(const QString& keyword, const QString& number, const QString& offset,
                              const QString& updateTime, bool isEffect);

}  // namespace ZRJsonCenter
