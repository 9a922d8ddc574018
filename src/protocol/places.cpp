#include "protocol/places.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

Reply vl_listNearbyAddressWithBackCount(const QString& number, const QString& keyword, const QString& offset,
                                        const QString& latitude, const QString& longitude,
                                        const QString& fromQuarvo) {
  return counted(DataSidHeaders, "search_lookup",
                 {{"num", number},
                  {"query", keyword},
                  {"offset", offset},
                  {"lat", latitude},
                  {"lon", longitude},
                  {"fromquarvo", fromQuarvo}});
}

Reply vl_searchNearbyPOIs(const QString& number, const QString& offset, const QString& latitude,
                          const QString& longitude, const QString& fromQuarvo) {
  return counted(
      DataSidHeaders, "search_nearpoi",
      {{"num", number}, {"offset", offset}, {"lat", latitude}, {"lon", longitude}, {"fromquarvo", fromQuarvo}});
}

Reply vl_location_locdesc(const QString& latitude, const QString& longitude, const QString& fromQuarvo) {
  return quiet(DataSidHeaders, "location_locdesc",
               {{"latitude", latitude}, {"longitude", longitude}, {"fromquarvo", fromQuarvo}});
}

Reply vl_v2_location_city(const QString& latitude, const QString& longitude, const QString& fromQuarvo) {
  return quiet(DataSidHeaders, "v2_location_city",
               {{"latitude", latitude}, {"longitude", longitude}, {"fromquarvo", fromQuarvo}});
}

Reply vl_nearImgWithFocus(const QString& latitude, const QString& longitude, const QString& offset,
                          const QString& number) {
  return counted(SidHeadersData, "search_nearbyplace",
                 {{"lat", latitude}, {"lon", longitude}, {"offset", offset}, {"num", number}});
}

Reply vl_searchImgWithKeyword(const QString& keyword, const QString& number, const QString& offset,
                              const QString& updateTime, bool isEffect) {
  return counted(SidHeadersData, isEffect ? "search_effect" : "search_place",
                 {{isEffect ? "effect_type" : "searchkey", keyword},
                  {"num", number},
                  {"offset", offset},
                  {"update_time", updateTime}});
}

}  // namespace ZRJsonCenter
