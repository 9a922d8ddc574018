#pragma once

#include <QString>
#include <memory>

class BaseViewController;

/// People's own pages.
namespace profile {

/// The home page of a person, known by id or, from a mention, only by name.
void openHomePage(const QString& userId, const QString& userName = {});

// Pages for the centre of the main screens; null: there is none yet, and the user has been told
std::shared_ptr<BaseViewController> makeOwnHomePage(const QString& userId);  // without a top bar of its own
std::shared_ptr<BaseViewController> makeVisitorsPage();
std::shared_ptr<BaseViewController> makeMePage();  // for the older main screens

void openLikedPhotos(const QString& userId);

}  // namespace profile
