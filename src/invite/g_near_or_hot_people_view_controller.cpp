#include "invite/g_near_or_hot_people_view_controller.h"

#include "core/session_info.h"
#include "core/utilities.h"
#include "invite/near_or_hot_people_cell.h"
#include "kit/location.h"
#include "kit/text_table.h"
#include "protocol/people.h"

using kit::localized;

void GNearOrHotPeopleViewController::viewDidLoad() {
  SetVersion7BgColor();
  peopleTable_ = view()->add<GTableViewV2>(belowBar());
  peopleTable_->separator = QColor();
  if (type_ == Near) peopleTable_->setEmptyText(localized("TKN_NOBODY_NEAR"), "fans_nodata.png");
  own(*peopleTable_);
  start(*peopleTable_);
  initBasicTitle(localized(type_ == Near ? "TKN_NEARBY_PEOPLE" : "TKN_ADDFRIEND_HOT"));
  initLeftButton();
}

bool GNearOrHotPeopleViewController::reloadTableWithData(const QString& list) {
  return type_ == Near ? LocatedScreen::reloadTableWithData(list) : PagedScreen::reloadTableWithData(list);
}

void GNearOrHotPeopleViewController::isUpdatingLocation(const QGeoCoordinate& fix, const QGeoCoordinate& before) {
  if (kit::location().isEnabled()) return LocatedScreen::isUpdatingLocation(fix, before);
  peopleTable_->loadFailed();
  ZRUtilities::showMessage(localized("TKN_NEAR_SETTITLE"), false);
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

bool GNearOrHotPeopleViewController::isLast(const Page& page) const {
  return page.items.isEmpty() || reply::text(page.data, "has_next") == "false";
}

void GNearOrHotPeopleViewController::show(const Page& page) {
  if (!page.isFurther) peopleTable_->resetCell();
  for (const QJsonValue person : page.items)
    peopleTable_->appendCell(std::make_shared<NearOrHotPeopleCell>(person.toObject()));
  peopleTable_->reloadCell();
}
