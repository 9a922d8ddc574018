#include "screens/extendable_table_view_v2.h"

ExtendableTableViewV2::ExtendableTableViewV2(QRectF frame)
    : PagedList(frame, {.loadMoreInset = 0,
                        .onlyWhenFull = true,
                        .sectionPerRow = true,
                        .countsStrips = true,
                        .endsMoreApart = true}) {}

void ExtendableTableViewV2::setEndOfTable(bool end) {
  useEndOfTableFlag_ = true;
  PagedList::setEndOfTable(end);
}

void ExtendableTableViewV2::resetGetMoreStatus() {
  if (_loadState() == LoadingMore) comeToRest();
}

void ExtendableTableViewV2::rowsChanged() {
  if (!useEndOfTableFlag_) endOfTable_ = int(rows_.size()) >= totalNum_;
}
