#pragma once

#include "screens/follow.h"

/// A friend from an outside service who is here too.
class GNewUserCellData : public FollowRow {
 public:
  using FollowRow::FollowRow;

  int getCellHeight() override { return isFirstCell ? 74 : 51; }
  std::shared_ptr<kit::View> createCell() override;

 protected:
  void dress(kit::Button&) const override;
};
