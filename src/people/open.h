#pragma once

#include <QJsonObject>
#include <QString>
#include <functional>
#include <memory>

#include "kit/forward.h"

/// Lists of people.
namespace people {

void openSearch(const QString& keyword);
void openFollows(const QString& userId);
void openFans(const QString& userId);
void openLikers(const QString& placeId);  // of a post

/// The user's friends on a linked service; `name` is how the service calls itself.
void openFriendsOnService(const QString& service, const QString& name);

// Picking a friend. Both close by themselves.

/// Somebody to mention; `picked` hears the name to write after the "@".
void pickMention(std::function<void(const QString& name)> picked);

/// Whom to write a message to. What `picked` opens takes the page's place.
void pickReceiver(std::function<void(const QString& userId, const QString& userName)> picked);

/// Those whose name or pinyin holds the text, among the friends kept on this device and in their order.
QList<QJsonObject> findFriends(const QString& text);
std::shared_ptr<kit::View> makeFriendRow(const QJsonObject& person);  // 60 points high; the list handles the tap

/// Fetches the people whom the user follows, unless they are kept on this device already.
void loadFriendCache();

}  // namespace people
