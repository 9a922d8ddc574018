#pragma once

#include <QJsonArray>

#include "screens/g_data_object_v2.h"

/// Up to four people nearby, side by side.
class GSearchPeopleCellData : public GDataObjectV2 {
 public:
  static constexpr int perRow = 4;

  QJsonArray dataArray;

  int getCellHeight() override { return 80; }
  std::shared_ptr<kit::View> createCell() override;
  bool changeSubView(kit::View& content) override;
  void clickMe(int person) const;  // their home page
};
