#pragma once

#include "kit/forward.h"
#include "screens/zr_controller.h"

class LeftAdPanel;
class LeftHeader;
class LeftMenu;
class VisitorsStrip;

/// The drawer left of the centre: the user, who visited them, an advertisement, and the ways to the messages.
class LeftViewController : public ZRController {
 public:
  void updateMessageNum();            // the unread counts of `appState()`, in its badges and in the centre's
  void setPrivatemsgnum(int unread);  // the same for private messages
  int privatemsgnum() const { return privatemsgnum_; }

  void updateUserName(const QString&);
  void updateUserHeaderImage(const kit::Picture&);

  void updateLeftPageReq();       // asks for the drawer's data when that is due
  void updateLeftPageReqFirst();  // in any case
  void changeUser();              // another account is signed in

 protected:
  void viewDidLoad() override;

 private:
  void showPage(const QJsonObject& data);
  void layOut();
  void clickMenu(int item);
  void clickVistors();

  std::shared_ptr<kit::ScrollView> scrollView_;
  std::shared_ptr<LeftHeader> header_;
  std::shared_ptr<VisitorsStrip> visitors_;
  std::shared_ptr<LeftAdPanel> adPanel_;
  std::shared_ptr<LeftMenu> menu_;
  std::shared_ptr<void> ownNews_;
  std::shared_ptr<void> privateMessages_;  // they come in while the drawer lives
  double updatePageStart_ = 0;             // when the data was last asked for
  int privatemsgnum_ = 0, visitornum_ = 0;
};
