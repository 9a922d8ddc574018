#include "shell/right_page_cell.h"

#include "kit/button.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "screens/view_extras.h"
#include "screens/zr7_head_view.h"

using kit::Picture;

std::shared_ptr<kit::View> RightPageCell::createCell() {
  auto cell = kit::make<kit::View>(QRectF(0, 0, 280, 56));
  if (isFirstCell) screens::buildImage2(*cell, Picture::named("line_up.png"), {0, -5, 280, 5});
  auto head = cell->add<ZR7HeadView>(QRectF(16, 9, 38, 38));
  head->setHeadData(peopleData.thumbnail_url, {}, peopleData.userId);
  head->setStar(peopleData.is_vip, peopleData.is_super_star, peopleData.is_organization);

  cell->add<kit::Label>(QRectF(64, 9, 180, 20), peopleData.display_name, kit::font(14, true), Qt::white);
  cell->add<kit::Label>(QRectF(64, 30, 180, 17), secondLine(), kit::font(12), kit::look::hint);
  screens::buildImage2(*cell, Picture::named("right_btn_bg_ios7.png"), {255, 23, 6.5, 10});
  std::shared_ptr<kit::View> dot;
  if (isNewImage) dot = screens::buildImage2(*cell, Picture::named("event_top_new_red.png"), {46, 11, 8, 8});
  screens::buildImage2(*cell, Picture::named("line_down_ios7.png"), {0, 54, 280, 2});

  screens::buildBlankBtn(*cell, [id = peopleData.userId, dot] {
    if (dot) dot->setHidden(true);
    profile::openHomePage(id);
  });
  return cell;
}

QString RightPageCell::secondLine() const { return isStar ? peopleData.verification() : peopleData.about_me; }
