#include "messages/message_contact_cell_data_object.h"

#include "core/reply.h"
#include "kit/text_table.h"
#include "messages/contents.h"
#include "richtext/markup.h"

MessageContactCellDataObject::MessageContactCellDataObject(const QJsonObject& conversation)
    : userData(reply::object(conversation, "contact_summary")),
      content(reply::text(conversation, "content")),
      cellid(reply::text(conversation, "id")),
      is_received(reply::text(conversation, "is_received")),
      total_count(reply::text(conversation, "total_count")),
      unread_count(reply::text(conversation, "unread_count")),
      last_time(messages::shownTime(reply::text(conversation, "last_time"), ZRUtilities::getTimeByYearMonthDate)) {
  const QJsonArray messages = reply::list(conversation, "messages");
  if (content.isEmpty() && !messages.isEmpty()) {
    content = reply::text(messages.last(), "content");
    if (content.isEmpty() && reply::flag(messages.last(), "is_audio"))
      content = kit::localized("TKN_MESSAGE_VOICE");
    last_time =
        messages::shownTime(reply::text(messages.last(), "create_time"), ZRUtilities::getTimeByYearMonthDate);
  }
  if (content.isEmpty()) return;
  emojiContentStr = richtext::Markup::checkText(messages::withoutBreaks(content));
  emojiContentArr = richtext::Markup::splitString(emojiContentStr);
}
