#include "invite/open.h"

#include "invite/g_right_no_image_data.h"
#include "invite/zr_user_recommend.h"
#include "screens/open.h"

namespace invite {

void openAddFriends() { screens::notBuiltYet(); }
void openContact(const QJsonObject&, std::function<void()>) { screens::notBuiltYet(); }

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
