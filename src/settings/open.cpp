#include "settings/open.h"

#include "screens/open.h"

namespace settings {

void openNewUserGuide() {}
void openReport(const QString&) { screens::notBuiltYet(); }

}  // namespace settings
