#pragma once

#include <QJsonArray>

#include "screens/g_data_object_v2.h"

/// The faces of those who looked at the user's page last, and the way to all of them.
class GVisitorCellData : public GDataObjectV2 {
 public:
  QJsonArray visitorAll;
  int total = 0;

  int getCellHeight() override { return 44; }
  std::shared_ptr<kit::View> createCell() override;
};
