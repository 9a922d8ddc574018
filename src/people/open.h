#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QRectF>
#include <QString>
#include <functional>
#include <memory>

#include "kit/forward.h"

class GDataObjectV2;
class ZRController;

/// Lists of people.
namespace people {

void openSearch(const QString& keyword);
void openFollows(const QString& userId);
void openFans(const QString& userId);
void openLikers(const QString& placeId);  // of a post

/// Asks how far away people may be, and leads to those who are no further.
std::shared_ptr<kit::View> makeRadiusList(QRectF frame);

// Whom the user knows outside; `left`: the page was closed, where links may have changed

/// On a linked service; `name` is how it calls itself.
void openFriendsOnService(const QString& service, const QString& name, std::function<void()> left = {});
void openFriendsInContacts(const QString& name, std::function<void()> left = {});  // once they have been sent
void openContacts();  // everybody in the address book, to be invited

// Picking a friend. Both close by themselves.

/// Somebody to mention; `picked` hears the name to write after the "@".
void pickMention(std::function<void(const QString& name)> picked);

/// Whom to write a message to. What `picked` opens takes the page's place.
void pickReceiver(std::function<void(const QString& userId, const QString& userName)> picked);

// Rows for other rooms. Those with a button to follow somebody show on `screen` that the server is asked.

std::shared_ptr<GDataObjectV2> makeVisitorRow(const QJsonObject& person, std::weak_ptr<ZRController> screen);
std::shared_ptr<GDataObjectV2> makeProposedRow(const QJsonObject& person, std::weak_ptr<ZRController> screen);

/// One way to find friends: {"img", "name", "desc", "count", "linked"}. The last one has the title of what
/// follows.
std::shared_ptr<GDataObjectV2> makeCommunityRow(const QJsonObject& community, bool isLast);

/// The services somebody has linked, as icons that lead to their pages there.
std::shared_ptr<kit::View> makeServiceIcons(QRectF frame, const QJsonArray& connections, int most);

/// Those whose name or pinyin holds the text, among the friends kept on this device and in their order.
QList<QJsonObject> findFriends(const QString& text);
std::shared_ptr<kit::View> makeFriendRow(const QJsonObject& person);  // 60 points high; the list handles the tap

/// Fetches the people whom the user follows, unless they are kept on this device already.
void loadFriendCache();

/// Hears, for as long as the token is held, that `findFriends` may find others now.
[[nodiscard]] std::shared_ptr<void> onFriendsChange(std::function<void()>);

}  // namespace people
