#pragma once

#include "kit/button.h"
#include "records/news.h"
#include "screens/g_data_object_v2.h"

class ZRController;

namespace screens {

/// Follows or unfollows somebody, one question a person at a time; false: one is under way, whoever asked. Once
/// the server has agreed, everybody hears of it as `personNews`; if it hasn't, the user reads why. `then` hears
/// whether the person is followed now.
bool follow(const QString& userId, bool follow, std::function<void(bool follows)> then = {});
void follow(ZRController& asker, const QString& userId, bool follow);  // with the progress overlay over it

}  // namespace screens

/// A person with a button to follow or unfollow. The row only asks its screen for that; it changes once the server
/// has agreed, wherever that was asked for.
class FollowRow : public GDataObjectV2 {
 public:
  explicit FollowRow(const QJsonObject& person);

  bool isFirstCell = false;  // carries its section's header
  bool isFollow = false;

  void changeButton(bool follows);

 protected:
  void addFollowButton(kit::View& row, QRectF);
  virtual void dress(kit::Button&) const = 0;
  virtual void tellFollow(bool follow) = 0;
  QString text(const char* key) const;

 private:
  std::weak_ptr<kit::Button> buttonFollow_;  // on the view built last
  std::shared_ptr<void> listening_;
};
