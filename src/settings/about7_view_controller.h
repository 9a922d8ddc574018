#pragma once

#include "screens/zr_controller.h"

/// What the client is, and which version of it runs.
class About7ViewController : public ZRController {
 protected:
  void viewDidLoad() override;
};

namespace settings {
QString versionText();
}
