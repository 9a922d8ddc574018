#pragma once

#include <QVariantMap>

/// Composing posts, and the queue in which they travel to the server.
namespace posting {

bool isUploadingPic();

/// Puts a finished post into the queue, where it waits for its turn. The feed may hear how far it is.
void addQueueData(const QVariantMap& entry, bool tellFeed);

}  // namespace posting
