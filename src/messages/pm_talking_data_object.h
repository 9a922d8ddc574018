#pragma once

#include <QJsonObject>
#include <QString>

/// One private message. What the server left out is null.
struct PMTalkingDataObject {
  PMTalkingDataObject() = default;
  explicit PMTalkingDataObject(const QJsonObject& message);

  QString messageid, sender_id, receiver_id, content;
  QString create_time;             // "MM-dd HH:mm"
  QString is_audio, audio_length;  // "1" for a voice message; its seconds
  QString audio_path;              // where its clip is fetched
};
