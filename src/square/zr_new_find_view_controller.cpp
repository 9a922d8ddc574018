#include "square/zr_new_find_view_controller.h"

#include "core/cached_lists.h"
#include "core/reply.h"
#include "kit/table_view.h"
#include "kit/text_input.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "profile/open.h"
#include "screens/empty_state.h"
#include "screens/open.h"
#include "screens/zr_tab2_view.h"
#include "square/search_util.h"
#include "square/zr_image_search_result.h"

using kit::localized;

namespace {

constexpr double searchHeight = 47, tabHeight = 44, top = kit::statusBand + searchHeight + tabHeight;

QStringList hotTags() { return lists::read(lists::popularTags).toStringList(); }

std::shared_ptr<kit::TableCell> makeCell(kit::TableView& table) {
  auto cell = table.dequeue("row");
  if (cell) return cell;
  cell = kit::make<kit::TableCell>("row");
  cell->setBackground(QColor());
  cell->setAccessory(kit::TableCell::Accessory::Arrow);
  return cell;
}

}  // namespace

void ZRNewFindViewController::viewDidLoad() {
  SetVersion7BgColor();
  people::loadFriendCache();
  addTags();
  addPeople();
  addSearch();
  select(false);
  listening_ = people::onFriendsChange([this] { showFound(); });
}

void ZRNewFindViewController::addSearch() {
  initTopBarIos7();
  newSearchBar_ = view()->add<kit::SearchBar>(QRectF(0, kit::statusBand, view()->width(), searchHeight));
  newSearchBar_->setCancelShown(true, false);
  newSearchBar_->cancel().setTitle(localized("TKN_SEARCH_BACK"));
  newSearchBar_->field().setPlaceholder(localized("TKN_FIND_HINT"));
  newSearchBar_->field().on_change = [this] { showFound(); };
  newSearchBar_->on_search = [this] { search(); };
  newSearchBar_->on_cancel = [this] { screens::navController()->pop(false); };
  newSearchBar_->field().becomeFirstResponder();

  auto tabs = view()->add<ZRTab2View>(QRectF(0, kit::statusBand + searchHeight, view()->width(), tabHeight));
  tabs->didSelectItem = [this](int tab) { select(tab == 1); };
  tabs->loadItems(QStringList{localized("TKN_SEARCH_REN"), localized("TKN_SEARCH_PIC")});
}

// Lists

std::shared_ptr<kit::TableView> ZRNewFindViewController::addTable() {
  auto table = view()->add<kit::TableView>(view()->bounds().adjusted(0, top, 0, 0));
  table->setBackground(QColor());
  table->on_drag_begin = [this] { newSearchBar_->field().resignFirstResponder(); };
  return table;
}

void ZRNewFindViewController::addPeople() {
  tableV_ = addTable();
  tableV_->rowHeight = 60;
  tableV_->rows = [this](int) { return int(peopleAllArr_.size()); };
  tableV_->cell = [this](kit::IndexPath path) {
    auto cell = makeCell(*tableV_);
    cell->content().removeAllSubviews();
    cell->content().addSubview(people::makeFriendRow(peopleAllArr_[path.row]));
    return cell;
  };
  tableV_->on_select = [this](kit::IndexPath path) {
    tableV_->deselect();
    profile::openHomePage(reply::text(peopleAllArr_[path.row], "userid"));
  };
}

void ZRNewFindViewController::addTags() {
  tagTable_ = addTable();
  tagTable_->rowHeight = 45;
  tagTable_->rows = [this](int) { return int(tagArr_.size()); };
  tagTable_->cell = [this](kit::IndexPath path) {
    auto cell = makeCell(*tagTable_);
    cell->text().setText(tagArr_[path.row]);
    return cell;
  };
  tagTable_->on_select = [this](kit::IndexPath path) {
    tagTable_->deselect();
    openPictures(tagArr_[path.row]);
  };
}

void ZRNewFindViewController::select(bool pictures) {
  tableV_->setHidden(pictures);
  tagTable_->setHidden(!pictures);
  showFound();
}

void ZRNewFindViewController::showFound() { tableV_->isHidden() ? showTags() : showPeople(); }

/// Friends whose name holds what is typed; before that, who was found lately.
void ZRNewFindViewController::showPeople() {
  const QString typed = newSearchBar_->field().text();
  peopleAllArr_ = typed.isEmpty() ? SearchUtil::getPeopleDataFile() : people::findFriends(typed);
  show(*tableV_, !peopleAllArr_.isEmpty() ? nullptr : typed.isEmpty() ? "TKN_FIND_BEGIN" : "TKN_FIND_NOBODY");
}

void ZRNewFindViewController::showTags() {
  const QString typed = newSearchBar_->field().text().trimmed();
  tagArr_ = (SearchUtil::getImageDataFile() + hotTags()).filter(typed, Qt::CaseInsensitive);
  show(*tagTable_, tagArr_.isEmpty() ? "TKN_FIND_NOTAG" : nullptr);
}

void ZRNewFindViewController::show(kit::TableView& table, const char* whyEmpty) {
  if (nothing_) std::exchange(nothing_, nullptr)->removeFromSuperview();
  if (whyEmpty) {
    nothing_ = screens::makeEmptyState("general_nodata.png", localized(whyEmpty), 25);
    table.addSubview(nothing_);
  }
  table.reload();
}

// Searching

void ZRNewFindViewController::search() {
  newSearchBar_->field().resignFirstResponder();
  const QString text = newSearchBar_->field().text().trimmed();
  if (text.isEmpty()) return screens::showToast(localized("TKN_NEW_CONTENT"));
  if (!tableV_->isHidden()) return people::openSearch(text);
  openPictures(text);
  const QString tag = text.startsWith('#') ? text : '#' + text;
  if (!hotTags().contains(tag)) SearchUtil::writeImageTag(tag);
}

void ZRNewFindViewController::openPictures(const QString& text) {
  screens::push(std::make_shared<ZRImageSearchResult>(ZRImageSearchResult::Tag, text), false);
}
