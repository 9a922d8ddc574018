#pragma once

#include "records/user_data_object.h"

/// A private conversation as the lists show it: with whom, and its last message.
struct MessageContactCellDataObject {
  MessageContactCellDataObject() = default;
  explicit MessageContactCellDataObject(const QJsonObject& conversation);

  UserDataObject userData;  // the other person
  QString content;          // the last message as it came
  QString cellid, is_received, total_count, unread_count;
  QString last_time;            // "MM-dd HH:mm"
  QString emojiContentStr;      // `content`, ready to show
  QStringList emojiContentArr;  // and cut into its pieces
};
