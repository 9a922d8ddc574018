#include "shell/advertisement_data_object.h"

#include "core/reply.h"
#include "shell/open.h"

AdvertisementDataObject::AdvertisementDataObject(const QJsonObject& ad)
    : advType(reply::text(ad, "type")),
      advID(reply::text(ad, "id")),
      imageURL(reply::text(ad, "imagename")),
      advHeight(reply::text(ad, "height")),
      advWidth(reply::text(ad, "width")),
      adv_click_url(reply::text(ad, "adv_click_url")),
      open_banner_type(reply::text(ad, "open_banner_type")),
      open_info_para(reply::text(ad, "open_info_para")) {}

void AdvertisementDataObject::open() const {
  shell::adsGo2AppOrWeb(adv_click_url, open_banner_type);
  shell::clikeAdvNum(advID);
}

Advertisements readAdvertisements(const QJsonArray& list) {
  Advertisements all;
  for (const QJsonValue ad : list) all.emplace_back(ad.toObject());
  return all;
}
