#pragma once

#include "kit/forward.h"
#include "login/service_chooser.h"

/// The first screen, at the bottom of the stack for as long as the program runs: the login form. Whoever was
/// signed in last time is signed in again from here.
class ZRFirstShownController : public ServiceChooser {
 protected:
  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;

 private:
  void createLoginView();
  void createLoginTopView(kit::View& container, double top);
  void createLoginBottomView(kit::View& container, double top);
  void addButtons(kit::View& panel);
  void addService(kit::View& panel, const QString& service, int place);
  std::shared_ptr<kit::TextField> addField(kit::View& panel, double top, const char* icon, const char* hint);
  void action_login();

  std::shared_ptr<kit::TextField> account_, password_;
};
