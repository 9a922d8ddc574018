#include "people/people_within.h"

#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/zr_near_by_find_view.h"
#include "people/zr_people_list_cell.h"
#include "profile/open.h"
#include "protocol/people.h"

void PeopleWithin::viewDidLoad() {
  SetVersion7BgColor();
  addList();
  peopleList_->setEmptyText(kit::localized("TKN_NOBODY_NEAR"), "fans_nodata.png");
  own(*peopleList_);
  start(*peopleList_);
  initBasicTitle(ZRNearByFindView::titleOf(metres_));
  initLeftButton();
}

PagedScreen::Job PeopleWithin::ask(const Cursor& from, const QString&) {
  const ZRJsonCenter::UserCriteria near{.distance = QString::number(metres_),
                                        .fromQuarvo = "false",
                                        .latitude = session().getLat(),
                                        .longitude = session().getLon(),
                                        .number = from.number,
                                        .offset = from.offset,
                                        .selfId = session().userID()};
  return [near] { return ZRJsonCenter::vl_searchUserWithDictance(near); };
}

void PeopleWithin::show(const Page& page) {
  if (!page.isFurther) peopleList_->resetCell();
  for (const QJsonValue person : page.items) {
    auto row = std::make_shared<ZRPeopleListCell>(person.toObject());
    row->bolHaveFollowButton = true;
    row->screen = kit::self(this);
    peopleList_->appendCell(row);
  }
  peopleList_->reloadCell();
}

void PeopleWithin::didSelectRow(int row, PagedList&) {
  profile::openHomePage(static_cast<FollowRow&>(*peopleList_->dataArray[size_t(row)]).peopleData.userId);
}
