#pragma once

#include "screens/paged_list.h"

/// The paged list whose rows are views that the screen has built.
class ExtendableTableView : public PagedList {
 public:
  explicit ExtendableTableView(QRectF frame, bool notneedmore = false);  // true: it has one page only

  using PagedList::refreshExtendTableWithData;
  void refreshExtendTableWithData(const std::vector<std::shared_ptr<kit::View>>& rows, const QString& type = {});
  std::shared_ptr<kit::View> rowView(int row) const;

  bool bolEndNotByNum = true;  // the screen says where the list ends, not its length
  bool bolCanEdit = false;     // rows can be deleted

 protected:
  void rowsChanged() override;
  bool canLoadMore() const override;
  void selected(int row) override;
  Edit editStyle(int row) const override;
  bool hasFootText() const override { return !notneedmore_; }

 private:
  const bool notneedmore_;
};
