#pragma once

#include "login/sign_in.h"
#include "screens/zr_action_view_controller.h"

namespace login {
class AccountForm;
}

/// The login page of one service: a form for the account, or the network's web page for that service. Whoever
/// opened it hears of a login by an outside service; the network's own account leads to the main screens.
class ZRLoginOtherViewController : public ZRActionViewController {
 public:
  explicit ZRLoginOtherViewController(const QString& accountType) : accountType_(accountType) {}

  bool needJump = false;            // back leads to the launch screen
  bool isShareLink = false;         // friends shall hear of the login
  QString newAccount, newPassword;  // filled in for whoever has just registered

  void back() override;
  void rightClick() override;  // logs in with what is typed

 protected:
  void viewDidLoad() override;

 private:
  void buildForm();
  void addOwnAccountParts();
  void addFollowBox();
  bool mayLoad(const QUrl&);

  void doLoginClick(const login::Credentials&);
  void answered(const login::Credentials&, const Reply&);
  void afterLogin(const login::Credentials&, const Reply&);

  const QString accountType_;
  std::shared_ptr<login::AccountForm> form_;
  bool loggingIn_ = false;  // until the server's last question is answered
};
