#pragma once

#include <QString>
#include <memory>
#include <optional>
#include <vector>

#include "kit/table_view.h"
#include "records/list_row.h"

class PagedList;

using ListRows = std::vector<std::shared_ptr<records::ListRow>>;

/// The owner of a paged list. Rows are counted from 0, whether the list has one section or one for each row.
struct ExtendableTableViewDelegate {
  virtual ~ExtendableTableViewDelegate() = default;

  // Pages. True: taken on, and the list waits until it is given rows or `loadNormalStatus()`.
  virtual bool reloadTableWithData(const QString& /*contentType*/) { return false; }
  virtual bool loadMoreTableFrom(const QString& /*first*/, const QString& /*number*/,
                                 const QString& /*contentType*/) {
    return false;
  }

  // Rows
  virtual void didSelectRow(int /*row*/, PagedList&) {}
  virtual std::optional<double> heightForRow(int /*row*/, PagedList&) { return {}; }  // nothing: the row's own
  virtual std::shared_ptr<kit::View> viewForHeaderInSection(int /*section*/, PagedList&) { return {}; }
  virtual std::optional<double> heightForHeaderInSection(int /*section*/, PagedList&) {
    return {};
  }  // nothing: its view's

  // Scrolling
  virtual void extScrollViewDidScroll(PagedList&) {}
  virtual void extscrollViewWillBeginDragging(PagedList&) {}
  virtual void extscrollViewDidEndDragging(PagedList&, bool /*willDecelerate*/) {}
  virtual void exscrollViewDidEndDecelerating(PagedList&) {}
  virtual void initBackImage() {}  // the list comes to rest, with `setRefreshView`

  // Editing
  virtual std::optional<bool> canEditRow(int /*row*/) { return {}; }
  virtual std::optional<kit::TableView::Edit> editingStyleForRow(int /*row*/) { return {}; }
  virtual void willBeginEditingRow(int /*row*/) {}
  virtual void didEndEditingRow(int /*row*/) {}
  virtual void commitEditingStyle(kit::TableView::Edit, int /*row*/) {}
};
using ExtendableTableViewDelegateV2 = ExtendableTableViewDelegate;
