#include "profile/home_page_header.h"

#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "screens/busy.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;

namespace {

struct LayoutPictures {
  const char *normal, *selected;
};
constexpr LayoutPictures layoutPictures[] = {{"personal_canlender_ios7.png", "personal_canlender2_ios7.png"},
                                             {"personal_small2_ios7.png", "personal_small_ios7.png"},
                                             {"personal_big_ios7.png", "personal_big2_ios7.png"},
                                             {"personal_liked_ios7.png", "personal_liked2_ios7.png"}};
const QFont& small() {
  static const QFont font = kit::font(13);
  return font;
}

}  // namespace

GlowLabel::GlowLabel(QRectF frame, double size, const QFont& font, Qt::Alignment alignment)
    : Label(frame, {}, font, Qt::white) {
  setAlignment(alignment);
  setTextShadow(Qt::black, {0, 0}, size);
}

HomePageHeader::HomePageHeader(double top, bool isOwn) : View({0, 0, kit::screenWidth, top + 310}), top_(top) {
  backGroundImage_ = add<GImageView>(QRectF(0, top - 65, 320, 320));
  backGroundImage_->setFit(kit::ImageView::Fit::Fill);
  setBackground(Picture::named("loadingBackView.png"));
  screens::buildImage2(*this, Picture::named("personal_shade.png"), backGroundImage_->frame());
  button({0, 0, 320, 210}, Background);
  buildUser();
  buildCounts();
  buildActions();
  buildLayouts(isOwn ? 4 : 2);
  if (isOwn) showStoredPictures();
}

std::shared_ptr<kit::Button> HomePageHeader::button(QRectF frame, Button what, const char* picture) {
  auto made = add<kit::Button>(frame, [this, what] { on_tap(what); });
  if (picture) made->setImage(Picture::named(picture));
  return made;
}

void HomePageHeader::buildUser() {
  userImage_ = add<GImageView>(QRectF(127.5, top_ + 27.5, 65, 65));
  userImage_->setRound(userImage_->width() / 2);
  setAvatar(Picture::named("default_head.png"));
  screens::buildImage2(*this, Picture::named("me_img_2_ios7.png"), {121, top_ + 21, 78, 78});
  star_ = add<kit::ImageView>(QRectF(172, top_ + 83, 24, 15));
  button({120, top_ + 20, 80, 80}, Avatar);
  aboutLabel_ = add<GlowLabel>(QRectF(), 2, small(), Qt::AlignHCenter);
  aboutLabel_->setLines(2);
  locationLabel_ = add<GlowLabel>(QRectF(), 1, kit::font(10, true), Qt::AlignHCenter);
}

void HomePageHeader::buildCounts() {
  const double y = top_ + 188;
  followLabel_ = add<GlowLabel>(QRectF(10, y, 135, 20), 2, small(), Qt::AlignRight);
  fansLabel_ = add<GlowLabel>(QRectF(175, y, 135, 20), 2, small(), Qt::AlignLeft);
  lineView_ = screens::buildImage2(*this, Picture::named("personal_line.png"), {160, y + 4, 1, 15});
  lineView_->setHidden(true);
  followLabelButton_ = button({10, y - 12, 145, 44}, Follows);
  fansLabelButton_ = button({165, y - 12, 145, 44}, Fans);
}

void HomePageHeader::buildActions() {
  const double y = top_ + 230;
  screens::buildImage2(*this, Picture::named("personal_middle_bg_ios7.png"), {0, y, 320, 45});
  goodPic_ = screens::buildImage2(*this, Picture::named("personal_good.png"), {17, y + 14.5, 18.5, 16});
  goodPic_->setHidden(true);
  goodNumLabel_ = add<kit::Label>(QRectF(42, y + 12.5, 125, 20), QString(), small(), Qt::white);
  setButton_ = button({245, y + 6.5, 60, 32}, Settings, "personal_set.png");
  inviteButton_ = button({180, y + 6.5, 60, 32}, Invite, "personal_invite.png");
  messageButton_ = button({180, y + 6.5, 60, 32}, Message);
  addFollowButton_ = button({245, y + 6.5, 60, 32}, Follow);
  for (const auto& hidden : {setButton_, inviteButton_, messageButton_, addFollowButton_}) hidden->setHidden(true);
}

void HomePageHeader::buildLayouts(int count) {
  const double y = top_ + 275;
  for (int i = 0; i < count; ++i) {
    const double x = 17 + 42 * i;
    layouts_.push_back(screens::buildImage2(*this, {}, {x, y + 10, 21, 20}));
    if (i > 0) screens::buildImage2(*this, Picture::named("me_line_middle.png"), {x - 8.5, y + 8.5, 1, 23});
    add<kit::Button>(QRectF(x - 10, y, 42, 42), [this, i] { on_layout(i); });
  }
  showLayout(0);
  photoNum_ = add<kit::Label>(QRectF(160, y + 12, 135, 15), QString(), small(), kit::look::hint);
  photoNum_->setAlignment(Qt::AlignRight);
}

void HomePageHeader::showLayout(int shown) {
  for (int i = 0; i < int(layouts_.size()); ++i)
    layouts_[size_t(i)]->setImage(
        Picture::named(i == shown ? layoutPictures[i].selected : layoutPictures[i].normal));
}

void HomePageHeader::showNumber(const QString& number) {
  photoNum_->setText(number + localized(number, "TKN_PERSONAL_PHOTO", "TKN_PERSONAL_PHTOTS"));
  photoNum_->setHidden(number.isNull());
}

void HomePageHeader::show(const UserSummary& user, bool isOwn) {
  showPictures(user, isOwn);
  showAbout(user.text("about_me"), user.text("locdesc"));
  if (isOwn) showServices(reply::object(user.data(), "connection_info"));
  followLabel_->setText(user.shortCount("followee_count") + localized("TKN_PERSONAL_FOLLOW"));
  const QString fans = user.shortCount("fan_count"), likes = user.count("received_good_count");
  fansLabel_->setText(fans + localized(fans, "TKN_PERSONAL_FAN", "TKN_PERSONAL_FANS"));
  goodNumLabel_->setText(likes + localized(likes, "TKN_PERSONAL_GOOD_ONE", "TKN_PERSONAL_GOOD"));
  for (const auto& shown : {lineView_, goodPic_}) shown->setHidden(false);

  for (const auto& own : {setButton_, inviteButton_}) own->setHidden(!isOwn);
  messageButton_->setHidden(isOwn);
  addFollowButton_->setHidden(isOwn);
  messageButton_->setImage(Picture::named(user.mayGetMessages() ? "personal_message.png" : "no_send_message.png"));
  addFollowButton_->setImage(Picture::named(!user.isFollowed() ? "personal_add.png"
                                            : user.isFriend()  ? "personal_add2.png"
                                                               : "personal_add1.png"));
  star_->setHidden(!user.star());
  if (user.star()) star_->setImage(Picture::named(user.star()));
}

/// Two lines of text push the place down.
void HomePageHeader::showAbout(const QString& about, const QString& place) {
  const bool isShort = kit::textSize(about, small(), {280, 1000}).height() < 20;
  aboutLabel_->setFrame({20, top_ + (isShort ? 97 : 105), 280, 35});
  aboutLabel_->setText(about);
  locationLabel_->setFrame({20, top_ + (isShort ? 125 : 141), 280, 20});
  locationLabel_->setText(place);
}

void HomePageHeader::showServices(const QJsonObject& connection_info) {
  constexpr int most = 5;
  constexpr double step = 28, side = 23;
  const QJsonArray linked = reply::list(connection_info, "lists");
  const double wide = step * std::min(most, int(linked.size())) - (step - side);
  if (services_) services_->removeFromSuperview();
  services_ = people::makeServiceIcons({(width() - wide) / 2, top_ + 162, wide, side}, linked, most);
  addSubview(services_);
}

// Pictures

void HomePageHeader::setAvatar(const Picture& picture) { userImage_->loadImage({}, picture); }
void HomePageHeader::setBackground(const Picture& picture) { backGroundImage_->loadImage({}, picture); }

void HomePageHeader::showPictures(const UserSummary& user, bool isOwn) {
  const QString avatar = user.text("thumbnail_url"), background = user.text("original_background_url");
  if (!avatar.isEmpty()) userImage_->loadImage(avatar);
  if (isOwn) {
    preferences().setIconUrl(avatar);
    if (session().upBGstatus() == 1) return;  // the new one is shown already
    preferences().setMeHeadBG(background);
  }
  background.isEmpty() ? setBackground(Picture::named("me-backPic.png")) : backGroundImage_->loadImage(background);
}

void HomePageHeader::showStoredPictures() {
  const QString avatar = preferences().getIconUrl(), background = preferences().getMeHeadBG();
  if (!avatar.isEmpty()) userImage_->loadImage(avatar);
  if (!background.isEmpty() && session().upBGstatus() != 1) return backGroundImage_->loadImage(background);
  screens::work(
      *this, [] { return ImageFileManager::sharedImageFileManager().getImageFromDocDirByName("bgmeImage.jpg"); },
      [this](const Picture& kept) {
        if (!kept.isNull() && backGroundImage_->urlnow().isEmpty()) setBackground(kept);
      });
}
