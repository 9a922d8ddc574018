#pragma once

#include "screens/g_data_object_v2.h"

/// Somebody who liked a post, when, and what they said.
class GGooderListData : public GDataObjectV2 {
 public:
  using GDataObjectV2::GDataObjectV2;
  int getCellHeight() override { return 66; }
  std::shared_ptr<kit::View> createCell() override;
};

/// Somebody whom one can write to.
class GMessagePeopleCellData : public GDataObjectV2 {
 public:
  using GDataObjectV2::GDataObjectV2;
  bool bolChecked = false;  // until the row is built anew
  void changeChecked() { bolChecked = !bolChecked; }

  int getCellHeight() override { return 65; }
  std::shared_ptr<kit::View> createCell() override;
};
