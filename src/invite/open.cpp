#include "invite/open.h"

#include "invite/ab_controller.h"
#include "invite/g_add_friends_view_controller.h"
#include "invite/g_right_no_image_data.h"
#include "invite/zr_invite_by_ab_detail_view_controller.h"
#include "invite/zr_new_invite_view_controller.h"
#include "invite/zr_user_recommend.h"
#include "screens/open.h"

namespace invite {

void openAddFriends() { screens::push(std::make_shared<GAddFriendsViewController>()); }
void openInvitePage() { screens::push(std::make_shared<ZRNewInviteViewController>()); }

void openContact(const QJsonObject& contact, std::function<void()> invited) {
  screens::push(std::make_shared<ZRInviteByABDetailViewController>(contact, std::move(invited)));
}

void openContactPicker(bool byEmail) {
  screens::push(std::make_shared<ABController>(byEmail ? ABController::Email : ABController::Phone));
}

std::shared_ptr<GDataObjectV2> makeNoFriendsRow(bool ofFollows) {
  return std::make_shared<GRightNoImageData>(ofFollows);
}

std::shared_ptr<records::ListRow> recommendedUsers() {
  const auto card = ZRUserRecommend::shareUserRecommend();
  return card->isEmpty() ? nullptr : card;
}

void loadRecommendedUsers(std::function<void()> changed) {
  const auto card = ZRUserRecommend::shareUserRecommend();
  if (changed) card->on_change = std::move(changed);
  card->loadData();
}

}  // namespace invite
