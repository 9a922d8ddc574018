#pragma once

#include <QString>

/// The user's settings.
namespace settings {

void openNewUserGuide();                  // what the client can do, at the first start
void openReport(const QString& placeId);  // says what is wrong with a post

}  // namespace settings
