#include "login/older/g_new_user_cell_data.h"

#include "kit/text_table.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;

std::shared_ptr<kit::View> GNewUserCellData::createCell() {
  const double top = isFirstCell ? 23 : 0;
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  row->setBackground(Qt::white);
  if (isFirstCell) {
    row->add<kit::ImageView>(QRectF(0, 0, kit::screenWidth, 23), Picture::named("invite_arrow.png"));
    row->add<kit::Label>(QRectF(10, 0, 300, 23), localized("TKN_FIRST_FRIEND"), kit::font(12));
  }
  row->add<GImageView>(QRectF(10, top + 10, 31, 31))
      ->loadImage(text("thumbnail_url"), Picture::named("default_head.png"));
  screens::buildMarks(*row, {35, top + 35, 12, 12}, text("is_vip"), text("is_super_star"),
                      text("is_organization"));
  row->add<kit::Label>(QRectF(50, top + 14, 180, 18), text("display_name"), kit::font(12));
  addFollowButton(*row, {236, top + 13, 64, 24});
  return row;
}
