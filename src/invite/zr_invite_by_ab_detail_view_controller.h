#pragma once

#include "screens/zr_controller.h"

/// Invites one person of the address book, by a text message or an e-mail.
class ZRInviteByABDetailViewController : public ZRController {
 public:
  /// `contact` is {"username", "phone", "email"}; `invited`: an invitation was sent.
  ZRInviteByABDetailViewController(const QJsonObject& contact, std::function<void()> invited);

 protected:
  void viewDidLoad() override;

 private:
  void addButton(double y, const char* title, void (ZRInviteByABDetailViewController::*tapped)());
  void inviteBySMS();
  void inviteByEmail();

  const QString username_, phone_, email_;
  const std::function<void()> invited_;
};
