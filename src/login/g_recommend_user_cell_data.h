#pragma once

#include "screens/follow.h"

/// Somebody to follow; a tap beside the button opens their home page.
class GRecommendUserCellData : public FollowRow {
 public:
  using FollowRow::FollowRow;

  QString topTitle;            // of a section of people with a common interest; null: they are friends
  bool isVellicLogin = false;  // shown by category, and leads nowhere

  int getCellHeight() override { return isFirstCell ? 89 : 56; }
  std::shared_ptr<kit::View> createCell() override;

 private:
  void addHeader(kit::View& row) const;
};
