#include "feed/zr_event_top_view_v2.h"

#include "core/utilities.h"
#include "feed/post_actions.h"
#include "kit/button.h"
#include "profile/open.h"
#include "records/fields.h"
#include "screens/zr7_head_view.h"
#include "square/open.h"

namespace {

constexpr double nameLeft = 60, right = 301;

}  // namespace

void ZREventTopViewV2::loadView() {
  const auto post = dao_.lock();
  if (!post || !subviews().empty()) return;
  setFlattened(true);
  setBackground(kit::look::card);
  const UserDataObject& author = post->_userData;
  auto head = add<ZR7HeadView>(QRectF(19, 6, 32, 32));
  head->setHeadData(author.thumbnail_url, {}, author.userId);
  head->setStar(author.is_vip, author.is_super_star, author.is_organization);
  age_ = add<kit::Label>(QRectF(right - 100, 6, 100, 17), QString(), kit::font(10), kit::look::hint);
  age_->setAlignment(Qt::AlignRight);
  showAge();
  addName(*post, post->_location_desc.isEmpty());
  addPlace(*post);
}

/// Its post keeps it for as long as it is in the list.
void ZREventTopViewV2::didMoveToWindow() {
  ZRView::didMoveToWindow();
  if (phoneWindow()) showAge();
}

void ZREventTopViewV2::showAge() {
  const auto post = dao_.lock();
  if (post && age_) age_->setText(records::age(post->_create_time));
}

void ZREventTopViewV2::addName(const PlaceDataObject& post, bool isAlone) {
  const QString& name = post._userData.display_name;
  const QFont bold = kit::font(14, true);
  const QRectF place(nameLeft, isAlone ? 12 : 4, ZRUtilities::getTxtLength(name, bold, 170), 20);
  auto button =
      add<kit::Button>(place, feed::leadsTo([id = post._userData.userId] { profile::openHomePage(id); }));
  button->setTitle(name);
  button->setTitleColor(kit::look::text);
  button->setFont(bold);
}

void ZREventTopViewV2::addPlace(const PlaceDataObject& post) {
  if (post._location_desc.isEmpty()) return;
  auto line = add<kit::Button>(QRectF(nameLeft, 23, right - nameLeft, 16));
  line->add<kit::Label>(line->bounds(), post._location_desc, kit::font(10), kit::look::hint);
  if (post._latitude.toDouble() == 0) return line->setTouchable(false);
  line->on_tap = feed::leadsTo([lat = post._latitude, lon = post._longitude] {
    square::openPicturesNear(lat, lon.toDouble() != 0 ? lon : QString(""));
  });
}
