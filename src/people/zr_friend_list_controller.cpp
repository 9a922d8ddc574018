#include "people/zr_friend_list_controller.h"

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "people/zr_search_result_controller.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::localized;

namespace {

constexpr struct {
  const char *title, *service, *empty;
} words[] = {{"TKN_AT_HAVEATED", "", "TKN_AT_NO_RECENT"},
             {"TKN_ALERT_TIP", "", "TKN_NO_FOLLOW"},
             {"TKN_AT_SINAWEIBO", "sina2", "TKN_AT_NO_FRIENDS"},
             {"TKN_AT_TENCENTWEIBO", "qq2", "TKN_AT_NO_FRIENDS"}};
constexpr FriendType types[] = {FriendType::Own, FriendType::Sina, FriendType::Tencent};
constexpr auto& of(FriendType type) { return words[size_t(type)]; }

constexpr double rowHeight = 60;

/// What the lists say of an outside service; empty: it is unknown here.
QJsonObject serviceOf(int tab) {
  for (const QJsonValue each : QJsonArray::fromVariantList(lists::read(lists::services).toList()))
    if (reply::text(each, "en") == words[tab].service) return each.toObject();
  return {};
}
bool isLinked(const QJsonObject& service) { return reply::flag(service, "is_connected"); }

// The recent picks, latest first

QString recentKey() { return session().userID() + "ateds1"; }
QJsonArray recentPicks() { return QJsonArray::fromVariantList(preferences().getValue(recentKey()).toList()); }

void keepPick(const QJsonObject& person) {
  const auto same = [&](const char* key, const QJsonValue& other) {
    return reply::text(person, key) == reply::text(other, key);
  };
  QJsonArray picks{person};
  for (const QJsonValue other : recentPicks())
    if (!same("userid", other) || !same("pid", other)) picks.append(other);
  preferences().setStringWithKey(picks.toVariantList(), recentKey());
}

FriendSections recentSections() {
  FriendSections sections;
  for (const FriendType type : types) sections.append({type, localized(of(type).title), {}});
  for (const QJsonValue person : recentPicks()) {
    const QString from = reply::text(person, "type");
    const bool isOwn = from.contains("vellic") || reply::text(person, "pid").isEmpty();
    const int section = isOwn ? 0 : from.contains("sina") ? 1 : 2;
    sections[section].friends.append(person.toObject());
  }
  sections.removeIf([](const FriendSection& section) { return section.friends.isEmpty(); });
  return sections;
}

}  // namespace

void ZRFriendListController::viewDidLoad() {
  SetVersion7BgColor();
  addList();
  headerView_ = head_->add<ZRTab2View>(QRectF(0, 45, kit::screenWidth, 44));
  QStringList titles;
  for (const auto& tab : words) titles.append(localized(tab.title));
  headerView_->loadItems(titles);
  headerView_->didSelectItem = [this](int tab) { selectTab(tab); };
  initBasicTitle(localized("TKN_AT_FRIEND_TITLE"));
  initLeftButton();
  initRightFresh();
  setHead();
  people::loadFriendCache();
  loadFriends();
  showFriends();
}

void ZRFriendListController::loadFriends() {
  FriendUtil& all = FriendUtil::sharedFriendUtil();
  allNamesArray_[0] = recentSections();
  for (const FriendType type : types) {
    const QJsonObject service = serviceOf(int(type));
    const bool isShown = type == FriendType::Own || isLinked(service);
    allNamesArray_[size_t(type)] = isShown ? all.getFriendData(type) : FriendSections();
    if (!isShown && !service.isEmpty() && all.hasFriend(type)) all.deleteDataFile(type);
  }
}

void ZRFriendListController::showFriends() {
  if (!isSearching()) return showTab();
  setHead();
  showFound();
}

// Tabs

void ZRFriendListController::selectTab(int tab) {
  selectIndex_ = tab;
  showTab();
  const QJsonObject service = serviceOf(tab);
  if (!service.isEmpty() && !isLinked(service))
    login::offerLink({.service = reply::text(service, "en"), .name = reply::text(service, "zh")}, kit::self(this));
}

void ZRFriendListController::showTab() {
  const FriendSections& friends = allNamesArray_[size_t(selectIndex_)];
  show(friends, selectIndex_ > 0);
  showEmpty(200, friends.isEmpty() ? words[selectIndex_].empty : nullptr);
}

void ZRFriendListController::rightClick() {
  const bool canRefresh = selectIndex_ == 1 || (selectIndex_ > 1 && isLinked(serviceOf(selectIndex_)));
  if (!isSearching() && canRefresh) refresh(FriendType(selectIndex_));
}

void ZRFriendListController::linkDone(bool linked, const QString& service) {
  for (const FriendType type : types)
    if (linked && service == of(type).service && !FriendUtil::sharedFriendUtil().hasFriend(type)) refresh(type);
}

// Searching

void ZRFriendListController::searchBegins() {
  setHead();
  show({}, false);
  showEmpty(0, nullptr);
  showNetSearch(!term().isEmpty());
}

void ZRFriendListController::endSearch() {
  showNetSearch(false);
  FriendPicker::endSearch();
  setHead();
}

void ZRFriendListController::showFound() {
  const QString text = term();
  FriendSections found;
  for (const FriendType type : types) {
    FriendSection section{type, localized(of(type).title), {}};
    if (!text.isEmpty())
      for (const FriendSection& letter : allNamesArray_[size_t(type)])
        for (const QJsonObject& person : letter.friends)
          if (FriendUtil::matches(person, text)) section.friends.append(person);
    if (!section.friends.isEmpty()) found.append(section);
  }
  showNetSearch(found.isEmpty() && !text.isEmpty());
  show(found, false);
}

/// Tabs, or the name as it was typed, are above the list.
void ZRFriendListController::setHead() {
  const bool hasName = isSearching() && !term().isEmpty();
  headerView_->setHidden(isSearching());
  if (!typed_) {
    typed_ = head_->add<kit::Button>(QRectF(0, 44, kit::screenWidth, rowHeight), [this] { finish(term()); });
    typedName_ = typed_->add<kit::Label>(QRectF(10, 20, 210, 20), QString(), kit::font(15), kit::look::secondText);
  }
  typed_->setHidden(!hasName);
  typedName_->setText('@' + term());
  screens::setHeight(*head_, !isSearching() ? 93 : hasName ? 44 + rowHeight : 44);
  tableV_->setHeader(head_);
}

void ZRFriendListController::showNetSearch(bool shown) {
  if (!shown) {
    if (netSearch_) netSearch_->removeFromSuperview();
    netSearch_ = nullptr;
    return;
  }
  const QRectF belowHead(0, tableV_->y() + head_->height(), kit::screenWidth, rowHeight);
  if (netSearch_) return netSearch_->setFrame(belowHead);  // it may be under a finger
  netSearch_ = view()->add<kit::Button>(belowHead, [this] { gotoSearhPeople(); });
  netSearch_->add<kit::Label>(QRectF(10, 20, 200, 20), localized("TKN_NET_SEARCH_FRIEND"), kit::font(15),
                              kit::look::secondText);
  for (const double y : {0.0, rowHeight - 1})
    screens::buildImage2(*netSearch_, kit::Picture::named("cell_line.png"), {0, y, kit::screenWidth, 1});
  screens::buildImage2(*netSearch_, kit::Picture::named("new_right_in_btn.png"), {290, 25, 6.5, 10});
}

void ZRFriendListController::gotoSearhPeople() {
  auto results = std::make_shared<ZRSearchResultController>(term());
  results->on_pick = kit::guard(this, [this](const QString& name) { finish(name); });
  navigation()->push(results);
}

// Picking

QJsonObject ZRFriendListController::shown(const QJsonObject& person, FriendType type) const {
  const QString nick = reply::text(person, "nick");
  if (nick.isNull()) return FriendPicker::shown(person, type);
  const bool hasAccount = type == FriendType::Tencent;
  return {{"vellic_display_name", hasAccount ? nick + '(' + reply::text(person, "account") + ')' : nick},
          {"userid", reply::text(person, "pid")},
          {"thumbnail_url", reply::text(person, "avatar")}};
}

void ZRFriendListController::choose(const QJsonObject& person, FriendType type) {
  const QString nick = reply::text(person, "nick");
  const QString name = nick.isEmpty()                ? nameOf(person)
                       : type == FriendType::Tencent ? reply::text(person, "account")
                                                     : nick;
  if (name.isEmpty()) return;
  keepPick(person);
  finish(name);
}

/// Back to where the name is wanted, also from the search that was opened here.
void ZRFriendListController::finish(const QString& name) {
  if (name.trimmed().isEmpty()) return;
  const auto self = shared_from_this();
  const auto& screens = navigation()->screens();
  const auto here = std::find(screens.begin(), screens.end(), self);
  const kit::Screen* opener = here > screens.begin() ? std::prev(here)->get() : nullptr;
  picked_(name);
  if (kit::Navigation* stack = navigation()) stack->popTo(opener);
}
