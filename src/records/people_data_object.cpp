#include "records/people_data_object.h"

#include <array>

#include "core/reply.h"
#include "kit/text_table.h"

namespace {

using People = PeopleDataObject;

/// The first key that holds a text wins; without one the field gets the default, null if there is none.
struct Chain {
  QString People::*text;
  std::array<const char*, 3> keys;
  const char* otherwise = nullptr;
};

constexpr Chain chains[] = {
    {&People::userId, {"user_id", "id", "userid"}, ""},
    {&People::disName, {"display_name", "name", "username"}, ""},
    {&People::thumbnailURL, {"thumbnail_url", "userurl"}},
    {&People::distance, {"distance_num", "distance"}, ""},
    {&People::locDesc, {"locdesc", "description"}, ""},
    {&People::isFollow, {"isfollow"}, ""},
    {&People::gender, {"gender"}, ""},
    {&People::age, {"age"}, ""},
    {&People::lat, {"latitude"}, "0.0"},
    {&People::lon, {"longitude"}, "0.0"},
    {&People::viewedTime, {"viewedtime"}, ""},
    {&People::isVip, {"is_quarvo_vip", "is_vip"}},
    {&People::is_Organization, {"is_organization"}},
    {&People::super_star, {"is_super_star"}},
    {&People::isOnLine, {"online", "is_online"}, "false"},
    {&People::picture_count, {"place_count"}},
    {&People::fans_count, {"fans_count"}},
    {&People::realName, {"real_name"}},
    {&People::display_name_pinyin, {"display_name_pinyin"}, ""},
    {&People::recommend_reason, {"recommend_reason"}},
};

QString read(const QJsonObject& person, const Chain& chain) {
  for (const char* key : chain.keys) {
    const QString text = key ? reply::text(person, key) : QString();
    if (!text.isNull()) return text;
  }
  return chain.otherwise ? QString::fromLatin1(chain.otherwise) : QString();
}

}  // namespace

PeopleDataObject::PeopleDataObject(const QJsonObject& person) {
  for (const Chain& chain : chains) this->*chain.text = read(person, chain);
}

QString PeopleDataObject::nameGenderAge() const {
  QStringList known{disName, genderName(gender), age};
  known.removeAll("");
  return known.join("  ");
}

QString PeopleDataObject::howFar() const {
  const int metres = distance.isEmpty() ? -1 : distance.toInt();
  if (metres == -1) return {};
  const bool isFar = metres >= 1000;
  return kit::localized(isFar ? "TKN_ME_MILE" : "TKN_ME_METER")
      .replace("%d", QString::number(isFar ? metres / 1000 : metres));
}

QString genderName(const QString& gender) {
  const char* name = gender.startsWith('M') ? "TKN_MALE" : gender.startsWith('F') ? "TKN_FEMALE" : nullptr;
  return name ? kit::localized(name) : "";
}
