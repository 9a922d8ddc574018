#include "invite/open.h"

#include "invite/g_right_no_image_data.h"
#include "screens/open.h"

namespace invite {

void openAddFriends() { screens::notBuiltYet(); }

std::shared_ptr<GDataObjectV2> makeNoFriendsRow(bool ofFollows) {
  return std::make_shared<GRightNoImageData>(ofFollows);
}

void loadRecommendedUsers() {}

}  // namespace invite
