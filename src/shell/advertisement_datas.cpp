#include "shell/advertisement_datas.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/tasks.h"
#include "protocol/square.h"

AdvertisementDatas& AdvertisementDatas::sharedAdvertisementData() {
  static AdvertisementDatas only;
  return only;
}

void AdvertisementDatas::loadData() {
  const auto ask = [latitude = session().getLat(), longitude = session().getLon()] {
    return ZRJsonCenter::vl_getAdsList(latitude, longitude);
  };
  kit::work(ask, [this, asked = ++asked_](const Reply& reply) {
    if (!reply.ok() || asked != asked_) return;  // the last place counts
    preferences().setOriginalAdsArray(reply::list(reply.data(), "lists").toVariantList());
  });
}
