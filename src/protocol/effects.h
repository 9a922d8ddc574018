#pragma once

#include "protocol/json_center.h"

/// Filters, their market, and watermarks.
namespace ZRJsonCenter {

Reply vl_getFilterData(const QString& version);
Reply vl_v2_getFilterMarketData();
Reply vl_SetFilterOp(bool remove, const QString& filterId);  // quiet, for the signed-in user
Reply vl_v2_user_filteroperation(const QString& userId, const QString& filterId, bool remove);
Reply vl_v2_effect_getinfo(const QString& effectId, bool fromQuarvo, bool needsLocation,
                           const QString& photoLatitude = "", const QString& photoLongitude = "",
                           const QString& photoTime = "");
Reply vl_v2_effect_zipdownload(const QString& version, const QString& url);

}  // namespace ZRJsonCenter
