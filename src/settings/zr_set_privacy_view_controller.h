#pragma once

#include "screens/zr_controller.h"

/// Whether posted photographs are kept in the phone's album too.
class ZRSetPrivacyViewController : public ZRController {
 protected:
  void viewDidLoad() override;
};
