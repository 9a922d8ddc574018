#pragma once

#include <QImage>
#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <optional>

#include "kit/listeners.h"

class PlaceDataObject;

/// What has happened to a post; what hasn't changed is absent.
struct PostNews {
  QString id;
  bool isDeleted = false;
  std::optional<bool> isLiked, isFavorite;
  std::optional<int> likes, comments, forwards;
  std::optional<QJsonArray> latest;  // the comments that show below it
  QJsonObject made = {};             // the user has just posted it; as the server describes it
};

/// What the user has done to a person, as the server has agreed.
struct PersonNews {
  QString id;
  std::optional<bool> isFollowed, isBlocked;
  QJsonObject person;  // as some reply describes them
};

/// What the signed-in user has changed about themselves; what hasn't changed is absent.
struct OwnNews {
  QString name, about;
  QImage avatar;
  QString backgroundUrl;             // a ready-made one
  std::optional<QImage> background;  // null: it wasn't taken, and the server still has the one before
};

/// Brings posts as replies describe them up to date; false: there is nothing new for them.
bool takeNews(QJsonObject& post, const PostNews&);
bool takeNews(QJsonArray& posts, const PostNews&);  // the one it is about; a deleted post stays

/// Told once, by id, by whoever did it; every screen that shows the post or person listens. Main thread.
kit::Listeners<const PostNews&>& postNews();
kit::Listeners<const PersonNews&>& personNews();
kit::Listeners<const OwnNews&>& ownNews();

/// Tells everybody, and the screen and view that the post itself reports to.
void tellNews(const PlaceDataObject&, const PostNews&);
