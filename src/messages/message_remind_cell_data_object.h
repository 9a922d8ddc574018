#pragma once

#include "messages/ext_content_data_object.h"
#include "records/user_data_object.h"

/// Somebody mentioned, liked, answered or followed the user, or the network has something to say. What the server
/// left out is null.
struct MessageRemindCellDataObject {
  MessageRemindCellDataObject() = default;
  explicit MessageRemindCellDataObject(const QJsonObject& reminder);

  UserDataObject sender, receiver;
  QString cellid;          // without one it can't be shown
  QString operation_type;  // what happened
  QString place_id;        // the post it is about; "0" or "": none
  QString thumbnail_url;   // of that post
  QString title, content;  // without line breaks
  EXTContentDataObject ext_content;
  QString is_read;
  QString create_time;          // "12-24 21:34", or today's time
  QString ext_type;             // "1" and "5": from an outside service; "2" and "3": spoken
  QString audio, audio_length;  // its own clip
  QString since_id;
  QString place_audio, place_audio_length, place_video, place_video_length;  // of the post
  QString emojiContentStr;                                                   // `content`, ready to show
  QStringList emojiContentArr;                                               // and cut into its pieces
};
