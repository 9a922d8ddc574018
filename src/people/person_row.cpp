#include "people/person_row.h"

#include "core/session_info.h"
#include "profile/open.h"
#include "screens/zr7_head_view.h"

constexpr QRectF buttonPlace(246, 20, 64, 24);

void PersonRow::open() const { profile::openHomePage(peopleData.userId); }

std::shared_ptr<kit::View> PersonRow::makeRow(QRectF face) const {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 65));
  auto head = row->add<ZR7HeadView>(face);
  head->setHeadData(peopleData.thumbnailURL, kit::Picture::named("follow_userHead.png"), peopleData.userId);
  head->setStar(peopleData.isVip, peopleData.super_star, peopleData.is_Organization);
  return row;
}

void PersonRow::addButton(kit::View& row) {
  if (bolHaveFollowButton) addFollowButton(row, buttonPlace);
}

double PersonRow::room(double left) const {
  const bool hasButton = bolHaveFollowButton && peopleData.userId != session().userID();
  return (hasButton ? buttonPlace.left() - 6 : kit::screenWidth - 10) - left;
}
