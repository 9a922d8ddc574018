#pragma once

#include <QJsonArray>

#include "screens/g_data_object_v2.h"

/// Up to three sections of the square side by side, in one of five patterns.
class GCellSquareData : public GDataObjectV2 {
 public:
  explicit GCellSquareData(int type) : type_(type) {}

  void appendCell(const QJsonObject& section) { dataArray_.append(section); }
  int getCellHeight() override;
  std::shared_ptr<kit::View> createCell() override;

 private:
  const int type_;
  QJsonArray dataArray_;
};
