#pragma once

#include "kit/button.h"
#include "screens/g_data_object_v2.h"

/// A person with a button to follow or unfollow. The row only asks its screen for that; it changes once the server
/// has agreed.
class FollowRow : public GDataObjectV2 {
 public:
  using GDataObjectV2::GDataObjectV2;

  bool isFirstCell = false;  // carries its section's header
  bool isFollow = false;
  bool isAsking = false;  // taps do nothing until the server has answered

  void changeButton(bool follows);

 protected:
  void addFollowButton(kit::View& row, QRectF);
  virtual void dress(kit::Button&) const = 0;
  virtual void tellFollow(bool follow) = 0;
  QString text(const char* key) const;

 private:
  void doWithFollow();
  std::weak_ptr<kit::Button> buttonFollow_;  // on the view built last
};

class ZRController;
namespace login {
/// Follows or unfollows the person of a row for the screen that shows it.
void askToFollow(ZRController&, const std::shared_ptr<FollowRow>&, bool follow);
}  // namespace login
