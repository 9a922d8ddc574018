#include "photo/older/zr_event_top_view.h"

#include "core/utilities.h"
#include "profile/open.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "square/open.h"

namespace {

constexpr QRectF avatar(19, 18, 32, 32);
constexpr QColor nameGrey = kit::rgb(0x757D7F);

std::function<void()> openHome(const QString& userId) {
  return [userId] { profile::openHomePage(userId); };
}

}  // namespace

ZREventTopView::ZREventTopView(QRectF frame, std::weak_ptr<EventDataObject> dao) : ZRView(frame), dao_(dao) {}

void ZREventTopView::loadView() {
  const auto post = dao_.lock();
  if (!post || std::exchange(hasCreate_, true)) return;
  const kit::Picture background = kit::Picture::named("event_top_bg_ios7.png");
  const QSizeF caps = background.size() / 2;
  screens::buildImage2(*this, background.stretchable(int(caps.width()), int(caps.height())), {0, 0, 320, 55});
  addAvatar(*post);
  const auto name = addName(*post);
  addTime(*post);
  const bool hasAddress = addAddress(*post);
  screens::buildMarks(*this, {45.5, 44.5, 17, 17}, post->isVip, post->super_star, post->is_Organization);
  if (name && !hasAddress)
    name->setFrame({name->x(), (55 - name->height()) / 2 + 5, name->width(), name->height()});
}

void ZREventTopView::addAvatar(const EventDataObject& post) {
  auto picture = add<GImageView>(avatar);
  picture->setRound(avatar.width() / 2);
  picture->loadImage(post.user_avatar_small, kit::Picture::named("default_fill.png"));
  screens::buildImage2(*this, kit::Picture::named("event_headRect.png"), avatar);
  screens::buildBlankBtn(*this, avatar, openHome(post.user_id));
}

std::shared_ptr<kit::Button> ZREventTopView::addName(const EventDataObject& post) {
  if (post.user_name.isNull()) return nullptr;
  const QFont bold = kit::font(15, true);
  const double width = ZRUtilities::getTxtLength(post.user_name, bold, 185);
  auto name = screens::buildBlankBtn(*this, {avatar.right() + 5, 18, width, 21}, openHome(post.user_id));
  name->setTitle(post.user_name);
  name->setTitleColor(nameGrey);
  name->setFont(bold);
  return name;
}

void ZREventTopView::addTime(const EventDataObject& post) {
  if (post.createTime.isNull()) return;
  const double width = int(ZRUtilities::getTxtLength(post.createTime, 10, 100));
  add<kit::Label>(QRectF(301 - width, 18, width, 21), post.createTime, kit::font(10), kit::look::hint)
      ->setAlignment(Qt::AlignRight);
}

bool ZREventTopView::addAddress(const EventDataObject& post) {
  if (post.tar_addr.isEmpty()) return false;
  const bool hasPlace = post.lat.toDouble() != 0;
  auto address = screens::buildBlankBtn(*this, {avatar.right() + 5, 39, 201, 21}, {});
  address->add<kit::Label>(QRectF(0, 0, 201, 14), post.tar_addr, kit::font(10), kit::look::hint);
  if (hasPlace)
    address->on_tap = [lat = post.lat, lon = post.lon.toDouble() != 0 ? post.lon : QString("")] {
      screens::silence();
      square::openPicturesNear(lat, lon);
    };
  return true;
}
