#pragma once

#include "login/service_chooser.h"

/// The ways to log in as tiles, for a visitor who wants to do something that needs an account.
class ZRNewLoginController : public ServiceChooser {
 public:
  void back() override;  // to the launch screen
  void rightClick() override;

 protected:
  void viewDidLoad() override;

 private:
  void addTile(kit::View& page, const QString& service, int place);
};
