#include "people/friend_picker.h"

#include "kit/controls.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/zr_friend_choose_cell.h"
#include "screens/empty_state.h"
#include "screens/open.h"
#include "screens/view_extras.h"

namespace {

constexpr double searchHeight = 44;

struct FriendCell : kit::TableCell {
  FriendCell() : TableCell("friend"), row(content().add<ZRFriendChooseCell>()) {}
  std::shared_ptr<ZRFriendChooseCell> row;
};

}  // namespace

QString FriendPicker::nameOf(const QJsonObject& person) {
  for (const char* key : {"vellic_display_name", "display_name", "username"})
    if (const QString name = reply::text(person, key); !name.isEmpty()) return name;
  return {};
}

void FriendPicker::addList() {
  tableV_ = view()->add<kit::TableView>(belowBar());
  tableV_->separator = QColor();
  tableV_->setBackground(QColor());
  tableV_->rowHeight = 60;
  tableV_->sections = [this] { return int(sections_.size()); };
  tableV_->rows = [this](int section) { return int(sections_[section].friends.size()); };
  tableV_->cell = [this](kit::IndexPath at) {
    auto cell = std::static_pointer_cast<FriendCell>(tableV_->dequeue("friend"));
    if (!cell) cell = kit::make<FriendCell>();
    cell->setBackground(QColor());
    const FriendSection& section = sections_[at.section];
    cell->row->show(shown(section.friends[at.row], section.type));
    return cell;
  };
  tableV_->header_height = [](int) { return 20; };
  tableV_->header_view = [this](int section) { return makeHeader(sections_[section].title); };
  tableV_->index_titles = [this] {
    QStringList letters;
    if (hasLetters_)
      for (const FriendSection& section : sections_) letters.append(section.title);
    return letters;
  };
  tableV_->on_select = [this](kit::IndexPath at) {
    tableV_->deselect();
    const FriendSection section = sections_[at.section];
    choose(section.friends[at.row], section.type);
  };
  addSearch();
  listening_ = FriendUtil::sharedFriendUtil().changed.add([this] {
    loadFriends();
    showFriends();
  });
}

std::shared_ptr<kit::View> FriendPicker::makeHeader(const QString& title) const {
  auto header = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 20));
  screens::buildImage2(*header, kit::Picture::named("atFriendTitlebg.png"), header->bounds());
  header->add<kit::Label>(QRectF(12, 0, 200, 20), title);
  return header;
}

void FriendPicker::addSearch() {
  head_ = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, searchHeight));
  search_ = head_->add<kit::SearchBar>(QRectF(0, 0, kit::screenWidth, searchHeight));
  kit::TextField& field = search_->field();
  field.setPlaceholder(kit::localized("TKN_AT_FRIEND_SEARCHTEXT"));
  field.on_begin = [this] {
    search_->setCancelShown(true);
    isSearching_ = true;
    searchBegins();
  };
  field.on_change = [this] { showFriends(); };
  search_->on_search = [this] {
    search_->setCancelShown(false);
    showFriends();
    search_->field().resignFirstResponder();
  };
  search_->on_cancel = [this] { endSearch(); };
  tableV_->on_drag_begin = [this] {
    search_->field().resignFirstResponder();
    search_->setCancelShown(false);
    if (isSearching_ && term().isEmpty()) endSearch();
  };
  tableV_->setHeader(head_);
}

void FriendPicker::endSearch() {
  isSearching_ = false;
  search_->field().setText("");
  search_->field().resignFirstResponder();
  search_->setCancelShown(false);
  showFriends();
}

void FriendPicker::show(FriendSections sections, bool hasLetters) {
  sections_ = std::move(sections);
  hasLetters_ = hasLetters;
  tableV_->reload();
}

void FriendPicker::showEmpty(double top, const char* text) {
  if (empty_) empty_->removeFromSuperview();
  empty_ = nullptr;
  if (!text) return;
  const FriendUtil& friends = FriendUtil::sharedFriendUtil();
  const bool isUnknown = !friends.hasFriend();
  if (isUnknown && friends.isLoading()) {
    auto spinner = view()->add<kit::Spinner>(QPointF(view()->width() / 2, top + 39));
    spinner->start();
    empty_ = spinner;
  } else {
    const char* why = isUnknown && friends.hasFailed() ? "TKN_AT_FAILED" : text;
    empty_ = screens::makeEmptyState("atFriend_no.png", kit::localized(why), top);
    view()->addSubview(empty_);
  }
}

void FriendPicker::refresh(FriendType type) {
  hideFreshButton(true);
  addHUD();
  FriendUtil::sharedFriendUtil().sendGetMyFellow(type, kit::guard(this, [this](const Reply& reply) {
                                                   removeHUD();
                                                   hideFreshButton(false);
                                                   if (!reply.ok()) screens::tellFailure(reply);
                                                 }));
}

QJsonObject FriendPicker::shown(const QJsonObject& person, FriendType) const {
  QJsonObject row = person;
  row["vellic_display_name"] = nameOf(person);
  return row;
}
