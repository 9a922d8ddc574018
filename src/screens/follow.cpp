#include "screens/follow.h"

#include <QSet>

#include "core/account.h"
#include "core/reply.h"
#include "kit/self.h"
#include "protocol/people.h"
#include "screens/open.h"
#include "screens/zr_controller.h"

namespace screens {

static QSet<QString>& underWay() {
  static QSet<QString> people;
  [[maybe_unused]] static const bool once = (account::onChange([] { people.clear(); }), true);
  return people;
}

bool follow(const QString& userId, bool follow, std::function<void(bool)> then) {
  if (underWay().contains(userId)) return false;
  underWay().insert(userId);
  const auto ask = [userId, follow] {
    return follow ? ZRJsonCenter::vl_addFollow(userId, "") : ZRJsonCenter::vl_deleteFollow(userId);
  };
  account::work(ask, [userId, follow, then = std::move(then)](const Reply& reply) {
    underWay().remove(userId);
    if (reply.ok())
      personNews().tell({.id = userId, .isFollowed = follow});
    else
      tellFailure(reply);
    if (then) then(reply.ok() == follow);
  });
  return true;
}

void follow(ZRController& asker, const QString& userId, bool follow) {
  const auto uncover = kit::guard(&asker, [&asker](bool) { asker.removeHUD(); });
  if (screens::follow(userId, follow, uncover)) asker.addHUDWithoutBlock();
}

}  // namespace screens

FollowRow::FollowRow(const QJsonObject& person) : GDataObjectV2(person) {
  listening_ = personNews().add([this](const PersonNews& news) {
    if (news.isFollowed && news.id == text("id")) changeButton(*news.isFollowed);
  });
}

QString FollowRow::text(const char* key) const { return reply::text(cellData, key); }

void FollowRow::addFollowButton(kit::View& row, QRectF frame) {
  auto button = row.add<kit::Button>(frame, kit::guard(this, [this] { tellFollow(!isFollow); }));
  button->setFont(kit::font(12));
  dress(*button);
  buttonFollow_ = button;
}

void FollowRow::changeButton(bool follows) {
  isFollow = follows;
  if (const auto button = buttonFollow_.lock()) dress(*button);
}
