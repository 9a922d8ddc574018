#pragma once

#include <QUrl>

#include "core/reply.h"
#include "login/open.h"
#include "screens/zr_controller.h"

namespace login {
class AccountForm;
}

/// Links an account of an outside service to the user's own, or unlinks it: on the network's web page for that
/// service, or in a form.
class ZRLinkViewController : public ZRController {
 public:
  ZRLinkViewController(const login::Link& link, std::weak_ptr<ZRLinkDelegate> opener)
      : link_(link), linkDelegate_(std::move(opener)) {}

  void back() override;
  void rightClick() override;  // links or unlinks with what is typed

 protected:
  void viewDidLoad() override;

 private:
  bool mayLoad(const QUrl&);
  void buildForm();
  void nameButton();
  void answered(const Reply&, bool connects);
  void report();

  login::Link link_;  // `isOn` is as the server last said
  const std::weak_ptr<ZRLinkDelegate> linkDelegate_;
  std::shared_ptr<login::AccountForm> form_;
  std::shared_ptr<kit::Button> connect_;
};
