#pragma once

#include "screens/paged_list.h"

/// The paged list of posts: each is a section of its own, under a header that its owner gives.
class ExtendableTableViewV2 : public PagedList {
 public:
  explicit ExtendableTableViewV2(QRectF frame);

  void setEndOfTable(bool) override;  // from now on the owner decides; before, the table's length did
  /// Ends the loading of more without new rows, such as after a failure. `loadNormalStatus()` only ends a refresh.
  void resetGetMoreStatus();
  bool setRefreshView = false;  // can be pulled down less far

 protected:
  void rowsChanged() override;
  double pullLimit() const override { return setRefreshView ? 150 : 170; }

 private:
  bool useEndOfTableFlag_ = false;
};
