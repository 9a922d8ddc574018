#include "invite/g_near_or_hot_people_view_controller.h"

#include "core/session_info.h"
#include "invite/near_or_hot_people_cell.h"
#include "kit/text_table.h"
#include "protocol/people.h"

using kit::localized;

void GNearOrHotPeopleViewController::viewDidLoad() {
  SetVersion7BgColor();
  peopleTable_ = view()->add<GTableViewV2>(belowBar());
  if (type_ == Near) peopleTable_->setEmptyText(localized("TKN_NOBODY_NEAR"), "fans_nodata.png");
  own(*peopleTable_);
  start(*peopleTable_);
  initBasicTitle(localized(type_ == Near ? "TKN_NEARBY_PEOPLE" : "TKN_ADDFRIEND_HOT"));
  initLeftButton();
}

PagedScreen::Job GNearOrHotPeopleViewController::ask(const Cursor& from, const QString&) {
  if (type_ == Hot)
    return [from] {
      return ZRJsonCenter::vl_getMePicPeopleListNumber(from.isFirst() ? "50" : "10", from.offset, "0");
    };
  return [from, latitude = session().getLat(), longitude = session().getLon()] {
    return ZRJsonCenter::vl_getAddFriendNearPeople(from.isFirst() ? "15" : "10", "false", latitude, longitude,
                                                   from.sinceId);
  };
}

void GNearOrHotPeopleViewController::show(const Page& page) {
  if (!page.isFurther) peopleTable_->resetCell();
  for (const QJsonValue person : page.items)
    peopleTable_->appendCell(std::make_shared<NearOrHotPeopleCell>(person.toObject()));
  peopleTable_->reloadCell();
}
