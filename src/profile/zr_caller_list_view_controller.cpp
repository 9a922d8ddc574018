#include "profile/zr_caller_list_view_controller.h"

#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "profile/open.h"
#include "protocol/people.h"

void ZRCallerListViewController::viewDidLoad() {
  SetVersion7BgColor();
  peopleTable_ = view()->add<GTableViewV2>(belowBar());
  peopleTable_->stepLength = 10;
  peopleTable_->setEmptyText(kit::localized("TKN_NO_VISITORS"), "fans_nodata.png");
  own(*peopleTable_, {}, Unsaid::End);
  start(*peopleTable_);
  initBasicTitle(kit::localized("TKN_LEFT_VISITOR"));
}

PagedScreen::Job ZRCallerListViewController::ask(const Cursor& from, const QString&) {
  return [from, user = session().userID()] {
    return ZRJsonCenter::vl_getPeopleListType("v2_user_getvisitors", user, from.number, from.offset, from.sinceId);
  };
}

void ZRCallerListViewController::show(const Page& page) {
  if (!page.isFurther) peopleTable_->resetCell();
  for (const QJsonValue visitor : page.items)
    peopleTable_->appendCell(people::makeVisitorRow(visitor.toObject(), kit::self(this)));
  peopleTable_->reloadCell();
}

void ZRCallerListViewController::didSelectRow(int row, PagedList&) {
  profile::openHomePage(reply::text(peopleTable_->dataArray[size_t(row)]->cellData, "id"));
}
