#include "photo/zr_recommand_good.h"

#include "core/reply.h"
#include "core/utilities.h"
#include "kit/scroll_view.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "photo/open.h"
#include "profile/open.h"
#include "records/img_data_object.h"
#include "records/user_data_object.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

namespace {

constexpr double top = 30, side = 88;

/// One takes the whole width, a second one stands beside it, and more are all of one size.
QRectF placeOf(int picture, qsizetype count) {
  if (count == 1) return {16, top, 288, side};
  if (count == 2) return picture == 0 ? QRectF(16, top, 194, side) : QRectF(216, top, side, side);
  return {19.0 + 97 * picture, top, side, side};
}

}  // namespace

ZRRecommandGood::ZRRecommandGood(const QJsonObject& item)
    : user_(reply::object(item, "User")), posts_(reply::list(reply::object(item, "target"), "list")) {
  listening_ = postNews().add([this](const PostNews& news) { takeNews(posts_, news); });
}

std::shared_ptr<kit::View> ZRRecommandGood::rowView() {
  constexpr double gap = 4;
  const UserDataObject user(user_);
  const QString says = kit::localized("TKN_RECOMMAND_GOOD");
  const double nameWidth = ZRUtilities::getTxtLength(user.display_name, 14, 150);
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, rowHeight()));
  row->add<kit::View>(QRectF(0, 0, row->width(), row->height() - 5))->setBackground(kit::look::card);
  addPictures(*row);

  auto name =
      row->add<kit::Button>(QRectF(18, 4, nameWidth, 24), [id = user.userId] { profile::openHomePage(id); });
  name->setFont(kit::font(14));
  name->setTitle(user.display_name);
  row->add<kit::Label>(QRectF(18 + nameWidth + gap, 4, ZRUtilities::getTxtLength(says, 14, 150), 24), says,
                       kit::font(14), kit::look::secondText);
  return row;
}

void ZRRecommandGood::addPictures(kit::View& row) {
  auto scroller = row.add<kit::ScrollView>(row.bounds());
  scroller->setIndicators(false);
  for (int i = 0; i < posts_.size(); ++i) {
    const ImgDataObject post(posts_[i]);
    const QRectF place = placeOf(i, posts_.size());
    auto picture = scroller->add<GImageView>(place);
    picture->setFit(kit::ImageView::Fit::Fill);
    picture->loadImage(post.thumbnailURL, kit::Picture::named("default_square_cell_rect.png").stretchable(15, 15));
    if (const QString badge = post.badge(); !badge.isEmpty())
      screens::buildImage2(*scroller, kit::Picture::named(badge),
                           QRectF(place.bottomRight() - QPointF(18, 18), QSizeF(20, 20)));
    screens::buildBlankBtn(*scroller, place,
                           kit::guard(this, [this, id = post.imgId] { photo::openPost(id, posts_); }));
    scroller->setContentSize({std::max(row.width(), place.right() + 19), row.height()});
  }
}
