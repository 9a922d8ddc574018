#include "shell/left_header.h"

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::Picture;

LeftHeader::LeftHeader() : View({0, 0, 280, 108}) {
  constexpr QRectF frame(20, 22, 64, 64);
  avatar_ = add<GImageView>(frame.adjusted(2, 2, -2, -2));
  avatar_->setRound(avatar_->width() / 2);
  screens::buildImage2(*this, Picture::named("left_page_head_ios7.png"), frame);
  star_ = add<kit::ImageView>(QRectF(frame.right() - 19, frame.bottom() - 17, 24, 15));
  screens::buildBlankBtn(*this, frame, [this] { clickMyHead(); });

  name_ = add<kit::Label>(QRectF(98, 44, 140, 20), "", kit::font(16, true), Qt::white);
  name_->setTextShadow(kit::rgb(0, 0.4), {0, 1});
  screens::buildImage2(*this, Picture::named("left_page_line.png"), {15, 107, 250, 1});
}

void LeftHeader::showStored() {
  static const std::pair<const char*, const char*> stars[] = {
      {"3", "new_blue_stat.png"}, {"2", "new_yellow_stat.png"}, {"1", "new_red_stat.png"}};
  QString name = session().userName(), picture = session().thumbnailUrl();
  for (const QVariant& each : lists::read(lists::accounts).toList()) {
    const QVariantMap account = each.toMap();
    if (account["userID"].toString() != session().userID()) continue;
    name = account["userName"].toString();
    picture = account["THUMBNAIL_URL"].toString();
    break;
  }
  setName(name);
  avatar_->loadImage(picture, Picture::named("default_head.png"));
  const QString level = preferences().getStringWithKey("VIP_LEVEL");
  const auto star =
      std::find_if(std::begin(stars), std::end(stars), [&](auto& one) { return one.first == level; });
  showStar(star == std::end(stars) ? nullptr : star->second);
}

void LeftHeader::show(const UserDataObject& user) {
  const auto is = [](const QString& flag) { return flag == "true" || flag == "YES"; };
  setName(user.display_name);
  avatar_->loadImage(user.thumbnail_url, Picture::named("default_head.png"));
  showStar(is(user.is_organization) ? "new_blue_stat.png"
           : is(user.is_super_star) ? "new_yellow_stat.png"
           : is(user.is_vip)        ? "new_red_stat.png"
                                    : nullptr);
}

void LeftHeader::showStar(const char* picture) {
  star_->setHidden(!picture);
  if (picture) star_->setImage(Picture::named(picture));
}

void LeftHeader::setName(const QString& name) { name_->setText(name); }
void LeftHeader::setPicture(const Picture& picture) { avatar_->setImage(picture); }
