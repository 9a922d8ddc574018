#include "invite/near_or_hot_people_cell.h"

#include "core/reply.h"
#include "profile/open.h"
#include "screens/view_extras.h"
#include "screens/zr7_head_view.h"

using kit::Picture;

std::shared_ptr<kit::View> NearOrHotPeopleCell::createCell() {
  const PeopleDataObject& person = peopleData;
  auto row = kit::make<kit::Button>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  row->on_tap = [id = person.userId] { profile::openHomePage(id); };
  auto avatar = row->add<ZR7HeadView>(QRectF(18, 4.5, 40, 40));
  avatar->setHeadData(person.thumbnailURL, Picture::named("follow_userHead.png"), {});
  avatar->setStar(person.isVip, person.super_star, person.is_Organization);
  avatar->setTouchable(false);
  row->add<kit::Label>(QRectF(69, 5, 225, 20), person.disName, kit::font(14, true));
  row->add<kit::Label>(QRectF(69, 27, 225, 17), reply::text(cellData, "about_me"), kit::font(12),
                       kit::look::secondText);
  screens::buildImage2(*row, Picture::named("new_right_in_btn.png"), {301, 21, 6.5, 10});
  row->addSubview(lineCell2({20, 52, 300, 1}));
  return row;
}
