#include "shell/connect.h"

#include "core/tell.h"
#include "screens/open.h"

namespace shell {

void connectRooms() { core::setTell(screens::showToast); }

}  // namespace shell
