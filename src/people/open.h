#pragma once

#include <QString>
#include <functional>

/// Lists of people.
namespace people {

/// The user's friends on a linked service; `name` is how the service calls itself.
void openFriendsOnService(const QString& service, const QString& name);

/// Lets the user pick a friend to mention; `picked` hears the name to write after the "@".
void pickMention(std::function<void(const QString& name)> picked);

void openLikers(const QString& placeId);  // of a post

/// Fetches the people whom the user follows, unless they are kept on this device already.
void loadFriendCache();

}  // namespace people
