#pragma once

#include <QVariantMap>
#include <memory>

struct ZREventCellDelegate;

/// Composing posts, and the queue in which they travel to the server.
namespace posting {

bool isUploadingPic();

/// Puts a finished post into the queue, where it waits for its turn. The feed may hear how far it is.
void addQueueData(const QVariantMap& entry, bool tellFeed);

/// Passes a post on to the user's own followers, and to outside services if they like.
struct Forward {
  QString placeId, picture, text, shortLink;
  std::weak_ptr<ZREventCellDelegate> screen;  // hears of the post's new counts
};
void openForward(const Forward&);

}  // namespace posting
