#include "messages/message_remind_cell_data_object.h"

#include "messages/contents.h"
#include "records/fields.h"
#include "richtext/markup.h"

namespace {

using Reminder = MessageRemindCellDataObject;
constexpr records::Field<Reminder> fields[] = {
    {"id", &Reminder::cellid},
    {"operation_type", &Reminder::operation_type},
    {"place_id", &Reminder::place_id},
    {"thumbnail_url", &Reminder::thumbnail_url},
    {"title", &Reminder::title},
    {"content", &Reminder::content},
    {"is_read", &Reminder::is_read},
    {"create_time", &Reminder::create_time},
    {"ext_type", &Reminder::ext_type},
    {"audio", &Reminder::audio},
    {"audio_length", &Reminder::audio_length},
    {"since_id", &Reminder::since_id},
    {"place_audio", &Reminder::place_audio},
    {"place_audio_length", &Reminder::place_audio_length},
    {"place_video", &Reminder::place_video},
    {"place_video_length", &Reminder::place_video_length},
};

}  // namespace

MessageRemindCellDataObject::MessageRemindCellDataObject(const QJsonObject& reminder)
    : sender(reply::object(reminder, "sender_summary")),
      receiver(reply::object(reminder, "receiver_summary")),
      ext_content(reply::object(reminder, "ext_content")) {
  records::readTexts(*this, reminder, fields);
  if (reminder.contains("place_id") && place_id.isNull()) place_id = "";
  create_time = messages::shownTime(
      create_time, [](const QString& time) { return ZRUtilities::getVersion7TimeInterval(time); });
  if (content.isEmpty()) return;
  content = messages::withoutBreaks(content);
  emojiContentStr = richtext::Markup::checkText(content);
  emojiContentArr = richtext::Markup::splitString(emojiContentStr);
}
