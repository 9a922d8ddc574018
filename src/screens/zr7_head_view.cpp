#include "screens/zr7_head_view.h"

#include "screens/above.h"
#include "screens/open.h"
#include "screens/view_extras.h"

namespace {

struct Badges {
  const char *red, *yellow, *blue;
  QSizeF size;
  double overhang;
};
constexpr Badges small = {
    "event_small_redstar.png", "event_small_yellowstar.png", "event_small_bluestar.png", {15, 9}, 1};
constexpr Badges standard = {"new_red_stat.png", "new_yellow_stat.png", "new_blue_stat.png", {24, 15}, 2};

bool isSet(const QString& flag) { return flag == "true" || flag == "YES"; }

}  // namespace

ZR7HeadView::ZR7HeadView(QRectF frame) : View(frame) {
  userHead_ = add<GImageView>(bounds());
  userHead_->setRound(width() / 2);
  headframe_ = screens::buildImage2(*this, {}, bounds());
  const Badges& badges = width() == 32 || width() == 36 ? small : standard;
  const QPointF corner(width() + badges.overhang, height() + badges.overhang);
  const QRectF place(corner - QPointF(badges.size.width(), badges.size.height()), badges.size);
  redstar_ = screens::buildImage2(*this, kit::Picture::named(badges.red), place);
  yellowstar_ = screens::buildImage2(*this, kit::Picture::named(badges.yellow), place);
  bluestar_ = screens::buildImage2(*this, kit::Picture::named(badges.blue), place);
  reset();
  screens::buildBlankBtn(*this, [this] { clickHead(); });
}

void ZR7HeadView::reset() {
  userHead_->loadImage({}, kit::Picture::named("default_head.png"));
  headframe_->setImage(kit::Picture::named("left_page_head.png"));
  headframe_->setHidden(false);
  for (const auto& badge : {redstar_, yellowstar_, bluestar_}) badge->setHidden(true);
}

void ZR7HeadView::setHeadData(const QString& url, const kit::Picture& headframe, const QString& uid) {
  if (uid != userId_ || uid.isEmpty()) {
    reset();
    userId_ = uid;
  }
  if (!url.isNull()) userHead_->loadImage(url, kit::Picture::named("default_head.png"));
  if (headframe.isNull())
    headframe_->setHidden(true);
  else
    headframe_->setImage(headframe);
}

void ZR7HeadView::setStar(const QString& vip, const QString& is_super_star, const QString& is_organization) {
  if (isSet(is_organization))
    bluestar_->setHidden(false);
  else if (isSet(is_super_star))
    yellowstar_->setHidden(false);
  else if (isSet(vip))
    redstar_->setHidden(false);
}

void ZR7HeadView::clickHead() {
  if (userId_.isEmpty()) return;
  screens::silence();
  screens::above.openPerson(userId_);
}
