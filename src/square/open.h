#pragma once

#include <QString>
#include <memory>

class BaseViewController;

/// Walls of pictures, and the search for them.
namespace square {

/// The square as the middle page of the home feed, which places its view and calls `refreshPage()` when its tab is
/// tapped again. Null: it doesn't exist yet, and the feed shows the popular posts instead.
std::shared_ptr<BaseViewController> makeSquarePage();

void openPictureSearch(const QString& text);
void openEffectSearch(const QString& effect, const QString& name);  // pictures made with that filter

/// Pictures taken near a place, which is given as decimal texts.
void openPicturesNear(const QString& latitude, const QString& longitude);

// Lists that a link of the client leads to
void openNearPeople();
void openNearPictures();
void openStars();
void openPopularPeople();
void openWall(const QString& type, const QString& value, const QString& title);

}  // namespace square
