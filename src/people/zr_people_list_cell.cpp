#include "people/zr_people_list_cell.h"

#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/text_table.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;

bool ZRPeopleListCell::isOwn() const { return peopleData.userId == session().userID(); }

std::shared_ptr<kit::View> ZRPeopleListCell::makeRow() const {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 65));
  auto avatar = row->add<GImageView>(QRectF(8, 8, 48, 48));
  avatar->setRound(avatar->width() / 2);
  avatar->loadImage(peopleData.thumbnailURL, Picture::named("default_head.png"));
  screens::buildMarks(*row, {45, 45, 17, 17}, peopleData.isVip, peopleData.super_star, peopleData.is_Organization);
  row->add<kit::Label>(QRectF(64, 9, 180, 21), peopleData.nameGenderAge(), kit::font(14, true));
  return row;
}

std::shared_ptr<kit::View> ZRPeopleListCell::createCell() {
  auto row = makeRow();
  row->add<kit::Label>(QRectF(64, 33, 184, 21), place(), kit::font(12), kit::look::secondText);
  if (needShowDistance)
    row->add<kit::Label>(QRectF(238, 33, 72, 21), peopleData.howFar(), kit::font(12), kit::look::secondText)
        ->setAlignment(Qt::AlignRight);
  if (bolHaveFollowButton && !isOwn())
    addFollowButton(*row, buttonPlace);
  else if (!isOwn() || !isFanOrFollow)
    addVisit(*row);
  return row;
}

QString ZRPeopleListCell::place() const {
  if (peopleData.distance.toInt() == -1 || peopleData.locDesc.isEmpty()) return peopleData.locDesc;
  return '@' + peopleData.locDesc;
}

void ZRPeopleListCell::addVisit(kit::View& row) const {
  if (peopleData.viewedTime.isEmpty()) return;
  const double wide = ZRUtilities::getTxtLength(peopleData.viewedTime, 10, 120);
  row.add<kit::Label>(QRectF(315 - wide, 5, wide, 21), peopleData.viewedTime, kit::font(10), kit::look::hint);
  screens::buildImage2(row, Picture::named("ev-detailClock.png"), {row.width() - wide - 17, 10, 10, 10});
}
