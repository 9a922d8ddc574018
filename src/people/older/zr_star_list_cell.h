#pragma once

#include "people/zr_people_list_cell.h"

/// A star, with the numbers of their pictures and fans.
class ZRStarListCell : public ZRPeopleListCell {
 public:
  explicit ZRStarListCell(const QJsonObject& person);
  std::shared_ptr<kit::View> createCell() override;
};
