#include "screens/paged_list.h"

#include <algorithm>

#include "kit/animation.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/empty_state.h"

namespace {

constexpr double pulledFar = 65;
constexpr double footHeight = 70;  // the last row ends above the round buttons that may lie over the list
constexpr double ahead = 2;        // heights of the list below what is in sight: enough for a page to come in time
constexpr double restInset = 2;    // the head's, when it has been pulled down and is up again
constexpr auto reuseName = "row";

/// Whether all the rows are still there, in their order, with others among them.
bool isPartOf(const ListRows& before, const ListRows& now) {
  size_t found = 0;
  for (const auto& row : now) found += found < before.size() && row == before[found];
  return found > 0 && found == before.size() && now.size() > found;
}

}  // namespace

PagedList::PagedList(QRectF frame, const Rules& rules)
    : TableView(frame), stepLength(rules.pageSize), rules_(rules) {
  setBackground(QColor());
  separator = QColor();
  headerView_ = add<RefreshTableHeader>(QRectF(0, -frame.height(), frame.width(), frame.height()), rules.head);
  setUpFoot();
  setUpRows();
  setUpScrolling();
  setUpEditing();
}

void PagedList::setUpFoot() {
  auto foot = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, footHeight));
  const double middle = width() / 2;
  footSpinner_ =
      foot->add<kit::Spinner>(QPointF(rules_.head == RefreshTableHeader::Style::Compact ? middle : 30, 20));
  footLabel_ = foot->add<kit::Label>(QRectF(20, 5, 280, 30), kit::localized("TKN_MOREREFRESH"),
                                     kit::font(14, true), kit::look::hint);
  footLabel_->setAlignment(Qt::AlignHCenter);
  footLabel_->setHidden(true);
  setFooter(foot);
}

void PagedList::setUpRows() {
  const auto count = [this] { return int(rows_.size()); };
  sections = [this, count] { return rules_.sectionPerRow ? count() : 1; };
  rows = [this, count](int) { return rules_.sectionPerRow ? 1 : count(); };
  height = [this](kit::IndexPath path) { return heightOf(rowOf(path)); };
  cell = [this](kit::IndexPath path) { return cellFor(rowOf(path)); };
  on_select = [this](kit::IndexPath path) { selected(rowOf(path)); };
  header_view = [this](int section) {
    const auto owner = extendDelegate.lock();
    return owner ? owner->viewForHeaderInSection(section, *this) : nullptr;
  };
  header_height = [this](int section) {
    const auto owner = extendDelegate.lock();
    return owner ? owner->heightForHeaderInSection(section, *this) : std::nullopt;
  };
}

void PagedList::setUpScrolling() {
  setBounces(true);
  on_drag_begin = [this] {
    askedNow_ = false;
    if (auto owner = extendDelegate.lock()) owner->extscrollViewWillBeginDragging(*this);
  };
  on_drag_end = [this](bool willDecelerate) { dragEnded(willDecelerate); };
  on_push = [this](double by) {
    if (loadState_ != Idle) return;
    if (by > 0 && mayLoadMore()) loadMore();
    if (by < 0 && !headerView_->isHidden()) refreshTable(true);
  };
  on_rest = [this] {
    if (auto owner = extendDelegate.lock()) owner->exscrollViewDidEndDecelerating(*this);
  };
}

void PagedList::setUpEditing() {
  edit_style = [this](kit::IndexPath path) { return editStyle(rowOf(path)); };
  const auto tell = [this](void (ExtendableTableViewDelegate::*what)(int)) {
    return [this, what](kit::IndexPath path) {
      if (auto owner = extendDelegate.lock()) (owner.get()->*what)(rowOf(path));
    };
  };
  on_begin_editing = tell(&ExtendableTableViewDelegate::willBeginEditingRow);
  on_end_editing = tell(&ExtendableTableViewDelegate::didEndEditingRow);
  on_edit = [this](kit::IndexPath path, Edit style) {
    if (auto owner = extendDelegate.lock()) owner->commitEditingStyle(style, rowOf(path));
  };
}

// Rows

void PagedList::refreshExtendTableWithData(ListRows rows, const QString& type) {
  const ListRows before = std::exchange(rows_, std::move(rows));
  const bool wereTaken = loadState_ == Idle && rows_.size() < before.size();
  if (loadState_ != LoadingMore || rows_.size() != before.size()) asked_ = false;
  if (!type.isNull() || !rules_.keepsType) contentType = type;
  curIndex_ = int(rules_.countsStrips ? rows_.size()
                                      : std::ranges::count_if(rows_, [](auto& row) { return !row->isStrip(); }));
  filled_ = true;
  failed_ = false;
  rowsChanged();
  isPartOf(before, rows_) ? keepRows(before) : reload();
  comeToRest();
  if (wereTaken || (!rows_.empty() && !asked_)) kit::onMain(kit::guard(this, [this] { fillUp(); }));
}

/// Few rows are left, or came, and the server has more: nobody should have to ask for them.
void PagedList::fillUp() {
  if (loadState_ != Idle || isHidden() || !hasMore_ || !canLoadMore() || contentSize().height() > View::height())
    return;
  rows_.empty() ? refresh(false, false) : loadMore();
}

/// What is shown, and perhaps touched, stays as it is while others come between or after it, unless it has
/// changed.
void PagedList::keepRows(const ListRows& before) {
  moveRows(
      [&](kit::IndexPath path) {
        const auto& shown = before[size_t(rowOf(path))];
        if (shown->hasChanged) return std::optional<kit::IndexPath>();
        const int row = int(std::ranges::find(rows_, shown) - rows_.begin());
        return std::optional(rules_.sectionPerRow ? kit::IndexPath{row, 0} : kit::IndexPath{0, row});
      },
      false);
}

double PagedList::heightOf(int row) {
  const auto owner = extendDelegate.lock();
  const auto given = owner ? owner->heightForRow(row, *this) : std::nullopt;
  return given ? *given : rows_[size_t(row)]->rowHeight();
}

std::shared_ptr<kit::TableCell> PagedList::cellFor(int row) {
  auto cell = dequeue(reuseName);
  const bool isUsed = cell != nullptr;
  if (!isUsed) {
    cell = kit::make<kit::TableCell>(reuseName);
    cell->setBackground(QColor());
    cell->setHighlights(false);
  }
  const auto& shown = rows_[size_t(row)];
  shown->hasChanged = false;
  if (isUsed && reusesViews() && shown->changeSubView(cell->content())) return cell;
  cell->content().removeAllSubviews();
  if (auto view = shown->rowView()) cell->content().addSubview(view);
  return cell;
}

void PagedList::selected(int row) {
  if (auto owner = extendDelegate.lock()) owner->didSelectRow(row, *this);
}

kit::TableView::Edit PagedList::editStyle(int row) const {
  const Edit otherwise = isEditing() ? Edit::Delete : Edit::None;
  const auto owner = extendDelegate.lock();
  if (!owner) return otherwise;
  return owner->canEditRow(row).value_or(true) ? owner->editingStyleForRow(row).value_or(otherwise) : Edit::None;
}

// Pages

bool PagedList::askForFirst() {
  const auto owner = extendDelegate.lock();
  return owner && owner->reloadTableWithData(contentType);
}

bool PagedList::askForMore(const QString& first, const QString& number) {
  const auto owner = extendDelegate.lock();
  return owner && owner->loadMoreTableFrom(first, number, contentType);
}

void PagedList::refreshTable(bool animated) { refresh(animated, false); }

void PagedList::refresh(bool animated, bool springsBack) {
  if (loadState_ == LoadingMore && !rules_.alwaysRefreshes) refreshWaits_ = true;  // until the page has come
  if (loadState_ != Idle && !rules_.alwaysRefreshes) return;
  refreshWaits_ = false;
  loadState_ = Refreshing;
  headerView_->setState(RefreshTableHeader::Loading);
  showState();
  kit::animate(animated ? 0.2 : 0, [this] { setInsets({0, rules_.refreshInset, 0, 0}); });
  if (!springsBack) scrollToTop(animated);
  if (!askForFirst()) comeToRest();
}

bool PagedList::isFull() const {
  return contentSize().height() - (header() ? header()->height() : 0) > View::height();
}

bool PagedList::mayLoadMore() const {
  return loadState_ == Idle && canLoadMore() && (isFull() || !rules_.onlyWhenFull);
}

void PagedList::loadMore() {
  asked_ = askedNow_ = true;
  loadState_ = LoadingMore;
  showFoot();
  kit::animate(0.2, [this] { setInsets({0, 0, 0, rules_.loadMoreInset}); });
  if (!askForMore(QString::number(curIndex_), QString::number(stepLength))) comeToRest();
}

void PagedList::loadNormalStatus() {
  kit::onMain(kit::guard(this, [this] {
    if (loadState_ != LoadingMore || !rules_.endsMoreApart) loadFailed();
  }));
}

void PagedList::loadFailed(const QString& why) {
  failure_ = why;
  failed_ = loadState_ != LoadingMore;
  comeToRest();
}

void PagedList::comeToRest() {
  loadState_ = Idle;
  const bool hasHead = !headerView_->isHidden() && rules_.head == RefreshTableHeader::Style::Compact;
  const auto close = [this, hasHead] {
    didComeToRest();
    setInsets({0, hasHead ? restInset : 0, 0, 0});
  };
  kit::animate(0.3, close, kit::guard(this, [this](bool) {
                 if (loadState_ != Refreshing) headerView_->setState(RefreshTableHeader::Normal);
               }));
  showFoot();
  showState();
  if (std::exchange(refreshWaits_, false)) kit::onMain(kit::guard(this, [this] { refresh(true, false); }));
}

void PagedList::setEndOfTable(bool end) {
  endOfTable_ = end;
  hasMore_ = !end;
  showFoot();
}

void PagedList::showFoot() {
  const bool loads = loadState_ == LoadingMore;
  loads ? footSpinner_->start() : footSpinner_->stop();
  footLabel_->setText(kit::localized(loads ? "TKN_LANDING_PROCESSING" : "TKN_MOREREFRESH"));
  footLabel_->setHidden(!hasFootText() || endOfTable_ || rows_.empty());
}

// Pulling and dragging

/// Once for the same rows: if that fails, only who goes past the end asks again.
void PagedList::lookAhead() {
  const double y = offset().y(), left = contentSize().height() - y - View::height();
  const bool goesDown = y > std::exchange(lastY_, y) && y > 0;
  if (goesDown && (isDragging() || isDecelerating()) && left < ahead * View::height() && !asked_ && isFull() &&
      mayLoadMore())
    loadMore();
}

void PagedList::didScroll() {
  TableView::didScroll();
  lookAhead();
  if (headerView_->isHidden()) return;
  const double y = offset().y();
  if (const double limit = pullLimit(); limit > 0 && y < -limit) return setOffset({offset().x(), -limit});
  if (isDragging() && loadState_ == Idle && y < 0)
    headerView_->setState(y < -pulledFar ? RefreshTableHeader::Pulling : RefreshTableHeader::Normal);
  if (auto owner = extendDelegate.lock()) owner->extScrollViewDidScroll(*this);
}

void PagedList::dragEnded(bool willDecelerate) {
  if (auto owner = extendDelegate.lock()) owner->extscrollViewDidEndDragging(*this, willDecelerate);
  if (loadState_ == Refreshing) return;
  if (offset().y() <= -pulledFar && !headerView_->isHidden()) return refresh(true, true);
  const double pastEnd = offset().y() + View::height() - contentSize().height();
  if (pastEnd >= rules_.overshoot && !askedNow_ && mayLoadMore()) loadMore();
}

void PagedList::removeFreshHeader() { headerView_->setHidden(true); }
void PagedList::addFreshHeader() { headerView_->setHidden(false); }
void PagedList::setHeaderViewStyle(QColor behindIt) { headerView_->setBackground(behindIt); }

// What shows without rows

void PagedList::setEmptyText(const QString& text, const char* picture) {
  emptyText_ = text;
  emptyPicture_ = picture;
  showState();
}

void PagedList::showState() {
  if (state_) std::exchange(state_, nullptr)->removeFromSuperview();
  const bool isBare = rows_.empty() && loadState_ == Idle && (filled_ || failed_) && emptyText_ != "";
  if (!isBare) return;
  const double top = header() ? header()->height() : 0;
  const QString text = failed_ ? (kit::localized("TKN_LIST_FAILED") + '\n' + failure_).trimmed()
                               : emptyText_.value_or(kit::localized("TKN_LIST_EMPTY"));
  state_ = screens::makeEmptyState(failed_ ? "list_failed" : emptyPicture_, text, top + 60, width(), stateColor);
  addSubview(state_);
}

void PagedList::layoutSubviews() {
  headerView_->setFrame({0, -View::height(), width(), View::height()});
  TableView::layoutSubviews();
}
