#include "camera/watermarks.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "protocol/effects.h"
#include "protocol/places.h"

namespace camera {
namespace {

/// The filter's own, which the server words anew for each picture; what it said last when it can't be reached.
QJsonArray ofFilter(const Shot& shot, const QString& latitude, const QString& longitude) {
  if (preferences().getStringWithKey("isHaveWaterMark" + shot.effect).toInt() < 1) return {};
  const QString kept = "waterMark" + shot.effect;
  const QString time = shot.fromAlbum ? ZRPreferenceManager::stringFromDate(shot.taken) : "";
  const Reply reply = shot.fromAlbum
                          ? ZRJsonCenter::vl_v2_effect_getinfo(shot.effect, false, true, latitude, longitude, time)
                          : ZRJsonCenter::vl_v2_effect_getinfo(shot.effect, false, true);
  if (reply.ok() && !shot.fromAlbum) preferences().setStringWithKey(reply.data().toObject().toVariantMap(), kept);
  const QJsonValue known =
      reply.ok() ? reply.data() : QJsonObject::fromVariantMap(preferences().getValue(kept).toMap());
  return reply::list(known, "watermark");
}

}  // namespace

std::vector<Watermark> watermarksAtHand(const Shot& shot) {
  if (!shot.taken.isValid()) return {};
  return {{"watermark_time", ZRUtilities::getCurrentTimeByType(3, shot.taken)}};
}

std::vector<Watermark> findWatermarks(const Shot& shot) {
  std::vector<Watermark> all = watermarksAtHand(shot);
  const auto add = [&all](const char* picture, const QString& text) {
    if (!text.trimmed().isEmpty()) all.push_back({picture, text.trimmed()});
  };
  const QGeoCoordinate place = shot.fromAlbum ? shot.place : session().getGPSLocation();
  const QString latitude = place.isValid() ? QString::number(place.latitude(), 'f', 6) : QString("");
  const QString longitude = place.isValid() ? QString::number(place.longitude(), 'f', 6) : QString("");
  for (const QJsonValue& one : ofFilter(shot, latitude, longitude))
    add("watermark_filter", reply::text(one, "text"));
  if (place.isValid()) {
    const Reply words = ZRJsonCenter::vl_location_locdesc(latitude, longitude, "false");
    const QString description = reply::text(words.data(), "locdesc");
    if (!shot.fromAlbum && !description.isEmpty()) session().locationDes = description;
    add("watermark_place", description);
    add("watermark_city",
        reply::text(ZRJsonCenter::vl_v2_location_city(latitude, longitude, "false").data(), "city"));
  }
  for (const QString& text : effects::ownWatermarks()) add("watermark_filter", text);
  return all;
}

}  // namespace camera
