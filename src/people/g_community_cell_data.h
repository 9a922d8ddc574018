#pragma once

#include "screens/g_data_object_v2.h"

/// One way to find friends: a linked service, the address book or a messenger, with the number of friends there.
class GCommunityCellData : public GDataObjectV2 {
 public:
  using GDataObjectV2::GDataObjectV2;
  bool lastCell = false;  // carries the title of the rows that follow

  int getCellHeight() override { return lastCell ? 83 : 65; }
  std::shared_ptr<kit::View> createCell() override;
};
