#pragma once

#include "screens/follow.h"

class GRecommendUserCellData;

struct GRecommendUserFollowDelegate {
  virtual ~GRecommendUserFollowDelegate() = default;
  virtual void addGroupFollow(const std::shared_ptr<GRecommendUserCellData>&) = 0;
  virtual void deleteGroupFollow(const std::shared_ptr<GRecommendUserCellData>&) = 0;
};

/// Somebody to follow; a tap beside the button opens their home page.
class GRecommendUserCellData : public FollowRow {
 public:
  using FollowRow::FollowRow;

  std::weak_ptr<GRecommendUserFollowDelegate> delegate;
  QString topTitle;            // of a section of people with a common interest; null: they are friends
  bool isVellicLogin = false;  // shown by category, and leads nowhere

  int getCellHeight() override { return isFirstCell ? 89 : 56; }
  std::shared_ptr<kit::View> createCell() override;

 protected:
  void dress(kit::Button&) const override;
  void tellFollow(bool follow) override;

 private:
  void addHeader(kit::View& row) const;
};
