#include "posting/draft.h"

#include <QJsonArray>
#include <QPainter>

#include "core/app_state.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "protocol/exchange.h"
#include "protocol/json_request.h"

namespace {

struct Position {
  QString latitude, longitude;
};

/// What isn't shown isn't told. A picture of the album stays where it was taken, unless it is given to a place
/// that the network knows.
Position positionOf(const Draft& draft) {
  const PostPlace& place = draft.place;
  if (place.locDes.isEmpty()) return {"0.000000", "0.000000"};
  if (place.poiId.isNull() && !draft.from.exifLat.isNull()) return {draft.from.exifLat, draft.from.exifLon};
  return {place.newLat.isNull() ? session().getLat() : place.newLat,
          place.newLon.isNull() ? session().getLon() : place.newLon};
}

QJsonObject detailsOf(const Draft& draft) {
  const posting::NewPost& from = draft.from;
  const auto flag = [](bool on) { return on ? "1" : "0"; };
  const QString source = session().uploadType();
  const Position position = positionOf(draft);
  QJsonObject details{{"title", draft.caption.trimmed()},
                      {"desc", ""},
                      {"is_frame", flag(from.isHaveRect)},
                      {"increase", flag(from.isIncrease)},
                      {"effect", from.effectID},
                      {"uid", session().userID()},
                      {"folder", ""},
                      {"connect_list", QJsonArray::fromStringList(draft.connectList)},
                      {"loc_desc", draft.place.locDes.isEmpty() ? " " : draft.place.locDes},
                      {"fromquarvo", draft.place.poiId.isNull() ? "false" : "true"},
                      {"mode", QString::number(session().viewmode())},
                      {"tags", draft.tags.join(';').replace("; ", ";")},
                      {"lat", position.latitude},
                      {"long", position.longitude},
                      {"audio_length", QString::number(from.recordSeconds)},
                      {"is_rotate", flag(appState().bolRotate)},
                      {"is_tone", flag(appState().bolTiaose)},
                      {"is_blur", flag(appState().bolBlur)}};
  if (source == "YES" || source == "NO") details["is_album"] = flag(source == "NO");
  if (!draft.place.poiId.isNull()) details["poiid"] = draft.place.poiId;
  if (from.video_length > 0) details["video_length"] = QString::number(from.video_length);
  if (!from.exifInfo.isEmpty()) {
    QJsonObject exif = QJsonObject::fromVariantMap(from.exifInfo);
    if (!draft.place.locDes.isEmpty()) {
      exif["latitude"] = from.exifLat.isNull() ? position.latitude : from.exifLat;
      exif["longitude"] = from.exifLat.isNull() ? position.longitude : from.exifLon;
    }
    details["exif_info"] = exif;
  }
  return details;
}

/// Whoever sends it puts the session of that time in.
QString envelope(const char* command, const QJsonObject& data) {
  return protocol::jsonText(
      {{"cmd", command}, {"sid", ""}, {"headers", ZRJSONRequest::getHttpHeaderDictionary()}, {"data", data}});
}

}  // namespace

QVariantMap Draft::entry(const QString& name) const {
  const char* upload = from.okImage.isNull() ? "v2_place_uploadvideo" : "place_addpicture";
  QVariantMap entry{{"imagedata", name},
                    {"uploadid", ZRUtilities::guidGenerator()},
                    {"jsondata", envelope("place_addplace", detailsOf(*this))},
                    {"jsondatature", envelope(upload, {{"uid", session().userID()}})}};
  const QImage& shown = from.okImage.isNull() ? from.clipImage : from.okImage;
  if (!shown.isNull()) entry["showimage"] = ZRUtilities::resizeImage(shown, {64, 64}).image;
  return entry;
}
