#include "screens/follow.h"

#include <QSet>

#include "core/account.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "protocol/once.h"
#include "protocol/people.h"
#include "protocol/posts.h"
#include "screens/open.h"
#include "screens/zr_controller.h"

namespace screens {

static QSet<QString>& underWay() {
  static account::OfUser<QSet<QString>> people;
  return people.value;
}

static QHash<QString, bool>& changes() {
  static account::OfUser<QHash<QString, bool>> people;
  return people.value;
}

bool isFollowed(const QJsonObject& person) {
  const bool wasFollowed = reply::flag(person, reply::has(person, "is_follow") ? "is_follow" : "isfollow");
  return changes().value(PeopleDataObject(person).userId, wasFollowed);
}

/// Without an answer the person's page tells whether the server has it.
static Reply change(const QString& userId, bool follow) {
  return protocol::once(
      [&] { return follow ? ZRJsonCenter::vl_addFollow(userId, "") : ZRJsonCenter::vl_deleteFollow(userId); },
      [&] {
        const Reply page = ZRJsonCenter::vl_newV2MePeopleDetailWithPeopleID(userId, {}, protocol::userId(), false);
        const QJsonObject person = reply::object(page.data(), "UserSummary");
        const bool isChanged = reply::has(person, "is_follow") && reply::flag(person, "is_follow") == follow;
        return isChanged ? page : Reply{page.arrived, {}};
      });
}

bool follow(const QJsonObject& person, bool follow, std::function<void(bool)> then) {
  const QString userId = PeopleDataObject(person).userId;
  if (userId.isEmpty() || underWay().contains(userId)) return false;
  underWay().insert(userId);
  account::work([userId, follow] { return change(userId, follow); },
                [userId, person, follow, then = std::move(then)](const Reply& reply) {
                  underWay().remove(userId);
                  if (reply.ok()) {
                    changes()[userId] = follow;
                    personNews().tell({.id = userId, .isFollowed = follow, .person = person});
                  } else {
                    tellFailure(reply);
                  }
                  if (then) then(reply.ok() == follow);
                });
  return true;
}

void follow(ZRController& asker, const QJsonObject& person, bool follow) {
  const auto uncover = kit::guard(&asker, [&asker](bool) { asker.removeHUD(); });
  if (screens::follow(person, follow, uncover)) asker.addHUDWithoutBlock();
}

void dressFollowButton(kit::Button& button, bool isOn, const char* title) {
  using State = kit::Button::State;
  button.setTitle(kit::localized(title));
  button.setTitleColor(isOn ? kit::look::hint : kit::look::accent);
  button.setTitleColor(kit::look::hint, State::Disabled);
  button.setTitleColor(Qt::white, State::Highlighted);
  const auto picture = kit::Picture::named(isOn ? "btn_follwowed_ios7.png" : "btn_addFollow_ios7.png");
  for (const State state : {State::Normal, State::Disabled}) button.setBackgroundImage(picture, state);
  button.setBackgroundImage(
      kit::Picture::named(isOn ? "btn_follwowed_sel_ios7.png" : "btn_addFollow_sel_ios7.png"), State::Highlighted);
}

}  // namespace screens

FollowRow::FollowRow(const QJsonObject& person)
    : GDataObjectV2(person),
      peopleData(person),
      isFollow(reply::flag(person, reply::has(person, "is_follow") ? "is_follow" : "isfollow")) {
  listening_ = personNews().add([this](const PersonNews& news) {
    if (news.isFollowed && news.id == peopleData.userId) changeButton(*news.isFollowed);
  });
}

QString FollowRow::text(const char* key) const { return reply::text(cellData, key); }

void FollowRow::addFollowButton(kit::View& row, QRectF frame) {
  if (peopleData.userId == session().userID()) return;
  auto button = row.add<kit::Button>(frame, kit::guard(this, [this] { askToFollow(!isFollow); }));
  button->setFont(kit::font(12));
  dress(*button);
  buttonFollow_ = button;
}

void FollowRow::dress(kit::Button& button) const {
  screens::dressFollowButton(button, isFollow, isFollow ? unfollowTitle : "TKN_ME_FOLLOW");
}

void FollowRow::askToFollow(bool follow) {
  if (const auto asker = screen.lock())
    screens::follow(*asker, cellData, follow);
  else
    screens::follow(cellData, follow);
}

void FollowRow::changeButton(bool follows) {
  isFollow = follows;
  if (const auto button = buttonFollow_.lock()) dress(*button);
}
