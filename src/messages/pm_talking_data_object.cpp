#include "messages/pm_talking_data_object.h"

#include "records/fields.h"

namespace {

using Message = PMTalkingDataObject;
constexpr records::Field<Message> fields[] = {
    {"id", &Message::messageid},
    {"sender_id", &Message::sender_id},
    {"receiver_id", &Message::receiver_id},
    {"content", &Message::content},
    {"create_time", &Message::create_time},
    {"is_audio", &Message::is_audio},
    {"audio_length", &Message::audio_length},
    {"audio_path", &Message::audio_path},
};

}  // namespace

PMTalkingDataObject::PMTalkingDataObject(const QJsonObject& message) {
  records::readTexts(*this, message, fields);
  if (create_time.contains(':') && create_time.size() > 11)
    create_time = ZRUtilities::getTimeByYearMonthDate(create_time);
  if (create_time.isEmpty()) create_time = ZRUtilities::getNowTimeByYearMonthDate();
}
