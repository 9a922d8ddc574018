#include "protocol/invitations.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

Reply vl_invite_to_vellic(const QString& userId, const QString& service, const QString& nickname,
                          const QString& outsideId, const QString& account) {
  return counted(
      SidHeadersData, "v2_user_invite",
      {{"user_id", userId}, {"ntype", service}, {"nick", nickname}, {"pid", outsideId}, {"account", account}});
}

Reply vl_invite_send_email_invite(const QStringList& emails, const QString& type, const QString& authcode) {
  Data data{{"emails", QJsonArray::fromStringList(emails)}, {"userid", userId()}, {"type", type}};
  if (!authcode.isNull()) data.add({"authcode", authcode});
  return counted(SidHeadersData, "invite_emailinvite", data);
}

Reply vl_invite_send_sms_invite(const QStringList& phoneNumbers, const QString& authcode) {
  Data data{{"phone_no", QJsonArray::fromStringList(phoneNumbers)}, {"uid", userId()}};
  if (!authcode.isNull()) data.add({"authcode", authcode});
  return counted(SidHeadersData, "invite_smsinvite", data);
}

Reply vl_invite_list_Sina(const QString& number, const QString& offset, const QString& keyword) {
  return counted(SidHeadersData, "invite_sina",
                 {{"userid", userId()}, {"offset", offset}, {"num", number}, {"keywords", keyword}});
}

Reply vl_invite_people_followvellic(const QString& type) {
  return counted(SidHeadersData, "people_followvellic",
                 {{"userid", userId()}, {"type", type}, {"is_follow", "true"}});
}

Reply vl_invite_sina_fans(const QString& userIds) {
  return counted(SidHeadersData, "invite_sinaintive",
                 {{"userid", userId()}, {"touids", userIds}, {"type", "fans"}});
}

Reply vl_invite_list_msnWithAccount(const QString& account, const QString& password) {
  return counted(SidHeadersData, "invite_msn",
                 {{"selfid", userId()}, {"msn_user", account}, {"msn_pwd", password}});
}

Reply vl_invite_list_ematilWithAccount(const QString& account, const QString& password, const QString& provider) {
  return counted(
      SidHeadersData, "invite_mail",
      {{"selfid", userId()}, {"mail_user", account}, {"mail_pwd", password}, {"mailprovider", provider}});
}

}  // namespace ZRJsonCenter
