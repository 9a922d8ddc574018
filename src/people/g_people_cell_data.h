#pragma once

#include "people/person_row.h"

/// Somebody in a list of follows, fans, likers or visitors.
class GPeopleCellData : public PersonRow {
 public:
  using PersonRow::PersonRow;

  bool needShowTime = false;  // when they were here last, in place of what they say about themselves
  bool isRemoveCell = false;  // can be unfollowed only, which takes the row off its list

  std::shared_ptr<kit::View> createCell() override;

 private:
  QString secondLine() const;
};
