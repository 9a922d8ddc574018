#include "profile/older/older_page_header.h"

#include "core/reply.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "screens/follow.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr double upper = 268, foot = 33;
constexpr QRectF backgroundPlace(0, -90, 320, 320);

struct Count {
  const char *title, *key;
  OlderPageHeader::Button leadsTo;
};
constexpr Count counts[] = {{"TKN_FOLLOWERS", "followee_count", OlderPageHeader::Follows},
                            {"TKN_FANS", "fan_count", OlderPageHeader::Fans},
                            {"TKN_ME_GOOED", "good_count", OlderPageHeader::Liked},
                            {"TKN_ME_SHOUCANG", "favorite_count", OlderPageHeader::Kept}};

}  // namespace

OlderPageHeader::OlderPageHeader() : View({0, 0, kit::screenWidth, upper + foot}) {
  backGroundImage_ = add<GImageView>(backgroundPlace);
  backGroundImage_->setFit(kit::ImageView::Fit::Fill);
  setBackground(Picture::named("loadingBackView.png"));
  button({0, 0, 320, 140}, Background);
  auto panel = add<View>(QRectF(0, 140, 320, upper - 140));
  panel->setBackground(kit::look::card);
  buildUser();
  buildCounts();
  buildFoot();
}

std::shared_ptr<kit::Button> OlderPageHeader::button(QRectF frame, Button what) {
  return add<kit::Button>(frame, [this, what] { on_tap(what); });
}

void OlderPageHeader::buildUser() {
  constexpr double side = 56;
  auto frame = add<View>(QRectF(10.5, 109.5, side + 4, side + 4));
  frame->setBackground(kit::look::card);
  frame->setCornerRadius(side / 2 + 2);
  userImage_ = add<GImageView>(QRectF(12.5, 111.5, side, side));
  userImage_->setRound(side / 2);
  setAvatar(Picture::named("default_head.png"));
  vip_ = add<kit::ImageView>(QRectF(54, 155, 24, 15));
  button(userImage_->frame(), Avatar);

  followbtn_ = button({242, 147, 68, 24}, Follow);
  followbtn_->setFont(kit::font(12));
  followbtn_->setHidden(true);
  relation_ = add<kit::ImageView>(QRectF(222, 152, 14, 14));
  aboutLabel_ = add<kit::Label>(QRectF(10, 174, 270, 38), QString(), kit::font(13), kit::look::secondText);
  aboutLabel_->setLines(2);
  aboutButton_ = button({276, 171, 44, 42}, About);
}

void OlderPageHeader::buildCounts() {
  add<View>(QRectF(0, 214, 320, 0.5))->setBackground(kit::look::hairline);
  double x = 8.5;
  for (const Count& count : counts) {
    const auto text = [&](double y, double size, QColor color) {
      auto label = add<kit::Label>(QRectF(x, y, 69, size + 4), QString(), kit::font(size), color);
      label->setAlignment(Qt::AlignHCenter);
      return label;
    };
    text(224, 12, kit::look::secondText)->setText(localized(count.title));
    numbers_.push_back(text(240, 16, kit::look::text));
    button({x, 216, 69, 50}, count.leadsTo);
    x += 78;
  }
}

void OlderPageHeader::buildFoot() {
  foot_ = add<View>(QRectF(0, upper, 320, foot));
  foot_->setBackground(kit::look::page);
  numLabelPic_ = foot_->add<kit::Label>(QRectF(10, 8, 100, 16), QString(), kit::font(12), kit::look::secondText);
  loveNumLabel_ = foot_->add<kit::Label>(QRectF(110, 8, 140, 16), QString(), kit::font(12), kit::look::secondText);
  modelButton_ = foot_->add<kit::Button>(QRectF(276, -5, 44, 44), [this] { on_tap(Layout); });
  showBigPictures(false);
}

void OlderPageHeader::show(const UserSummary& user, bool isOwn) {
  const QString avatar = user.text("thumbnail_url"), background = user.text("original_background_url");
  if (!avatar.isEmpty()) userImage_->loadImage(avatar);
  background.isEmpty() ? setBackground(Picture::named("me-backPic.png")) : backGroundImage_->loadImage(background);
  vip_->setHidden(!user.star());
  if (user.star()) vip_->setImage(Picture::named(user.star()));

  followbtn_->setHidden(isOwn);
  const bool follows = user.isFollowed();
  screens::dressFollowButton(*followbtn_, follows, follows ? "TKN_ME_CANCEL_F" : "TKN_ME_FOLLOW");
  relation_->setHidden(isOwn || !follows);
  relation_->setImage(Picture::named(user.isFriend() ? "followed_eachother.png" : "followed_single.png"));
  aboutLabel_->setText(user.text("about_me"));
  aboutButton_->setImage(Picture::named(isOwn ? "me_write_pic.png" : "me_to_other.png"));
  for (size_t i = 0; i < numbers_.size(); ++i) numbers_[i]->setText(user.shortCount(counts[i].key));

  const QString count = user.count("place_count");
  const QString photos = count + localized(count, "TKN_PERSONAL_PHOTO", "TKN_ME_TOTAL_COUNT");
  const double width = std::ceil(kit::textSize(photos, kit::font(12)).width());
  numLabelPic_->setText(photos);
  numLabelPic_->setFrame({10, 8, width, 16});
  loveNumLabel_->setText("♥ " + user.count("received_good_count"));
  loveNumLabel_->setFrame({width + 22, 8, 140, 16});

  if (services_) services_->removeFromSuperview();
  const QJsonObject linked = reply::object(user.data(), "connection_info");
  services_ = people::makeServiceIcons({77, 145, 140, 23}, reply::list(linked, "lists"), 5);
  addSubview(services_);
}

void OlderPageHeader::showVisitors(std::shared_ptr<View> strip) {
  if (visitors_) visitors_->removeFromSuperview();
  visitors_ = std::move(strip);
  const double high = visitors_ ? visitors_->height() : 0;
  if (visitors_) {
    visitors_->setFrame({0, upper, width(), high});
    addSubview(visitors_);
  }
  foot_->setFrame({0, upper + high, width(), foot});
  screens::setHeight(*this, upper + high + foot);
}

void OlderPageHeader::showBigPictures(bool on) {
  modelButton_->setImage(Picture::named(on ? "me_big.png" : "me_small.png"));
}

void OlderPageHeader::setAvatar(const Picture& picture) { userImage_->loadImage({}, picture); }
void OlderPageHeader::setBackground(const Picture& picture) { backGroundImage_->loadImage({}, picture); }

void OlderPageHeader::pull(double offset) {
  if (offset > -135 && offset <= 0) backGroundImage_->setFrame(backgroundPlace.translated(0, offset / 2));
}
