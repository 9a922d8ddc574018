#pragma once

#include <QImage>
#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <QVariantMap>
#include <memory>

#include "kit/forward.h"

class PlaceDataObject;

/// Posts as the feed shows them, for all lists.
namespace feed {

/// The whole post below its header. It asks for its picture itself, and names itself as the record's `parent`
/// and `btnDelegate`.
std::shared_ptr<kit::View> makePostView(std::shared_ptr<PlaceDataObject>);
std::shared_ptr<kit::View> makePostHeader(std::shared_ptr<PlaceDataObject>);

/// The post on a page of its own: with its header, a large photograph, and as high as it needs. What is near its
/// place can be added below, and makes it higher.
std::shared_ptr<kit::View> makePostPage(std::shared_ptr<PlaceDataObject>);
void addNearby(kit::View& postPage, const QJsonArray& pictures, const QJsonArray& people);

void stopVideo();  // whatever plays

/// The home feed, the page in the middle of the main screens. There is one at a time, and these do nothing
/// without it.
std::shared_ptr<kit::Screen> makeHome();
QString eventid();                               // the newest post it shows; null: none
void showNewEventIcon();                         // there are newer ones
void freshNewEvent();                            // asks for the newest posts
void go2FollowedView();                          // the posts of those whom the user follows
void go2Uploads();                               // to their top, where own new posts appear
void go2TopicWithClickUrl(const QString& link);  // the topic that a link of the client names

}  // namespace feed
