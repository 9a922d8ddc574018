#include "profile/open.h"

#include "screens/open.h"

namespace profile {

void openHomePage(const QString&, const QString&) { screens::notBuiltYet(); }

}  // namespace profile
