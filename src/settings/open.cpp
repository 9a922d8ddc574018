#include "settings/open.h"

#include "profile/open.h"
#include "screens/open.h"

namespace settings {

void openMenu() { profile::openEditor(); }  // all there is to set so far
void openBackgrounds() { screens::notBuiltYet(); }
void openNewUserGuide() {}
void openReport(const QString&) { screens::notBuiltYet(); }

}  // namespace settings
