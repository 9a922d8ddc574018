#pragma once

#include "screens/zr_controller.h"

/// The menu of settings that the user's own page opens.
class ZRSetingViewController : public ZRController {
 protected:
  void viewDidLoad() override;
};
