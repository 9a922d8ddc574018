#include "invite/zr_user_recommend.h"

#include <QDate>
#include <QJsonDocument>

#include "core/account.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/animation.h"
#include "kit/button.h"
#include "kit/files.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "protocol/command.h"
#include "protocol/people.h"
#include "screens/follow.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;

namespace {

/// What is left of one day's proposals, by user and day.
QString fileOf(const QString& user) { return account::fileOf(user, ".ruserd"); }
QString keyOf(const QString& user) { return user + '_' + QDate::currentDate().toString("yyMMdd"); }

void save(const QString& user, const QJsonArray& left) {
  const QString text = QJsonDocument(left).toJson(QJsonDocument::Compact);
  kit::writePropertyList(fileOf(user), QVariantMap{{keyOf(user), text}});
}

std::optional<QJsonArray> proposals(const QString& user, const QString& latitude, const QString& longitude) {
  const QVariant today = kit::readPropertyList(fileOf(user)).toMap()[keyOf(user)];
  if (today.isValid()) return QJsonDocument::fromJson(today.toByteArray()).array();
  const Reply reply = ZRJsonCenter::vl_getRecommend(user, latitude, longitude, "5");
  if (!reply.ok()) return {};
  return reply::list(reply.data(), "list");
}

}  // namespace

std::shared_ptr<ZRUserRecommend> ZRUserRecommend::shareUserRecommend() {
  static const auto& only = *new auto(std::make_shared<ZRUserRecommend>());
  [[maybe_unused]] static const bool once = (account::onChange([] { only->userArray_ = {}; }), true);
  return only;
}

void ZRUserRecommend::loadData() {
  if (std::exchange(loadedFor_, account::generation()) == account::generation()) return;
  userArray_ = {};
  account::work([user = QString(session().userID()), latitude = session().getLat(),
                 longitude = session().getLon()] { return proposals(user, latitude, longitude); },
                [this](const std::optional<QJsonArray>& users) {
                  if (!users) return void(loadedFor_ = -1);  // the next one who asks tries again
                  userArray_ = *users;
                  if (!users->isEmpty()) changed();
                });
}

void ZRUserRecommend::changed() {
  if (on_change) on_change();
}

// The card

std::shared_ptr<kit::View> ZRUserRecommend::rowView() {
  if (!displayView_) displayView_ = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 93));
  showFirst();
  return displayView_;
}

void ZRUserRecommend::showFirst() {
  displayView_->removeAllSubviews();
  if (!isEmpty()) buildCard(userArray_.first().toObject());
}

void ZRUserRecommend::buildCard(const QJsonObject& user) {
  kit::View& card = *displayView_;
  const QString name = reply::text(user, "display_name");
  const auto open = [name, id = reply::text(user, "id")] {
    screens::silence();
    name.isEmpty() ? profile::openHomePage(id) : profile::openHomePage({}, name);
  };
  screens::buildImage2(card, Picture::named("userrecommendbg.png"), card.bounds());
  constexpr QRectF face(12, 9, 41, 41);
  auto avatar = card.add<GImageView>(face);
  avatar->setRound(face.width() / 2);
  avatar->loadImage(reply::text(user, "thumbnail_url"), Picture::named("default_head.png"));
  card.add<kit::Label>(QRectF(59, 10, 220, 22), name, kit::font(16, true));
  addReason(card, reply::text(user, "recommend_reason"));
  screens::buildBlankBtn(card, {0, 0, 276, 54}, open);

  auto close = screens::buildBlankBtn(card, {280, 0, 40, 40}, [this] { clearData(); });
  close->setImage(Picture::named("event_ad_close.png"));
  const struct {
    QRectF place;
    const char *title, *picture;
    bool follows;
  } buttons[] = {{{12, 59, 143, 25}, "TKN_ME_FOLLOW", "me_follow_new.png", true},
                 {{165, 59, 143, 25},
                  userArray_.size() < 2 ? "TKN_ACCOUNT_FINISH" : "TKN_NEXTONE",
                  "me_cancelf_new.png",
                  false}};
  for (const auto& each : buttons) {
    auto button = screens::buildBlankBtn(card, each.place, [this, follows = each.follows] { nextView(follows); });
    button->setBackgroundImage(Picture::named(each.picture));
    button->setTitle(localized(each.title));
    button->setTitleColor(each.follows ? kit::look::card : kit::look::secondText);
    button->setFont(kit::font(14));
  }
}

/// One that is too long slides to and fro.
void ZRUserRecommend::addReason(kit::View& card, const QString& reason) {
  constexpr double room = 245, high = 17;
  auto clip = card.add<kit::View>(QRectF(59, 52 - high, room, high));
  clip->setClipsToBounds(true);
  const double width = ZRUtilities::getTxtLength(reason, 12, 0);
  auto label = clip->add<kit::Label>(QRectF(0, 0, std::max(width, 1.0), high), reason, kit::font(12),
                                     kit::look::secondText);
  if (width <= room) return;
  const auto slide = [shown = std::weak_ptr(label), over = room - width](auto&& again, bool back) -> void {
    const auto line = shown.lock();
    if (!line) return;
    kit::animate(
        3, 3, kit::Curve::Linear,
        [&] {
          line->setFrame({back ? 0 : over, 0, line->width(), line->height()});
        },
        [=](bool finished) {
          if (finished) again(again, !back);
        });
  };
  slide(slide, false);
}

void ZRUserRecommend::nextView(bool follows) {
  const QJsonObject person = userArray_.first().toObject();
  const QString id = reply::text(person, "id");
  if (follows) screens::follow(person, true);
  if (!id.isEmpty() && !follows) kit::work([id] { ZRJsonCenter::vl_recommendIgnore(id); });
  userArray_.removeFirst();
  save(session().userID(), userArray_);
  isEmpty() ? changed() : showFirst();
}

/// Closed for today.
void ZRUserRecommend::clearData() {
  userArray_ = {};
  save(session().userID(), userArray_);
  changed();
}
