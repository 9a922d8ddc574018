#include "shell/right_view_controller.h"

#include "core/app_state.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "invite/open.h"
#include "kit/text_table.h"
#include "protocol/people.h"
#include "protocol/square.h"
#include "records/news.h"
#include "screens/g_table_view_v2.h"
#include "screens/view_extras.h"
#include "screens/zr_tab2_view.h"
#include "shell/right_page_cell.h"
#include "shell/struct_view_controller.h"
#include "square/open.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr double left = 40, wide = 280, topHeight = 65, bottomHeight = 50;

struct Kind {
  const char *title, *selected, *unselected, *savedAs, *command;
};
constexpr Kind kinds[] = {
    {"TKN_FRIEND_FOLLOW", "friend_follow_sel_ios7.png", "friend_follow_unsel_ios7.png", "followTableList",
     "v2_user_getfollows"},
    {"TKN_FRIEND_FAN", "friend_fan_sel_ios7.png", "friend_fan_unsel_ios7.png", "fansTableList", "v2_user_getfans"},
    {"TKN_FRIEND_STAR", "friend_star_sel_ios7.png", "friend_star_unsel_ios7.png", "starTableList", nullptr},
};

/// Whoever looks for a friend looks here first.
std::shared_ptr<kit::View> makeSearch() {
  auto head = kit::make<kit::View>(QRectF(0, 0, wide, 44));
  auto button = screens::buildBlankBtn(*head, square::openFind);
  button->setBackgroundImage(Picture::named("right_search_field.png"));
  button->setImage(Picture::named("square_search_icon.png"));
  button->setTitle(localized("TKN_FIND_HINT"));
  button->setTitleColor(kit::look::hint);
  button->setFont(kit::font(14));
  return head;
}

}  // namespace

// Building

void RightViewController::viewDidLoad() {
  view()->setBackground(Picture::named("left_back_for5.png"));
  buildTabs();
  buildButtomView();
  newfansNum_ = appState().fans7Num.toInt();
  select(Follows);
  listening_ = personNews().add([this](const PersonNews& news) {
    if (news.isFollowed) hearOfFollow(news.id, *news.isFollowed);
  });
}

void RightViewController::buildTabs() {
  std::vector<ZRTab2View::Item> items;
  for (size_t i = 0; i < tabCount; ++i) {
    items.push_back({kit::localized(kinds[i].title), kinds[i].selected, kinds[i].unselected});
    auto table =
        view()->add<GTableViewV2>(QRectF(left, topHeight, wide, view()->height() - topHeight - bottomHeight));
    table->contentType = QString::number(i);
    table->stepLength = 10;
    table->stateColor = kit::look::hint;
    table->scrollsToTop = false;
    table->setHeaderViewStyle(QColor());
    own(*table, kinds[i].savedAs);
    tabs_[i].table = table;
  }
  tabs_[Follows].table->replaceHeaderWithView(makeSearch());
  topbar_ = view()->add<ZRTab2View>(QRectF(left, 0, wide, topHeight));
  topbar_->setImageWidth(33, 35, kit::look::hint, Qt::white);
  topbar_->loadFriendItems(items, Follows);
  topbar_->setBack();
  topbar_->didSelectItem = [this](int tab) { select(tab); };
}

void RightViewController::buildButtomView() {
  auto bar = view()->add<kit::View>(QRectF(left, view()->height() - bottomHeight, wide, bottomHeight));
  bar->setBackground(Picture::named("right_buttom_bg_ios7.png"));
  auto button =
      screens::buildMainButton(*bar, {(wide - 237) / 2, 6, 237, 37}, "TKN_FRIEND_ADD1", invite::openAddFriends);
  if (preferences().getAddNew() == "new") return;
  const double title = kit::textSize(button->title(), kit::font(16)).width();
  imgNew_ = screens::buildImage2(*button, Picture::named("add_friend_new_img_ios7.png"),
                                 {(button->width() + title) / 2 + 6, 9.5, 32, 18});
}

void RightViewController::hiddenNew() {
  if (imgNew_) imgNew_->setHidden(true);
}

// Tabs

void RightViewController::select(int selected) {
  for (int i = 0; i < tabCount; ++i) tabs_[size_t(i)].table->setHidden(i != selected);
  Tab& tab = tabs_[size_t(selected)];
  if (tab.isFresh) start(*tab.table);
}

void RightViewController::changeFansView() {
  newfansNum_ = appState().fans7Num.toInt();
  appState().fans7Num = "";
  shell::structViewController()->setRightBtnNum("0");
  tabs_[Fans].isFresh = false;  // asked for here
  topbar_->selectedItem() == Fans ? select(Fans) : topbar_->setSelItem(Fans);
  startAnew(*tabs_[Fans].table);
}

void RightViewController::changeUser() {
  newfansNum_ = 0;
  for (Tab& tab : tabs_) {
    tab.isFresh = true;
    tab.table->resetCell();
    tab.table->reloadCell();
  }
  select(topbar_->selectedItem());
}

/// Whoever was left goes at once; where somebody new stands, and who comes after those that went, the server
/// knows.
void RightViewController::hearOfFollow(const QString& user, bool isFollowed) {
  const Tab& tab = tabs_[Follows];
  if (tab.isFresh) return;
  auto& rows = tab.table->dataArray;
  const size_t gone = isFollowed ? 0 : std::erase_if(rows, [&](const auto& row) {
    const auto* person = dynamic_cast<const RightPageCell*>(row.get());
    return person && person->peopleData.userId == user;
  });
  if (gone > 0) tab.table->reloadCell();
  if (isFollowed || rows.empty() || tab.table->_loadState() != PagedList::Idle) startAnew(*tab.table);
}

// Pages

PagedScreen::Job RightViewController::ask(const Cursor& from, const QString& list) {
  const int tab = list.toInt();
  if (tab == Stars)
    return [from] { return ZRJsonCenter::vl_getV2SquarPeopleListNumber(from.number, "star", from.sinceId); };
  return [from, command = kinds[tab].command, user = session().userID()] {
    return ZRJsonCenter::vl_getPeopleListType(command, user, from.number, from.offset, "");
  };
}

void RightViewController::show(const Page& page) {
  const int tab = page.list.toInt();
  GTableViewV2& table = *tabs_[size_t(tab)].table;
  tabs_[size_t(tab)].isFresh = false;
  if (!page.isFurther) table.resetCell();
  if (!page.isFurther && page.items.isEmpty() && tab != Stars)
    table.appendCell(invite::makeNoFriendsRow(tab == Follows));
  const int newOnes = tab == Fans && !page.isKept ? std::exchange(newfansNum_, 0) : 0;
  for (int i = 0; i < page.items.size(); ++i) {
    auto row = std::make_shared<RightPageCell>(page.items[i].toObject());
    row->isFirstCell = i == 0 && !page.isFurther;
    row->isStar = tab == Stars;
    row->isNewImage = i < newOnes;
    table.appendCell(row);
  }
  table.reloadCell();
}
