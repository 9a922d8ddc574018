#include "shell/right_view_controller.h"

#include "core/app_state.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "invite/open.h"
#include "kit/text_table.h"
#include "protocol/people.h"
#include "protocol/square.h"
#include "screens/g_table_view_v2.h"
#include "screens/view_extras.h"
#include "screens/zr_tab2_view.h"
#include "shell/right_page_cell.h"
#include "shell/struct_view_controller.h"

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

}  // namespace

// Building

void RightViewController::viewDidLoad() {
  view()->setBackground(Picture::named("left_back_for5.png"));
  buildTabs();
  buildButtomView();
  newfansNum_ = appState().fans7Num.toInt();
  select(Follows);
}

void RightViewController::buildTabs() {
  std::vector<ZRTab2View::Item> items;
  for (size_t i = 0; i < tabCount; ++i) {
    items.push_back({kit::localized(kinds[i].title), kinds[i].selected, kinds[i].unselected});
    auto table =
        view()->add<GTableViewV2>(QRectF(left, topHeight, wide, view()->height() - topHeight - bottomHeight));
    table->extendDelegate = std::dynamic_pointer_cast<RightViewController>(shared_from_this());
    table->contentType = QString::number(i);
    table->stepLength = 10;
    table->separator = QColor();
    table->stateColor = kit::look::hint;
    table->scrollsToTop = false;
    table->setHeaderViewStyle(QColor());
    tabs_[i].table = table;
  }
  topbar_ = view()->add<ZRTab2View>(QRectF(left, 0, wide, topHeight));
  topbar_->setImageWidth(33, 35, kit::look::hint, Qt::white);
  topbar_->loadFriendItems(items, Follows);
  topbar_->setBack();
  topbar_->didSelectItem = [this](int tab) { select(tab); };
}

void RightViewController::buildButtomView() {
  auto bar = view()->add<kit::View>(QRectF(left, view()->height() - bottomHeight, wide, bottomHeight));
  bar->setBackground(Picture::named("right_buttom_bg_ios7.png"));
  auto button = bar->add<kit::Button>(QRectF((wide - 237) / 2, 6, 237, 37), invite::openAddFriends);
  button->setBackgroundImage(Picture::named("regist_doneBtn.png"));
  button->setBackgroundImage(Picture::named("regist_doneBtn_sel.png"), kit::Button::State::Highlighted);
  button->setTitle(kit::localized("TKN_FRIEND_ADD1"));
  button->setTitleColor(Qt::white);
  button->setFont(kit::font(17));
  if (preferences().getAddNew() == "new") return;
  const double title = kit::textSize(button->title(), kit::font(17)).width();
  imgNew_ = screens::buildImage2(*button, Picture::named("add_friend_new_img_ios7.png"),
                                 {(button->width() + title) / 2 + 6, 9.5, 32, 18});
}

void RightViewController::hiddenNew() {
  if (imgNew_) imgNew_->setHidden(true);
}

// Tabs

void RightViewController::select(int selected) {
  for (int i = 0; i < tabCount; ++i) tabs_[size_t(i)].table->setHidden(i != selected);
  if (tabs_[size_t(selected)].isFresh) tabs_[size_t(selected)].table->refreshTable(false);
}

void RightViewController::changeFansView() {
  newfansNum_ = appState().fans7Num.toInt();
  appState().fans7Num = "";
  shell::structViewController()->setRightBtnNum("0");
  tabs_[Fans].isFresh = true;
  tabs_[Fans].mayBeOld = false;
  topbar_->selectedItem() == Fans ? select(Fans) : topbar_->setSelItem(Fans);
}

void RightViewController::changeUser() {
  sinceId_stars_ = "";
  newfansNum_ = 0;
  for (Tab& tab : tabs_) {
    tab.isFresh = true;
    tab.table->resetCell();
    tab.table->reloadCell();
  }
  select(topbar_->selectedItem());
}

// Pages

bool RightViewController::reloadTableWithData(const QString& tab) {
  const int at = tab.toInt();
  QJsonObject request{{"tab", at}, {"num", "10"}, {"index", "0"}, {"saveid", kinds[at].savedAs}};
  if (!std::exchange(tabs_[size_t(at)].mayBeOld, false)) request["refresh"] = "yes";
  getContent(request);
  return true;
}

bool RightViewController::loadMoreTableFrom(const QString& first, const QString& number, const QString& tab) {
  getContent({{"tab", tab.toInt()}, {"num", number}, {"index", first}, {"append", "yes"}});
  return true;
}

ZRController::Job RightViewController::getDataFromWeb(const QJsonObject& request) {
  const QString number = reply::text(request, "num");
  const int tab = reply::integer(request, "tab");
  if (tab == Stars)
    return [number, since = request.contains("append") ? sinceId_stars_ : ""] {
      return ZRJsonCenter::vl_getV2SquarPeopleListNumber(number, "star", since);
    };
  return [=, command = kinds[tab].command, user = session().userID(), first = reply::text(request, "index")] {
    return ZRJsonCenter::vl_getPeopleListType(command, user, number, first, "");
  };
}

bool RightViewController::dataLoadFinished(const Reply& reply, const QJsonObject& request) {
  const int at = reply::integer(request, "tab");
  Tab& tab = tabs_[size_t(at)];
  if (!reply.ok()) {
    tab.table->loadNormalStatus();
    return false;
  }
  tab.isFresh = false;
  const QJsonValue data = reply.data();
  if (at == Stars) sinceId_stars_ = reply::text(data, "since_id", "");
  const bool starsEnd = reply::has(data, "has_next") && !reply::flag(data, "has_next");
  tab.table->setEndOfTable(at == Stars ? starsEnd : !reply::flag(data, "havenextpage"));
  show(at, reply::list(data, "list"), request.contains("append"));
  return true;
}

void RightViewController::show(int tab, const QJsonArray& people, bool append) {
  GTableViewV2& table = *tabs_[size_t(tab)].table;
  if (!append) table.resetCell();
  if (!append && people.isEmpty() && tab != Stars) table.appendCell(invite::makeNoFriendsRow(tab == Follows));
  const int newOnes = tab == Fans ? std::exchange(newfansNum_, 0) : 0;
  for (int i = 0; i < people.size(); ++i) {
    auto row = std::make_shared<RightPageCell>(people[i].toObject());
    row->isFirstCell = i == 0 && !append;
    row->isStar = tab == Stars;
    row->isNewImage = i < newOnes;
    table.appendCell(row);
  }
  table.reloadCell();
}
