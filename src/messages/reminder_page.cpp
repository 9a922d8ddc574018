#include "messages/reminder_page.h"

#include "core/app_state.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "protocol/messages.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/page_cache.h"
#include "screens/questions.h"

using kit::localized;

void ReminderPage::viewDidLoad() {
  PagedScreen::viewDidLoad();
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->stepLength = 10;
  list_->setEmptyText(localized(about_.emptyText), about_.emptyPicture);
  own(*list_, about_.savedAs);
  start(*list_);
  initBasicTitle(localized(about_.title));
}

/// What is listed counts as read; the counts that are on their way don't know that yet.
bool ReminderPage::reloadTableWithData(const QString& list) {
  appState().bolNotDoMessageCount = true;
  return PagedScreen::reloadTableWithData(list);
}

ReminderPage::Job ReminderPage::ask(const Cursor& from, const QString&) {
  QJsonArray filter;
  for (char kind = '0'; kind <= '9'; ++kind) filter << (about_.kinds.contains(kind) ? "0" : "1");
  return
      [=] { return ZRJsonCenter::vl_v2getMessageList("1", "1", from.offset, from.number, filter, from.sinceId); };
}

ReminderPage::Reader ReminderPage::reader(const QString&) {
  return [](const QJsonValue& data) {
    ListRows rows;
    for (const QJsonValue reminder : reply::list(data, "list")) {
      auto row = std::make_shared<GMailCellData>(reminder.toObject());
      if (!row->messagedata.cellid.isEmpty()) rows.push_back(std::move(row));
    }
    return rows;
  };
}

void ReminderPage::show(const Page& page) {
  if (!page.isFurther) list_->resetCell();
  for (const auto& made : page.rows) {
    const auto row = std::static_pointer_cast<GMailCellData>(made);
    row->screen = kit::self<ZRController>(this);
    list_->appendCell(row);
  }
  list_->reloadCell();
}

// One of them

/// The menu keeps the reminder itself: the list may change under it.
void ReminderPage::didSelectRow(int at, PagedList&) {
  const auto row = std::static_pointer_cast<GMailCellData>(list_->dataArray[size_t(at)]);
  std::vector<screens::Choice> choices;
  if (row->canBeAnswered()) choices.push_back({localized("TKN_MES_REPLY_COMMENT"), [row] { row->answer(); }});
  if (const QString id = row->messagedata.sender.userId; !id.isEmpty())
    choices.push_back({localized("TKN_HIS_HOMEPAGE"), [id] { profile::openHomePage(id); }});
  choices.push_back(
      {localized("TKN_MES_DEL"), kit::guard(this, [this, row] { remove(row->messagedata.cellid); }), true});
  screens::choose({}, choices);
}

void ReminderPage::remove(const QString& reminderId) {
  screens::change(
      *this, [reminderId] { return ZRJsonCenter::vl_deleteMessageWithIDs(reminderId); },
      [this, reminderId](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        std::erase_if(list_->dataArray, [&](const auto& row) {
          return static_cast<GMailCellData&>(*row).messagedata.cellid == reminderId;
        });
        page_cache::remove(about_.savedAs);
        list_->reloadCell();
      });
}
