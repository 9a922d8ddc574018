#pragma once

#include <QStringList>

#include "protocol/json_center.h"

/// Asking people from elsewhere to join.
namespace ZRJsonCenter {

Reply vl_invite_to_vellic(const QString& userId, const QString& service, const QString& nickname,
                          const QString& outsideId, const QString& account);
/// The server may ask for the code of a picture first: "err" 2.
Reply vl_invite_send_email_invite(const QStringList& emails, const QString& type, const QString& authcode = {});
Reply vl_invite_send_sms_invite(const QStringList& phoneNumbers, const QString& authcode = {});
Reply vl_invite_list_Sina(const QString& number, const QString& offset, const QString& keyword);
Reply vl_invite_people_followvellic(const QString& type);
Reply vl_invite_sina_fans(const QString& userIds);

/// These hand the password of another service to the server: no screen may ask for it.
Reply vl_invite_list_msnWithAccount(const QString& account, const QString& password);
Reply vl_invite_list_ematilWithAccount(const QString& account, const QString& password, const QString& provider);

}  // namespace ZRJsonCenter
