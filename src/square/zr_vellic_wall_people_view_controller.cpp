#include "square/zr_vellic_wall_people_view_controller.h"

#include "kit/self.h"
#include "kit/text_table.h"
#include "protocol/people.h"
#include "protocol/square.h"
#include "square/g_star_all_view_data.h"

void ZRVellicWallPeopleViewController::viewDidLoad() {
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->stepLength = 10;
  own(*list_);
  const bool isStars = sup_type_str == "star";
  initBasicTitle(catetoryId.isNull() ? kit::localized(isStars ? "TKN_SQUARE_STAR" : "TKN_SQUARE_HOTUSER")
                                     : titleCatetory);
  initLeftButton();
  initRightFresh();
  start(*list_);
}

PagedScreen::Job ZRVellicWallPeopleViewController::ask(const Cursor& from, const QString&) {
  if (catetoryId.isNull())
    return [type = sup_type_str, from] {
      return ZRJsonCenter::vl_getV2SquarPeopleListNumber(from.number, type, from.sinceId);
    };
  return [category = catetoryId, from] {
    return ZRJsonCenter::vl_getMePicPeopleListNumber(from.number, from.offset, category);
  };
}

void ZRVellicWallPeopleViewController::show(const Page& page) {
  if (!page.isFurther) list_->resetCell();
  for (const QJsonValue person : page.items) {
    auto row = std::make_shared<GStarAllViewData>(person.toObject());
    row->isStarType = sup_type_str == "star";
    row->screen = kit::self(this);
    list_->appendCell(row);
  }
  list_->reloadCell();
}
