#include "invite/open.h"

#include "screens/open.h"

namespace invite {

void openAddFriends() { screens::notBuiltYet(); }

}  // namespace invite
