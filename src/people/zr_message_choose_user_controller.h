#pragma once

#include "people/friend_picker.h"

/// From here the user picks the friend to write a message to.
class ZRMessageChooseUserController : public FriendPicker {
 public:
  using Picked = std::function<void(const QString& userId, const QString& userName)>;
  explicit ZRMessageChooseUserController(Picked picked) : picked_(std::move(picked)) {}

  void rightClick() override;

 protected:
  void viewDidLoad() override;
  void loadFriends() override;
  void showFriends() override;
  void choose(const QJsonObject& person, FriendType) override;

 private:
  Picked picked_;
  FriendSections allNames_;
};
