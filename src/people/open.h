#pragma once

#include <QString>
#include <functional>

/// Lists of people.
namespace people {

void openSearch(const QString& keyword);
void openLikers(const QString& placeId);  // of a post

/// The user's friends on a linked service; `name` is how the service calls itself.
void openFriendsOnService(const QString& service, const QString& name);

// Picking a friend. Both close by themselves.

/// Somebody to mention; `picked` hears the name to write after the "@".
void pickMention(std::function<void(const QString& name)> picked);

/// Whom to write a message to. What `picked` opens takes the page's place.
void pickReceiver(std::function<void(const QString& userId, const QString& userName)> picked);

/// Fetches the people whom the user follows, unless they are kept on this device already.
void loadFriendCache();

}  // namespace people
