#pragma once

#include <QString>

/// The program around the screens.
namespace shell {

/// Opens the screen that a link of the client's own scheme names, such as "quarvovellic://user/detail/7".
void thirdAppLanch(const QString& url);

}  // namespace shell
