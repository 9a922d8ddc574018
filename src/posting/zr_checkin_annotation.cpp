#include "posting/zr_checkin_annotation.h"

#include "core/reply.h"
#include "kit/text_table.h"
#include "records/people_data_object.h"

static QString describePerson(const QJsonObject& person) {
  const QString words = reply::text(person, "descword");
  if (!words.isNull()) return words;
  const PeopleDataObject known(person);
  const QString gender = genderName(known.gender), distance = known.howFar();
  if (gender.isEmpty() || known.age.isEmpty() || distance.isEmpty()) return "";
  QString text = kit::localized("TKN_MAPPEOPLE");
  for (const QString& part : {gender, known.age, distance}) text.replace(text.indexOf("%@"), 2, part);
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
