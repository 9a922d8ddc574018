#pragma once

#include <QJsonArray>

#include "screens/g_data_object_v2.h"

/// Up to three square pictures side by side, the row of every wall.
class GImgCellViewData : public GDataObjectV2 {
 public:
  static constexpr int perRow = 3;

  QJsonArray dataArray;                            // the pictures of this row
  std::shared_ptr<const QJsonArray> allDataArray;  // all of the screen, also those that come later

  int getCellHeight() override { return 105; }
  std::shared_ptr<kit::View> createCell() override;
  bool changeSubView(kit::View& content) override;
  void clickMe(int picture) const;
};
