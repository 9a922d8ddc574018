#include "protocol/messages.h"

#include "core/preference_manager.h"
#include "core/session_info.h"

using namespace protocol;
using enum protocol::Order;

namespace ZRJsonCenter {

namespace {

Reply report(const Pair& log, const char* kind) {
  const QString user = userId();
  if (user.isNull()) return {};
  return quiet(DataSidHeaders, "message_havenewmsg", {{"uid", user}, log, {"type", kind}});
}

}  // namespace

Reply vl_v2message_contactslist(const QString& number, const QString& offset) {
  return counted(SidHeadersData, "v2_message_contactlist",
                 {{"userid", userId()}, {"num", number}, {"offset", offset}});
}

Reply vl_v2message_conversation(const QString& number, const QString& offset, const QString& otherId,
                                bool unasked) {
  return (unasked ? quiet : counted)(
      SidHeadersData, "v2_message_conversation",
      {{"selfid", userId()}, {"userid", otherId}, {"num", number}, {"offset", offset}}, sessionId());
}

Reply vl_v2message_conversationwithsinceid(const QString& sinceId, const QString& otherId, bool unasked) {
  return (unasked ? quiet : counted)(SidHeadersData, "v2_message_conversation",
                                     {{"selfid", userId()}, {"userid", otherId}, {"since_id", sinceId}},
                                     sessionId());
}

Reply vl_message_deleteall(const QString& otherId) {
  return counted(SidHeadersData, "message_deleteall", {{"selfid", userId()}, {"userid", otherId}});
}

Reply vl_writeMessage(const QString& receiverId, const QString& content) {
  return counted(DataSidHeaders, "message_write",
                 {{"list", QJsonArray{receiverId}}, {"body", content}, {"subject", ""}, {"userid", userId()}});
}

Reply vl_deleteMessageWithIDs(const QString& messageId) {
  return counted(DataSidHeaders, "message_delete", {{"list", QJsonArray{messageId}}, {"userid", userId()}});
}

Reply vl_messageV2sendletter(const QString& content, const QString& receiverId, const QString& responseId) {
  return quiet(DataSidHeaders, "v2_message_sendletter",
               {{"receive_id", receiverId}, {"content", content}, {"response_id", responseId}});
}

Reply vl_v2getMessageList(const QString& type, const QString& folder, const QString& offset, const QString& number,
                          const std::optional<QJsonArray>& filter, const QString& sinceId) {
  Data data{
      {"uid", userId()}, {"message_type", type}, {"folder_type", folder}, {"offset", offset}, {"num", number}};
  if (!sinceId.isEmpty() || (filter && !filter->isEmpty()))
    data.then({"is_need_filtrate", filter ? QJsonValue(*filter) : QJsonValue(QJsonValue::Undefined)});
  if (!sinceId.isEmpty()) data.then({"since_id", sinceId});
  return counted(DataHeadersSid, "v2_message_remindlist", data.then({"selfid", userId()}));
}

Reply vl_v2message_newmessage() {
  return counted(SidHeadersData, "v2_message_newmsg",
                 {{"user_id", userId()},
                  {"visitor_num", "6"},
                  {"adv_num", "1"},
                  {"fromquarvo", "false"},
                  {"latitude", session().getLat()},
                  {"longitude", session().getLon()}});
}

Reply vl_get_v2_user_push_statistics(const QString& userId, const QJsonObject& payload) {
  return quiet(DataSidHeaders, "v2_user_push_statistics", {{"user_id", userId}, {"push_content", payload}},
               preferences().getSessionId());
}

Reply vl_getMessageNewWithTime(const QString& fromDate) {
  const QString user = userId();
  if (user.isNull()) return {};
  Data data{{"uid", user}, {"from_date", fromDate}};
  return quiet(DataSidHeaders, "message_havenewmsg", data.add({"action_chain", session().uploadSave()}));
}

Reply vl_getMessageNewWithMistakeInfo(const QString& text) { return report({"log", text}, "0"); }

Reply vl_getImageMistakeInfo(const QJsonObject& about) { return report({"log", about}, "1"); }

Reply vl_getMessageConversationNew(const QString& sinceId) {
  if (userId().isNull()) return {};
  return quiet(DataSidHeaders, "v2_message_newconversation", {{"since_id", sinceId}});
}

}  // namespace ZRJsonCenter
