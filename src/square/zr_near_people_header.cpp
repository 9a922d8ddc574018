#include "square/zr_near_people_header.h"

#include "kit/button.h"
#include "kit/text_table.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::Picture;

ZRNearPeopleHeader::ZRNearPeopleHeader(const QString& title, const QString& imgURL, std::function<void()> openMap)
    : View({0, 0, kit::screenWidth, 143}), localTitle(title), mapURL(imgURL) {
  screens::buildImage2(*this, Picture::named("square_cell_rect.png"), {2, 30, 316, 110});
  auto map = add<GImageView>(QRectF(7, 35, 306, 100));
  map->setFit(kit::ImageView::Fit::Fill);
  map->loadImage(mapURL, Picture::named("default_fill.png").stretchable(10, 10));
  screens::buildImage2(*this, Picture::named("square_location_pic.png"), {8, 11, 15, 15});
  screens::buildLabel(*this, localTitle, QRectF(27, 8, 213, 20), kit::font(14), kit::look::secondText);
  screens::buildLabel(*this, kit::localized("TKN_MAP_OPEN"), QRectF(240, 8, 56, 20), kit::font(14),
                      kit::look::accent)
      ->setAlignment(Qt::AlignRight);
  screens::buildImage2(*this, Picture::named("upload_fail_right_ios7.png"), {301, 10.5, 8.5, 15});
  for (const auto& part : subviews()) part->setTouchable(false);
  add<kit::Button>(bounds(), std::move(openMap));
}
