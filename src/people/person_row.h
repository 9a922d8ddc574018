#pragma once

#include "screens/follow.h"

/// What all rows of people have in common: a face that leads to the person's home page, and at the right a button
/// to follow them.
class PersonRow : public FollowRow {
 public:
  explicit PersonRow(const QJsonObject& person) : FollowRow(person) { unfollowTitle = "TKN_ME_CANCEL_F"; }

  bool bolHaveFollowButton = true;
  int getCellHeight() override { return 65; }
  void open() const;  // the person's home page

 protected:
  std::shared_ptr<kit::View> makeRow(QRectF face) const;
  void addButton(kit::View& row);  // above everything else
  double room(double left) const;  // for text that begins there
};
