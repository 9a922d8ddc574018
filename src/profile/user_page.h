#pragma once

#include "profile/open.h"
#include "profile/user_summary.h"
#include "screens/paged_screen.h"

struct OwnNews;
struct PersonNews;

/// The page of a person: whose it is, how it begins to load, and what one does with them. Its kinds show that in
/// their own ways.
class UserPage : public PagedScreen, public ZRAvatarDelegate {
 public:
  QString userID, display_name;  // a mention knows only the name

 protected:
  void viewDidLoad() override;
  bool reloadTableWithData(const QString& list) override;  // the own page tells the server where the user is

  /// Of a first page; false: there is nobody like that, and the user has been told.
  bool takeSummary(const QJsonValue& data);
  virtual void updateUserInfo() = 0;  // shows `profileData`
  virtual void hear(const OwnNews&) = 0;
  QString askedName() const { return userID.isEmpty() ? display_name : QString(); }
  bool isMe() const;
  static bool isSignedIn();  // else the user is asked to be
  /// A part of a person's first page, with what else it says as if it were the part's own.
  static Reply partOfHome(const char* part, Reply home);

  void goTOFans();
  void goTOFollowers();
  void doFollow();
  void gotoMessage();
  bool isAsleep() const { return reply::integer(profileData.data(), "zombie_activity") == 1; }
  void wave();
  void openLiked();  // the photographs that the person likes
  void openFavourites();
  void goToMapLocation();   // photographs taken near the person
  void askToPrevent();      // to block the person, or to take that back
  void transformUserPic();  // the own avatar is changed, others' show large
  void transformBackPic();

  UserSummary profileData;

 private:
  void hearOfPerson(const PersonNews&);
  void prevent(bool block);
  bool mayWrite();  // false: the user has been told why
  void shakeAwake();
  void openPhotos(const char* command, const char* title, const char* empty);

  std::vector<std::shared_ptr<void>> listening_;
};
