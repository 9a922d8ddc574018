#include "shell/open.h"

#include "screens/open.h"

namespace shell {

void thirdAppLanch(const QString&) { screens::notBuiltYet(); }

}  // namespace shell
