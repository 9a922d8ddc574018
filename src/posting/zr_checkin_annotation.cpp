#include "posting/zr_checkin_annotation.h"

#include "core/reply.h"
#include "kit/text_table.h"

static QString describePerson(const QJsonObject& person) {
  const QString words = reply::text(person, "descword");
  if (!words.isNull()) return words;
  QString text = kit::localized("TKN_MAPPEOPLE");
  for (const char* key : {"gender", "age", "distance"}) {
    const QString value = reply::text(person, key);
    if (value.isNull()) return "";
    text.replace(text.indexOf("%@"), 2, value);
  }
  return text;
}

ZRCheckinAnnotation::ZRCheckinAnnotation(const QJsonObject& data, Kind kind)
    : locaType(kind),
      userID(reply::text(data, "user_id")),
      picID(reply::text(data, "id")),
      imageURL(reply::text(data, "thumbnail_url")),
      coordinate(reply::number(data, "latitude"), reply::number(data, "longitude")),
      title(reply::text(data, kind == Place ? "name" : "display_name")),
      subtitle(kind == Place ? reply::text(data, "locdesc") : describePerson(data)) {}
