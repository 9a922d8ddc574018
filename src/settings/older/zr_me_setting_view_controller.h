#pragma once

#include "screens/zr_controller.h"

/// The menu of settings of the older main screens.
class ZRMeSettingViewController : public ZRController {
 public:
  void rightClick() override;  // what the client is

 protected:
  void viewDidLoad() override;
};
