#include "messages/older/zr_message_view_controller.h"

#include <QUrl>

#include "core/app_state.h"
#include "core/session_info.h"
#include "core/strings.h"
#include "kit/self.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "messages/g_mail_cell_data.h"
#include "messages/older/open.h"
#include "messages/open.h"
#include "messages/zr_msg_private_cell_data.h"
#include "people/open.h"
#include "photo/open.h"
#include "profile/open.h"
#include "protocol/messages.h"
#include "protocol/properties.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/page_cache.h"
#include "screens/view_extras.h"

namespace {

struct About {
  const char *list, *savedAs, *picture;  // the tab's
  int ZRAppState::*unread;
  const char *emptyPicture, *emptyText;
};
constexpr About tabs[] = {
    {"remindidv2", "RemindMessagev2", "ms_remind.png", &ZRAppState::newRemindNum, "message_nodata_at",
     "TKN_MESSAGE_NODATA_AT"},
    {"addgoodidv2", "goodMessagev2", "ms_good.png", &ZRAppState::newGoodNum, "message_nodata_good",
     "TKN_MESSAGE_NODATA_GOOD"},
    {"privateidv2", "PrivateMessagev2", "ms_message.png", &ZRAppState::newPrivateNum, "message_nodata_dm",
     "TKN_MESSAGE_NODATA_DM"},
};

int tabOf(const QString& list) {
  return int(std::ranges::find(tabs, list, [](const About& tab) { return QString(tab.list); }) - tabs);
}

/// Which tab a push asks for.
int getMessageOpenTable() {
  const int type = appState().msType;
  return type == -1 || type == 1 ? 0 : type == 0 ? 2 : type == 2 ? 1 : type;
}

}  // namespace

void ZRMessageViewController::viewDidLoad() {
  PagedScreen::viewDidLoad();
  SetVersion7BgColor();
  initBasicTitle({});
  tabView_ = view()->add<ZRTabView>(QRectF(41, kit::statusBand, 237, 44));
  std::vector<ZRTabView::Item> items;
  for (const About& tab : tabs) items.push_back({{}, tab.picture, "ms_titile.png"});
  tabView_->loadOnlyImageItems(items, getMessageOpenTable() % tabCount);
  tabView_->didSelectItem = [this](int tab) { zrTabViewChoose(tab); };
  for (int tab = 0; tab < tabCount; ++tab)
    nums_[size_t(tab)] = view()->add<ZRMsgNumView>(QPointF(89 + 80 * tab, kit::statusBand + 5));
  updateAllNum();
  zrTabViewChoose(getMessageOpenTable());
}

void ZRMessageViewController::updateAllNum() {
  for (size_t tab = 0; tab < tabCount; ++tab) nums_[tab]->LoadView(QString::number(appState().*tabs[tab].unread));
}

void ZRMessageViewController::refreshPage() {
  updateAllNum();
  zrTabViewChoose(getMessageOpenTable());
}

// Lists

void ZRMessageViewController::zrTabViewChoose(int tab) {
  if (tab < 0 || tab > Web) return;
  if (tab == Web) return showWebPage();
  if (webPage_) std::exchange(webPage_, nullptr)->removeFromSuperview();
  shown_ = tab;
  tabView_->tabItemChangeByTagWithOutFresh(tab);
  const bool isNew = !lists_[size_t(tab)];
  GTableViewV2& list = open(tab);
  for (const auto& other : lists_)
    if (other) other->setHidden(other.get() != &list);
  if (!isNew && !nums_[size_t(tab)]->isHidden()) list.refreshTable(false);
}

GTableViewV2& ZRMessageViewController::open(int tab) {
  auto& list = lists_[size_t(tab)];
  if (list) return *list;
  list = view()->add<GTableViewV2>(belowBar());
  list->stepLength = 10;
  list->contentType = tabs[tab].list;
  if (tab == Private) list->replaceHeaderWithView(makeHeader());
  list->setEmptyText(kit::localized(tabs[tab].emptyText), tabs[tab].emptyPicture);
  own(*list, tabs[tab].savedAs);
  start(*list);
  return *list;
}

std::shared_ptr<kit::View> ZRMessageViewController::makeHeader() {
  constexpr double side = 15, gap = 10, high = 40;
  auto header = kit::make<kit::View>(QRectF(0, 0, view()->width(), high));
  const QString text = kit::localized("TKN_SENDMESSAGE_MESSAGE");
  const double left = (header->width() - kit::textSize(text, kit::font(14)).width() - side - gap) / 2;
  header->add<kit::ImageView>(QRectF(left, 13, side, side), kit::Picture::named("ms_writemsg.png"));
  header->add<kit::Label>(QRectF(left + side + gap, 0, header->width() - left - side - gap, high), text,
                          kit::font(14), kit::look::secondText);
  header->addSubview(GDataObjectV2::lineCell2({0, high, header->width(), 1}));
  screens::buildBlankBtn(*header, [] { people::pickReceiver(messages::openOlderConversation); });
  return header;
}

ZRMessageViewController::Job ZRMessageViewController::ask(const Cursor& from, const QString& list) {
  const int tab = tabOf(list);
  if (tab == Private) return [=] { return ZRJsonCenter::vl_v2message_contactslist(from.number, from.offset); };
  QJsonArray filter;  // a place for each kind; likes are the first. "1" leaves one out
  for (int kind = 0; kind < (from.isFirst() ? 11 : 10); ++kind)
    filter << ((kind == 0) == (tab == Good) ? "0" : "1");
  return
      [=] { return ZRJsonCenter::vl_v2getMessageList("1", "1", from.offset, from.number, filter, from.sinceId); };
}

ZRMessageViewController::Reader ZRMessageViewController::reader(const QString& list) {
  return [isPrivate = tabOf(list) == Private](const QJsonValue& data) {
    ListRows rows;
    for (const QJsonValue entry : reply::list(data, "list")) {
      if (reply::text(entry, "id").isEmpty()) continue;
      if (isPrivate)
        rows.push_back(std::make_shared<ZRMsgPrivateCellData>(entry.toObject()));
      else
        rows.push_back(std::make_shared<GMailCellData>(entry.toObject()));
    }
    return rows;
  };
}

void ZRMessageViewController::show(const Page& page) {
  const int tab = tabOf(page.list);
  GTableViewV2& list = *lists_[size_t(tab)];
  if (!page.isFurther) list.resetCell();
  for (const auto& made : page.rows) {
    if (const auto row = std::dynamic_pointer_cast<GMailCellData>(made))
      row->screen = kit::self<ZRController>(this);
    list.appendCell(std::static_pointer_cast<GDataObjectV2>(made));
  }
  list.reloadCell();
  if (!page.isKept) nums_[size_t(tab)]->LoadView("0");
}

void ZRMessageViewController::didSelectRow(int row, PagedList& list) {
  const auto tapped = std::dynamic_pointer_cast<ZRMsgPrivateCellData>(list.cellDataArray()[size_t(row)]);
  if (!tapped) return;
  const UserDataObject& who = tapped->contactCellData.userData;
  messages::openOlderConversation(who.userId, who.display_name);
}

// Deleting

std::optional<kit::TableView::Edit> ZRMessageViewController::editingStyleForRow(int) {
  return kit::TableView::Edit::Delete;
}

void ZRMessageViewController::commitEditingStyle(kit::TableView::Edit, int row) {
  remove(shown_, lists_[size_t(shown_)]->dataArray[size_t(row)]);
}

void ZRMessageViewController::remove(int tab, const std::shared_ptr<GDataObjectV2>& row) {
  const QString id = reply::text(row->cellData, "id");
  const QString other = reply::text(reply::object(row->cellData, "contact_summary"), "id");
  screens::change(
      *this,
      [=] {
        return tab == Private ? ZRJsonCenter::vl_message_deleteall(other)
                              : ZRJsonCenter::vl_deleteMessageWithIDs(id);
      },
      [=, this](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        std::erase(lists_[size_t(tab)]->dataArray, row);
        lists_[size_t(tab)]->reloadCell();
        page_cache::remove(tabs[tab].savedAs);
      });
}

// The web page

/// Its address carries the session, so it is for nobody's log.
static QUrl getMsgUrl() {
  return QString("%1?uid=%2&sid=%3&lang=%4")
      .arg(Properties::getMsgFocusServerUrl(), session().userID(),
           core::encodeToPercentEscapeString(session().sessionID()), session().currentLanguage());
}

/// The client's own links lead to a person or a post; false: it isn't one.
static bool follow(const QString& link) {
  const auto behind = [&](const char* start) {
    return link.startsWith(start) ? link.mid(qstrlen(start)) : QString();
  };
  const QString person = behind("quarvo://userid="), post = behind("quarvo://placeid=");
  if (!person.isEmpty()) profile::openHomePage(person);
  if (!post.isEmpty()) photo::openPost(post);
  return !person.isEmpty() || !post.isEmpty();
}

void ZRMessageViewController::showWebPage() {
  if (webPage_) return;
  webPage_ = view()->add<kit::WebView>(belowBar());
  webPage_->may_load = [](const QUrl& url) { return !follow(url.toString()); };
  webPage_->on_fail = kit::guard(this, [](const QString&) { screens::tellFailure({}); });
  webPage_->load(getMsgUrl());
}
