#pragma once

#include "screens/follow.h"

class GNewUserCellData;

struct GNewUserFollowDelegate {
  virtual ~GNewUserFollowDelegate() = default;
  virtual void addFollow(const std::shared_ptr<GNewUserCellData>&) = 0;
  virtual void deleteFollow(const std::shared_ptr<GNewUserCellData>&) = 0;
};

/// A friend from an outside service who is here too.
class GNewUserCellData : public FollowRow {
 public:
  using FollowRow::FollowRow;

  std::weak_ptr<GNewUserFollowDelegate> delegate;

  int getCellHeight() override { return isFirstCell ? 74 : 51; }
  std::shared_ptr<kit::View> createCell() override;

 protected:
  void dress(kit::Button&) const override;
  void tellFollow(bool follow) override;
};
