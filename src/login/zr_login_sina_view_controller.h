#pragma once

#include "kit/label.h"
#include "kit/outside.h"
#include "login/open.h"
#include "login/sign_in.h"
#include "screens/zr_controller.h"

/// Logs in with an account of the microblog service, or links one, by that service's own sign-on.
class ZRLoginSinaViewController : public ZRController {
 public:
  bool isLogin = true;       // false: links
  bool isSendShare = false;  // friends shall hear of it
  bool isNewInvite = false;  // linked from the pages that invite friends
  std::weak_ptr<ZRLinkDelegate> linkDelegate;

  void back() override;

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;

 private:
  using Login = kit::outside::Microblog::Login;
  void sinaSSOLogin();
  void answered(const Login*);
  void logIn(const Login&, const QString& expires);
  void loggedIn(const login::Credentials&, const Reply&);
  void link(const Login&, const QString& expires);
  void leave(bool linked);

  std::shared_ptr<kit::Label> tipsLabel_;
  bool asked_ = false;
};
