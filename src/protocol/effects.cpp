#include "protocol/effects.h"

#include "core/session_info.h"
#include "core/utilities.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

namespace {

Data filterOperation(const QString& userId, const QString& filterId, bool remove) {
  return {{"user_id", userId}, {"filter_id", filterId}, {"action", remove ? "delete" : "add"}};
}

}  // namespace

Reply vl_getFilterData(const QString& version) {
  return counted(DataSidHeaders, "place_getfilter", {{"version", version}});
}

Reply vl_v2_getFilterMarketData() { return counted(SidHeadersData, "v2_place_getnewfilter", Data::none()); }

Reply vl_SetFilterOp(bool remove, const QString& filterId) {
  if (userId().isNull()) return {};
  return quiet(DataSidHeaders, "v2_user_filteroperation", filterOperation(userId(), filterId, remove));
}

Reply vl_v2_user_filteroperation(const QString& userId, const QString& filterId, bool remove) {
  return counted(DataSidHeaders, "v2_user_filteroperation", filterOperation(userId, filterId, remove));
}

Reply vl_v2_effect_getinfo(const QString& effectId, bool fromQuarvo, bool needsLocation,
                           const QString& photoLatitude, const QString& photoLongitude, const QString& photoTime) {
  Data data{{"uid", userId()},
            {"effectid", effectId},
            {"local_datetime", ZRUtilities::getCurrentLocalDate()},
            {"fromquarvo", fromQuarvo ? "true" : "false"}};
  if (needsLocation) data.add({"lat", session().getLat()}).add({"lon", session().getLon()});
  data.add({"create_lat", photoLatitude}).add({"create_lon", photoLongitude}).add({"create_time", photoTime});
  return counted(DataSidHeaders, "v2_effect_getinfo", data);
}

Reply vl_v2_effect_zipdownload(const QString& version, const QString& url) {
  return counted(DataSidHeaders, "v2_effect_zipdownload",
                 {{"uid", userId()}, {"version", version}, {"filters_url", url}});
}

}  // namespace ZRJsonCenter
