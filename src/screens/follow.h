#pragma once

#include "kit/button.h"
#include "records/news.h"
#include "records/people_data_object.h"
#include "screens/g_data_object_v2.h"

class ZRController;

namespace screens {

/// Follows or unfollows somebody, whom any reply describes, one question a person at a time; false: one is under
/// way, whoever asked. Once the server has agreed, everybody hears of it as `personNews`; if it hasn't, the user
/// reads why. `then` hears whether the person is followed now.
bool follow(const QJsonObject& person, bool follow, std::function<void(bool follows)> then = {});
void follow(ZRController& asker, const QJsonObject& person, bool follow);  // with the progress overlay over it

/// Whether the user follows somebody by now: as a reply says, unless they have changed that since.
bool isFollowed(const QJsonObject& person);

/// The look of a button that follows somebody, or that has been used already.
void dressFollowButton(kit::Button&, bool isOn, const char* title);

}  // namespace screens

/// A person with a button to follow or unfollow. It changes once the server has agreed, wherever that was asked
/// for. The user's own row has none.
class FollowRow : public GDataObjectV2 {
 public:
  explicit FollowRow(const QJsonObject& person);

  const PeopleDataObject peopleData;
  std::weak_ptr<ZRController> screen;  // shows that it asks the server
  bool isFirstCell = false;            // carries its section's header
  bool isFollow;

  void changeButton(bool follows);

 protected:
  void addFollowButton(kit::View& row, QRectF);
  virtual void dress(kit::Button&) const;
  virtual void askToFollow(bool follow);
  QString text(const char* key) const;
  const char* unfollowTitle = "TKN_GROUP_CANCEL";

 private:
  std::weak_ptr<kit::Button> buttonFollow_;  // on the view built last
  std::shared_ptr<void> listening_;
};
