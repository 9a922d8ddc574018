#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <memory>

struct ZRControllerDelegate;

/// What is said about posts. Main thread.
namespace comments {

/// The comments on a post, with a field to write one.
struct About {
  QString placeId;
  QJsonArray comments;  // the latest ones, which are at hand already
  int total = 0;        // how many there are
  QJsonObject replyTo;  // one of them; empty: none. What counts is "id", "content" and the "User"
  bool writes = true;   // at once
};
void openComments(const About&);

/// Those that the post got on an outside service.
struct Outside {
  QString placeId, service = "sina";  // or "qq"
  int count = 0;
  std::weak_ptr<ZRControllerDelegate> screen;  // hears of the new count
  QJsonObject
      replyTo;  // one of them, as the server gives them, or its "comment_id", "link_id" and "third_user_name"
};
void openServiceComments(const Outside&);

}  // namespace comments
