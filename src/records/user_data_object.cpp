#include "records/user_data_object.h"

#include "kit/text_table.h"
#include "records/fields.h"

namespace {

using User = UserDataObject;
constexpr records::Field<User> fields[] = {
    {"id", &User::userId},
    {"display_name", &User::display_name},
    {"display_name_pinyin", &User::display_name_pinyin},
    {"gender", &User::gender},
    {"thumbnail_url", &User::thumbnail_url},
    {"background_url", &User::background_url},
    {"is_organization", &User::is_organization},
    {"is_super_star", &User::is_super_star},
    {"ipad_bgimage_num", &User::ipad_bgimage_num},
    {"is_sendmsg_limited", &User::is_sendmsg_limited},
    {"is_vip", &User::is_vip},
    {"age", &User::age},
    {"vellic_verifyinfo", &User::vellic_verifyinfo},
    {"qq_verifyinfo", &User::qq_verifyinfo},
    {"sina_verifyinfo", &User::sina_verifyinfo},
    {"locdesc", &User::locdesc},
    {"distance", &User::distance},
    {"latitude", &User::latitude},
    {"longitude", &User::longitude},
    {"hide_my_location", &User::hide_my_location},
    {"fan_count", &User::fan_count},
    {"place_count", &User::place_count},
    {"followee_count", &User::followee_count},
    {"is_online", &User::is_online},
    {"is_follow", &User::is_follow},
    {"registration_date", &User::registration_date},
    {"coin_total", &User::coin_total},
    {"is_lock", &User::is_lock},
    {"last_login", &User::last_login},
    {"about_me", &User::about_me},
    {"good_count", &User::good_count},
    {"is_two_way", &User::is_two_way},
    {"is_first_login", &User::is_first_login},
    {"is_being_followed", &User::is_being_followed},
    {"camera", &User::camera},
};

}  // namespace

UserDataObject::UserDataObject(const QJsonObject& user) { records::readTexts(*this, user, fields); }

QString UserDataObject::verification() const {
  const std::pair<const char*, const QString&> vouchers[] = {{"TKN_SINA_VERIFY", sina_verifyinfo},
                                                             {"TKN_TENCENT_VERIFY", qq_verifyinfo},
                                                             {"TKN_VELLIC_VERIFY", vellic_verifyinfo}};
  for (const auto& [who, text] : vouchers)
    if (!text.isEmpty()) return kit::localized(who) + text;
  return {};
}
