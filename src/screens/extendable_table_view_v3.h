#pragma once

#include "screens/paged_list.h"

/// The paged list of row objects.
class ExtendableTableViewV3 : public PagedList {
 public:
  explicit ExtendableTableViewV3(QRectF frame);

  bool isNeedSelectionTouch = false;  // rows show that they are pressed
  bool bolUseCellBuffer = false;      // rows bring the views of others up to date
  bool setRefreshView = false;        // can be pulled down less far, and tells when it is back
  bool resetOff = true;               // false: the list moves up under the top bar as it is scrolled …
  bool isNeedResetTableY = false;     // … from 64 points instead of 20

 protected:
  void didScroll() override;
  void didComeToRest() override;
  void selected(int row) override;
  bool reusesViews() const override { return bolUseCellBuffer; }
  double pullLimit() const override { return setRefreshView ? 150 : 170; }
};
