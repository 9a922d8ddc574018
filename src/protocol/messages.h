#pragma once

#include <optional>

#include "protocol/json_center.h"

/// Private messages, reminders, and the polls that look for them.
namespace ZRJsonCenter {

Reply vl_v2message_contactslist(const QString& number, const QString& offset);
/// `unasked`: the user doesn't wait for it, so nothing tells them when there is no connection.
Reply vl_v2message_conversation(const QString& number, const QString& offset, const QString& userId,
                                bool unasked = false);
Reply vl_v2message_conversationwithsinceid(const QString& sinceId, const QString& userId, bool unasked = false);
Reply vl_message_deleteall(const QString& userId);
Reply vl_writeMessage(const QString& receiverId, const QString& content);
Reply vl_deleteMessageWithIDs(const QString& messageId);
Reply vl_messageV2sendletter(const QString& content, const QString& receiverId, const QString& responseId);

/// Mentions, likes, comments and notices.
Reply vl_v2getMessageList(const QString& type, const QString& folder, const QString& offset, const QString& number,
                          const std::optional<QJsonArray>& filter = {}, const QString& sinceId = {});

Reply vl_v2message_newmessage();  // what the left drawer counts
Reply vl_get_v2_user_push_statistics(const QString& userId, const QJsonObject& payload);

// While nobody is signed in, these send nothing.
Reply vl_getMessageNewWithTime(const QString& fromDate);  // takes the page chain along
Reply vl_getMessageNewWithMistakeInfo(const QString& report);
Reply vl_getImageMistakeInfo(const QJsonObject& report);
Reply vl_getMessageConversationNew(const QString& sinceId);

}  // namespace ZRJsonCenter
