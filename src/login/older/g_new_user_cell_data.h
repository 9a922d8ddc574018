#pragma once

#include "screens/follow.h"

/// A friend from an outside service who is here too.
class GNewUserCellData : public FollowRow {
 public:
  explicit GNewUserCellData(const QJsonObject& person) : FollowRow(person) {
    unfollowTitle = "TKN_NEW_DID_FOLLOW";
  }

  int getCellHeight() override { return isFirstCell ? 74 : 51; }
  std::shared_ptr<kit::View> createCell() override;
};
