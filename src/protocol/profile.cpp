#include "protocol/profile.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "protocol/exchange.h"
#include "protocol/json_request.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

namespace {

Reply sendPicture(const QString& command, const QString& picture, const QString& sid = {}) {
  const bool isUsers = sid.isEmpty();
  const QJsonObject json =
      envelope(SidHeadersData, command, {{"id", isUsers ? userId() : QString()}, {"mimetype", "image/jpeg"}},
               isUsers ? sessionId() : sid);
  const QString upload = ZRUtilities::guidGenerator();
  session().uploadID = upload;
  return ZRJSONRequest().invokeService(upload, picture, QString::fromUtf8(jsonText(json)));
}

}  // namespace

Reply vl_getUserProfile() { return vl_getOtherUserProfile(userId()); }

Reply vl_getOtherUserProfile(const QString& userId) {
  return counted(SidHeadersData, "security_getsetting", {{"uid", userId}});
}

Reply vl_get_v2_user_info() {
  return counted(DataHeadersSid, "v2_user_getuser", {{"user_id", preferences().getUserId()}});
}

Reply vl_setUserSettingWithCountry(const ProfileFields& fields) {
  Data data;
  for (const Pair& field :
       {Pair("country", fields.country), Pair("province", fields.province), Pair("city", fields.city),
        Pair("displayname", fields.displayName), Pair("birthday", fields.birthday), Pair("gender", fields.gender),
        Pair("relationship", fields.relationship), Pair("uid", userId()), Pair("phone_number", fields.phoneNumber),
        Pair("about_me", fields.description)})
    data.add(field);
  return counted(SidHeadersData, "security_setting", data);
}

Reply vl_uploadUserAvatar(const QString& picture, const QString& session) {
  return sendPicture("security_uploadimage", picture, session);
}

Reply vl_uploadUserBackGround(const QString& picture) {
  return sendPicture("security_uploadbackgroundimage", picture);
}

Reply vl_getPersonal_Back_Image() { return counted(SidHeadersData, "v2_user_getsyspreviewbg", Data::none()); }

Reply vl_uploadUserLocationBackGround(const QString& pictureNumber) {
  return counted(SidHeadersData, "v2_user_setsystembgimage", {{"user_id", userId()}, {"number", pictureNumber}});
}

Reply vl_getcountry() { return counted(SidHeadersData, "search_getcountry", {{"offset", "0"}}); }

Reply vl_getPovinceWithCountry(const QString& country) {
  return counted(SidHeadersData, "search_getprovince", {{"country", country}});
}

Reply vl_getCityWithCountry(const QString& country, const QString& province) {
  return counted(SidHeadersData, "search_getcity", {{"country", country}, {"province", province}});
}

Reply vl_setImage(const QString& viewMode) {
  return counted(DataSidHeaders, "security_mode", {{"userid", userId()}, {"view_mode", viewMode}});
}

Reply vl_getImageSet() { return vl_setImage(""); }

Reply vl_getHelpData() { return counted(SidHeadersData, "support_help", Data::none()); }

Reply vl_feedback(const QString& text) {
  return counted(SidHeadersData, "support_feedback", {{"uid", userId()}, {"backinfo", text}});
}

Reply vl_pwChangeWithNewPw(const QString& password) {
  return counted(SidHeadersData, "security_password", {{"uid", userId()}, {"password", password}});
}

Reply vl_setPermission(const QString& location, const QString& searchable, const QString& content) {
  return counted(
      SidHeadersData, "security_allpermissions",
      {{"id", userId()}, {"searchable", searchable}, {"locpermissions", location}, {"permissions", content}});
}

Reply vl_getPushSet() {
  return counted(SidDataHeaders, "security_push",
                 {{"userid", userId()},
                  {"action", "get"},
                  {"message_0", ""},
                  {"message_1", ""},
                  {"iphonetoken", preferences().getDeviceToken()}});
}

Reply vl_setPushPrivate(int privateMessages, int notices, int likes, int mentions, int comments) {
  return counted(SidDataHeaders, "security_push",
                 {{"userid", userId()},
                  {"action", "set"},
                  {"message_0", QString::number(privateMessages)},
                  {"message_1", QString::number(notices)},
                  {"message_2", QString::number(likes)},
                  {"at", QString::number(mentions)},
                  {"comment", QString::number(comments)},
                  {"iphonetoken", preferences().getDeviceToken()}});
}

Reply vl_getShareGood(const QString& shareable) {
  return counted(SidDataHeaders, "security_sharegood", {{"userid", userId()}, {"shareable", shareable}});
}

Reply vl_getCommonsns(const QString& shareable) {
  return counted(SidDataHeaders, "security_sharecommon", {{"userid", userId()}, {"shareable", shareable}});
}

Reply vl_setSendMsgRule(const QString& limited) {
  return counted(SidDataHeaders, "people_setsendmsgrule", {{"uid", userId()}, {"is_sendmsg_limited", limited}});
}

}  // namespace ZRJsonCenter
