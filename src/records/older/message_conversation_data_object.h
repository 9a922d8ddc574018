#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QStringList>

#include "records/user_data_object.h"

/// One page of a private conversation.
struct MessageConversationDataObject {
  MessageConversationDataObject() = default;
  explicit MessageConversationDataObject(const QJsonObject&);

  UserDataObject myself;
  UserDataObject other;
  QJsonArray talkList;
  QJsonValue havenextpage;  // as received; "false": no older page
  QString total;
  QString since_id;
};

/// One message of it.
struct MessageConversationDataCellObject {
  MessageConversationDataCellObject() = default;
  explicit MessageConversationDataCellObject(const QJsonObject&);

  QString cellid;
  QString sender_id;
  QString receiver_id;
  QString content;
  QString is_read;
  QString create_time;          // "MM-dd HH:mm"
  QString emojiContentStr;      // `content`, ready to show
  QStringList emojiContentArr;  // and cut into its pieces
};
