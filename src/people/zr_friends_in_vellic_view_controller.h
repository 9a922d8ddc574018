#pragma once

#include "people/people_screen.h"

/// Whom the user knows outside, from the address book or a linked service. Those who are here can be followed, the
/// others invited.
class ZRFriendsInVellicViewController : public PeopleScreen {
 public:
  /// `name` is how the source calls itself; "contact" is the address book, everything else a service's key.
  ZRFriendsInVellicViewController(const QString& type, const QString& name) : communityType_(type), name_(name) {}

  std::function<void()> on_leave;
  void back() override;
  void rightClick() override;

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;
  bool isLast(const Page&) const override;

 private:
  bool isPhoneContact() const { return communityType_ == "contact"; }
  void appendPeople(const QJsonArray&);
  void appendOthers(const QJsonArray&, const QString& service);
  QJsonArray contactsLeft() const;
  void removeUserPhone();

  const QString communityType_, name_;
  QJsonArray contacts_;  // of the address book
  QStringList matched_;  // names of contacts who are here
};
