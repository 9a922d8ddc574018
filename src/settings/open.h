#pragma once

#include <QString>
#include <memory>

#include "kit/forward.h"

/// The user's settings.
namespace settings {

void openMenu();                          // from the user's own page
void openBackgrounds();                   // ready-made ones for the user's page, which hears of it by `ownNews`
void openReport(const QString& placeId);  // says what is wrong with a post

/// What the client can do, for its first start. It ends at the bottom of its stack.
std::shared_ptr<kit::Screen> makeNewUserGuide();

}  // namespace settings
