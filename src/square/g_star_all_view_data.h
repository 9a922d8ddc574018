#pragma once

#include "screens/follow.h"

/// A person with their latest photographs, and a button to follow them.
class GStarAllViewData : public FollowRow {
 public:
  explicit GStarAllViewData(const QJsonObject& person) : FollowRow(person) {
    unfollowTitle = "TKN_NEW_DID_FOLLOW";
  }

  bool isStarType = false;  // shows who vouches for them, instead of counts

  int headerHeight = 42, stripHeight = 105;

  int getCellHeight() override { return headerHeight + stripHeight; }
  std::shared_ptr<kit::View> createCell() override;

 protected:
  void dress(kit::Button&) const override;

 private:
  void itemCicked(int picture) const;
  void goHome() const;
};
