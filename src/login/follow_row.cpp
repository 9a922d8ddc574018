#include "login/follow_row.h"

#include "core/reply.h"
#include "core/utilities.h"
#include "protocol/people.h"
#include "screens/busy.h"
#include "screens/zr_controller.h"

QString FollowRow::text(const char* key) const { return reply::text(cellData, key); }

void FollowRow::addFollowButton(kit::View& row, QRectF frame) {
  auto button = row.add<kit::Button>(frame, [this, held = weak_from_this()] {
    if (const auto self = held.lock()) doWithFollow();
  });
  button->setFont(kit::font(12));
  dress(*button);
  buttonFollow_ = button;
}

void FollowRow::doWithFollow() {
  if (!isAsking) tellFollow(!isFollow);
}

void FollowRow::changeButton(bool follows) {
  isFollow = follows;
  if (const auto button = buttonFollow_.lock()) dress(*button);
}

void login::askToFollow(ZRController& screen, const std::shared_ptr<FollowRow>& row, bool follow) {
  row->isAsking = true;
  screen.addHUDWithoutBlock();
  const auto ask = [id = reply::text(row->cellData, "id"), follow] {
    return follow ? ZRJsonCenter::vl_addFollow(id, "") : ZRJsonCenter::vl_deleteFollow(id);
  };
  screens::work(screen, ask, [&screen, row, follow](const Reply& reply) {
    screen.removeHUD();
    row->isAsking = false;
    if (reply.ok()) return row->changeButton(follow);
    ZRUtilities::showMessage(reply.message(), false);
  });
}
