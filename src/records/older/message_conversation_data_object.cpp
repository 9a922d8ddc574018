#include "records/older/message_conversation_data_object.h"

#include "records/fields.h"
#include "richtext/markup.h"

MessageConversationDataObject::MessageConversationDataObject(const QJsonObject& page)
    : myself(reply::object(page, "my_summary")),
      other(reply::object(page, "contact_summary")),
      talkList(reply::list(page, "list")),
      havenextpage(page.value("havenextpage")),
      total(reply::text(page, "total")),
      since_id(reply::text(page, "since_id")) {}

namespace {

using Message = MessageConversationDataCellObject;
constexpr records::Field<Message> fields[] = {
    {"id", &Message::cellid},       {"sender_id", &Message::sender_id}, {"receiver_id", &Message::receiver_id},
    {"content", &Message::content}, {"is_read", &Message::is_read},     {"create_time", &Message::create_time},
};

}  // namespace

MessageConversationDataCellObject::MessageConversationDataCellObject(const QJsonObject& message) {
  records::readTexts(*this, message, fields);
  const QString moment = ZRUtilities::getTimeByYearMonthDate(create_time);
  if (!moment.isNull()) create_time = moment;
  if (content.isNull()) return;
  emojiContentStr = richtext::Markup::checkText(content);
  emojiContentArr = richtext::Markup::splitString(emojiContentStr);
}
