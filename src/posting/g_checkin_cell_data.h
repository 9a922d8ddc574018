#pragma once

#include "screens/g_data_object_v2.h"

/// A place to choose, as the server describes it.
class GCheckinCellData : public GDataObjectV2 {
 public:
  GCheckinCellData(const QJsonObject& place, bool isLast) : GDataObjectV2(place), isLast_(isLast) {}
  int getCellHeight() override { return 65; }
  std::shared_ptr<kit::View> createCell() override;

 private:
  const bool isLast_;  // the one chosen last time
};

/// Where the user is: only an "address".
class GFirstCheckCellData : public GDataObjectV2 {
 public:
  using GDataObjectV2::GDataObjectV2;
  int getCellHeight() override { return 65; }
  std::shared_ptr<kit::View> createCell() override;
};
