#include "login/zr_first_invite_view_controller.h"

#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "login/services.h"
#include "protocol/account.h"
#include "protocol/people.h"
#include "screens/busy.h"
#include "shell/open.h"

void ZRFirstInviteViewController::viewDidLoad() {
  leavable = false;  // there is only the way on
  SetVersion7BgColor();
  peopleTable_ = view()->add<GTableViewV2>(belowBar());
  peopleTable_->extendDelegate = kit::self(this);
  peopleTable_->setEndOfTable(true);
  peopleTable_->refreshTable(false);
  initBasicTitle(kit::localized("TKN_FIRST_FOLLOW"));
  getRightBtnOnlyWithTitle(kit::localized("TKN_CONFIG_SHARELINK"))->takesReturn = true;
}

bool ZRFirstInviteViewController::reloadTableWithData(const QString&) {
  screens::work(
      *this, [type = session().accountType(), id = session().userID()] { return ask(type, id); },
      [this](const Found& found) { onceLetGo([this, found] { show(found); }); });
  return true;
}

ZRFirstInviteViewController::Found ZRFirstInviteViewController::ask(const QString& accountType,
                                                                    const QString& userId) {
  Found found{ZRJsonCenter::vl_v2_user_comminterest(userId), {}};
  if (accountType != login::ownAccount) found.friends = ZRJsonCenter::vl_getOtherLoginFriend(accountType, userId);
  return found;
}

/// What couldn't be fetched stays as it was.
void ZRFirstInviteViewController::show(const Found& found) {
  const QJsonValue interest = found.interest.data();
  if (found.interest.ok() && interest["list"].isArray()) {
    interested_ = reply::list(interest, "list");
    interestTitle_ = reply::text(interest, kit::isEnglish() ? "interest_desc_en" : "interest_desc_cn", "");
  }
  if (found.friends.ok()) friends_ = reply::list(found.friends.data(), "list");

  peopleTable_->resetCell();
  addRows(friends_, {});
  addRows(interested_, interestTitle_);
  if (peopleTable_->getDataLength() == 0 && !found.interest.ok()) return peopleTable_->loadNormalStatus();
  peopleTable_->reloadCell();
}

void ZRFirstInviteViewController::addRows(const QJsonArray& people, const QString& title) {
  bool isFirst = true;
  for (const QJsonValue& person : people) {
    if (!person.isObject()) continue;
    auto row = std::make_shared<GRecommendUserCellData>(person.toObject());
    row->isFirstCell = std::exchange(isFirst, false);
    row->topTitle = title;
    row->screen = kit::self(this);
    peopleTable_->appendCell(row);
  }
}

void ZRFirstInviteViewController::rightClick() { shell::loadViewWithoutLogin(); }
