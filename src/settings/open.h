#pragma once

#include <QString>

/// The user's settings.
namespace settings {

void openMenu();                          // from the user's own page
void openOlderMenu();                     // from that of the older main screens
void openBackgrounds();                   // ready-made ones for the user's page, which hears of it by `ownNews`
void openNewUserGuide();                  // what the client can do, at the first start
void openReport(const QString& placeId);  // says what is wrong with a post

}  // namespace settings
