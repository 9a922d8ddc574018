#pragma once

#include "screens/g_data_object_v2.h"

/// A tag that can be put on the square: its latest photograph, its name, and how many follow it.
class ZRSquareAddCell : public GDataObjectV2 {
 public:
  ZRSquareAddCell(const QJsonObject& tag, bool isOnSquare) : GDataObjectV2(tag), isOnSquare_(isOnSquare) {}

  int getCellHeight() override { return 65; }
  std::shared_ptr<kit::View> createCell() override;
  void setPressed(bool) override;

 private:
  const bool isOnSquare_;
  std::weak_ptr<kit::View> shade_;
};
