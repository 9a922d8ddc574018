#include "posting/unsent.h"

#include "core/preference_manager.h"

static QString keyOf(const QString& user) { return user + "unsent"; }

constexpr std::pair<const char*, QString PostPlace::*> parts[] = {{"locdesc", &PostPlace::locDes},
                                                                  {"lat", &PostPlace::newLat},
                                                                  {"lon", &PostPlace::newLon},
                                                                  {"poiid", &PostPlace::poiId}};

Unsent Unsent::of(const QString& user) {
  const QVariantMap kept = preferences().getValue(keyOf(user)).toMap();
  Unsent found{kept["picture"].toString(), kept["caption"].toString(), kept["tags"].toStringList(), {}};
  if (!kept.contains("place")) return found;
  found.place.emplace();
  const QVariantMap place = kept["place"].toMap();
  for (const auto& [key, part] : parts)
    if (place.contains(key)) (*found.place).*part = place[key].toString();
  return found;
}

void Unsent::keep(const QString& user) const {
  QVariantMap kept;
  if (!picture.isEmpty()) kept["picture"] = picture;
  if (!caption.isEmpty()) kept["caption"] = caption;
  if (!tags.isEmpty()) kept["tags"] = tags;
  if (place) {
    QVariantMap chosen;
    for (const auto& [key, part] : parts)
      if (!((*place).*part).isNull()) chosen[key] = (*place).*part;
    kept["place"] = chosen;
  }
  if (preferences().getValue(keyOf(user)).toMap() != kept)
    preferences().setStringWithKey(kept.isEmpty() ? QVariant() : kept, keyOf(user));
}

static QString forwardsOf(const QString& user) { return user + "unsentforwards"; }

UnsentForward UnsentForward::of(const QString& user, const QString& placeId) {
  const QVariantMap kept = preferences().getValue(forwardsOf(user)).toMap()[placeId].toMap();
  return {kept["comment"].toString(), kept.value("iscomment", true).toBool()};
}

void UnsentForward::keep(const QString& user, const QString& placeId) const {
  const QVariantMap before = preferences().getValue(forwardsOf(user)).toMap();
  QVariantMap kept = before;
  kept.remove(placeId);
  if (!comment.isEmpty()) kept[placeId] = QVariantMap{{"comment", comment}, {"iscomment", isComment}};
  if (kept != before) preferences().setStringWithKey(kept.isEmpty() ? QVariant() : kept, forwardsOf(user));
}
