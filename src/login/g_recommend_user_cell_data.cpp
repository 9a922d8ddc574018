#include "login/g_recommend_user_cell_data.h"

#include "kit/text_table.h"
#include "profile/open.h"
#include "screens/zr7_head_view.h"

using kit::localized;
using kit::Picture;

std::shared_ptr<kit::View> GRecommendUserCellData::createCell() {
  const double top = isFirstCell ? 33 : 0;
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  if (isFirstCell) addHeader(*row);
  row->add<kit::Label>(QRectF(75, top + 15, 150, 22), text(isVellicLogin ? "category_name" : "display_name"),
                       kit::font(14));
  auto avatar = row->add<ZR7HeadView>(QRectF(17, top, 46, 47));
  avatar->setHeadData(text("thumbnail_url"), Picture::named("follow_userHead.png"), {});
  avatar->setStar(text("is_vip"), text("is_super_star"), text("is_organization"));
  avatar->setTouchable(false);
  if (!isVellicLogin) row->add<kit::Button>(row->bounds(), [id = text("id")] { profile::openHomePage(id); });
  addFollowButton(*row, {239, top + 15, 64, 22});
  return row;
}

void GRecommendUserCellData::addHeader(kit::View& row) const {
  row.add<kit::ImageView>(QRectF(0, 0, kit::screenWidth, 23), Picture::named("addFollowBackImg.png"));
  const QString friends = localized(isVellicLogin ? "TKN_FIRST_FOLLOW" : "TKN_FIRST_FRIEND");
  row.add<kit::Label>(QRectF(17, 0, 286, 23), topTitle.isNull() ? friends : topTitle, kit::font(12),
                      kit::look::secondText);
}
