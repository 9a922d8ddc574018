#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <memory>
#include <vector>

class BaseViewController;
class GDataObjectV2;

/// Walls of pictures, and the search for them.
namespace square {

/// The square: banners, and the user's tiles that lead to the walls. Whoever shows it as a page of its own places
/// its view, and calls `refreshPage()` when its tab is tapped again.
std::shared_ptr<BaseViewController> makeSquarePage();

/// Somebody opened from a search for people comes first among those who were found lately.
void rememberPerson(const QJsonObject& person);

/// Rows of a list for square pictures, three or four in each. A tap leads to the post and pages through `all`, the
/// pictures of the whole screen, also those that come later.
using Pictures = std::shared_ptr<const QJsonArray>;
std::vector<std::shared_ptr<GDataObjectV2>> makePictureRows(const QJsonArray&, const Pictures& all, int perRow);

std::vector<std::shared_ptr<GDataObjectV2>> makeTopicRows(const QJsonArray&, const Pictures& all);

void openFind();                              // people and photographs, by what the user types
void openTagSearch();                         // only photographs
void openPictureSearch(const QString& text);  // a tag or topic
void openEffectSearch(const QString& effect, const QString& name);  // pictures made with that filter

/// Pictures taken near a place, which is given as decimal texts.
void openPicturesNear(const QString& latitude, const QString& longitude);

// Walls that a tile of the square or a link of the client leads to; the server knows them by type and value
void openWall(const QString& type, const QString& value, const QString& title);
void openPeople(const QString& type);  // "star" or "hotuser"
void openNearPeople(const QString& type = "nearbyuser", const QString& value = "0");
void openNearPictures(const QString& type = "nearbyplace", const QString& value = "0");

void openPeopleOfInterest(const QString& id, const QString& name);  // one of the categories the server names

/// What a banner of the main screens is about: its photographs, and where a tap on it leads.
struct Topic {
  QString superType, picSubType;  // in the server's words
  QString picSubTag;              // what the camera begins with, if the banner leads there
  QString imageurl, click_url, banner_type;
};
std::shared_ptr<BaseViewController> makeTopicPage(const Topic&);

}  // namespace square
