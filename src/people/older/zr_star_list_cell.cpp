#include "people/older/zr_star_list_cell.h"

#include "kit/text_table.h"

using kit::localized;

ZRStarListCell::ZRStarListCell(const QJsonObject& person) : ZRPeopleListCell(person) {
  bolHaveFollowButton = true;
  unfollowTitle = "TKN_DID_FOLLOW";
}

std::shared_ptr<kit::View> ZRStarListCell::createCell() {
  auto row = makeRow();
  row->add<kit::Label>(QRectF(64, 33, 76, 21), localized("TKN_STAR_PICTURE") + peopleData.picture_count,
                       kit::font(12), kit::look::secondText);
  row->add<kit::Label>(QRectF(140, 33, 120, 21), localized("TKN_STAR_FANS") + peopleData.fans_count, kit::font(12),
                       kit::look::secondText);
  if (bolHaveFollowButton && !isOwn())
    addFollowButton(*row, buttonPlace);
  else
    row->add<kit::Label>(QRectF(247, 8, 63, 22), peopleData.viewedTime)->setAlignment(Qt::AlignRight);
  return row;
}
