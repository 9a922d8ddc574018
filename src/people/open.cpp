#include "people/open.h"

#include "screens/open.h"

namespace people {

void openFriendsOnService(const QString&, const QString& name) { screens::notBuiltYet(name); }
void pickMention(std::function<void(const QString&)>) { screens::notBuiltYet(); }
void openLikers(const QString&) { screens::notBuiltYet(); }

void loadFriendCache() {}

}  // namespace people
