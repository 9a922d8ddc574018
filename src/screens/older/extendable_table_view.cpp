#include "screens/older/extendable_table_view.h"

#include "core/app_state.h"

namespace {

/// A view that the screen has built, as a row.
struct BuiltRow : records::ListRow {
  explicit BuiltRow(std::shared_ptr<kit::View> view) : view(std::move(view)) {}
  double rowHeight() override { return view->height(); }
  std::shared_ptr<kit::View> rowView() override { return view; }
  std::shared_ptr<kit::View> view;
};

}  // namespace

ExtendableTableView::ExtendableTableView(QRectF frame, bool notneedmore)
    : PagedList(frame, {.pageSize = 10,
                        .overshoot = 20,
                        .refreshInset = 60,
                        .countsStrips = true,
                        .alwaysRefreshes = true,
                        .head = RefreshTableHeader::Style::WithTexts}),
      notneedmore_(notneedmore) {
  setHeaderViewStyle(QColor::fromRgbF(0.545f, 0.824f, 0.941f));
}

void ExtendableTableView::refreshExtendTableWithData(const std::vector<std::shared_ptr<kit::View>>& views,
                                                     const QString& type) {
  ListRows rows;
  for (const auto& view : views) rows.push_back(std::make_shared<BuiltRow>(view));
  refreshExtendTableWithData(std::move(rows), type);
}

std::shared_ptr<kit::View> ExtendableTableView::rowView(int row) const {
  return row >= 0 && row < int(rows_.size()) ? rows_[size_t(row)]->rowView() : nullptr;
}

void ExtendableTableView::rowsChanged() {
  if (!bolEndNotByNum) endOfTable_ = int(rows_.size()) >= totalNum_;
  headerView()->setCurrentDate();
}

bool ExtendableTableView::canLoadMore() const {
  return !notneedmore_ && !headerView()->isHidden() && !appState().memoryWarm() && PagedList::canLoadMore();
}

void ExtendableTableView::selected(int row) {
  deselect();
  PagedList::selected(row);
}

kit::TableView::Edit ExtendableTableView::editStyle(int row) const {
  return bolCanEdit ? Edit::Delete : PagedList::editStyle(row);
}
