#pragma once

#include "kit/listeners.h"
#include "messages/pm_user_db.h"

/// What has happened in the signed-in user's private conversations. It is in the database already.
struct MessageNews {
  QString personId;
  QJsonArray messages;        // that have come in, oldest first, or the one that has been sent
  qint64 number = 0;          // of what the user had written; 0: others wrote
  QString failure;            // why it hasn't been sent; null: it has
  bool isTriedAgain = false;  // it had failed, and is on its way once more
};
kit::Listeners<const MessageNews&>& messageNews();
