#pragma once

#include "screens/follow.h"

/// Somebody with place and distance, and either a button to follow them or the time of their visit.
class ZRPeopleListCell : public FollowRow {
 public:
  using FollowRow::FollowRow;
  bool bolHaveFollowButton = false;
  bool needShowDistance = true;
  bool isFanOrFollow = false;  // in such a list the user's own row says nothing of a visit

  int getCellHeight() override { return 65; }
  std::shared_ptr<kit::View> createCell() override;

 protected:
  static constexpr QRectF buttonPlace{246, 7, 64, 24};
  std::shared_ptr<kit::View> makeRow() const;  // face, badges and name
  bool isOwn() const;

 private:
  QString place() const;
  void addVisit(kit::View& row) const;
};
