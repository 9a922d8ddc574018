#pragma once

#include "login/open.h"
#include "people/friend_picker.h"
#include "screens/zr_tab2_view.h"

/// From here the user picks whom to mention: somebody picked lately, a friend here or on a linked service, any
/// name that was typed, or whom the network knows by it.
class ZRFriendListController : public FriendPicker, public ZRLinkDelegate {
 public:
  explicit ZRFriendListController(std::function<void(const QString& name)> picked) : picked_(std::move(picked)) {}

  void rightClick() override;  // fetches the tab's friends anew
  void linkDone(bool linked, const QString& service) override;

 protected:
  void viewDidLoad() override;
  void loadFriends() override;
  void showFriends() override;
  void searchBegins() override;
  void endSearch() override;
  QJsonObject shown(const QJsonObject& person, FriendType) const override;
  void choose(const QJsonObject& person, FriendType) override;

 private:
  static constexpr int tabs = 4;  // the first one is for the recent picks, the others have a `FriendType` each

  void selectTab(int);
  void showTab();
  void showFound();
  void setHead();
  void showNetSearch(bool);
  void gotoSearhPeople();
  void finish(const QString& name);

  std::function<void(const QString&)> picked_;
  std::array<FriendSections, tabs> allNamesArray_;
  int selectIndex_ = 0;
  std::shared_ptr<ZRTab2View> headerView_;
  std::shared_ptr<kit::View> typed_, netSearch_;  // rows for what was typed
  std::shared_ptr<kit::Label> typedName_;
};
