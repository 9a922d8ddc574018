#include "square/zr_square_pic_view.h"

#include "core/reply.h"
#include "kit/text_table.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::Picture;

namespace {

constexpr int isFull = 5;  // the server sends no more: there may be others
constexpr double border = 2, step = 104, side = 98;

/// One photograph is as wide as the strip, two share it.
QRectF tilePlace(int picture, int count) {
  if (count == 1) return {7, 3, 306, side};
  if (count == 2) return picture == 0 ? QRectF(7, 3, 202, side) : QRectF(215, 3, side, side);
  return {step * picture + 7, 3, side, side};
}

}  // namespace

ZRSquarePicVIew::ZRSquarePicVIew(QRectF frame) : View(frame), mainSCV_(add<kit::ScrollView>(bounds())) {
  mainSCV_->scrollsToTop = false;
  mainSCV_->setIndicators(false, false);
}

void ZRSquarePicVIew::setupViewWithImageURL(const QJsonArray& posts) {
  mainSCV_->removeAllSubviews();
  mainSCV_->setOffset({0, 0});
  const int count = int(posts.size());
  for (int at = 0; at < count; ++at) {
    auto picture = kit::make<GImageView>(QRectF(QPointF(), tilePlace(at, count).size()));
    picture->setFit(kit::ImageView::Fit::Fill);
    picture->loadImage(reply::text(posts[at], "s_thumbnail_url"), Picture::named("default_square_cell_rect.png"));
    addTile(tilePlace(at, count), at)->insertSubview(picture, 0);
  }
  if (count == 0) addNoPicture();
  if (count == isFull) addMore(tilePlace(count, count));
  const int tiles = count == isFull ? count + 1 : count;
  mainSCV_->setContentSize({std::max(width(), tiles < 3 ? 0 : tilePlace(tiles - 1, tiles).right() + 7), height()});
}

/// A white border with the tile's button in it.
std::shared_ptr<kit::View> ZRSquarePicVIew::addTile(QRectF picture, int tile) {
  screens::buildImage2(*mainSCV_, Picture::named("square_cell_rect.png"),
                       picture.adjusted(-border, -border, border, border));
  return screens::buildBlankBtn(*mainSCV_, picture, [this, tile] {
    if (itemCicked) itemCicked(tile);
  });
}

void ZRSquarePicVIew::addNoPicture() {
  auto card = addTile(tilePlace(0, 1), 0);
  card->setTouchable(false);
  screens::buildImage2(*card, Picture::named("no_pic_star.png"), {card->width() / 2 - 20, 18, 40, 40});
  screens::buildLabel(*card, kit::localized("TKN_NEW_NO_PIC"), QRectF(38, 60, 230, 26), kit::font(14),
                      kit::look::hint)
      ->setAlignment(Qt::AlignHCenter);
}

void ZRSquarePicVIew::addMore(QRectF picture) {
  auto tile = addTile(picture, more);
  screens::buildImage2(*tile, Picture::named("square_userPic_more.png"), tile->bounds());
  screens::buildLabel(*tile, kit::localized("TKN_NEW_PIC_MORE"), QRectF(4, 60, 90, 20), kit::font(13),
                      kit::look::accent)
      ->setAlignment(Qt::AlignHCenter);
}
