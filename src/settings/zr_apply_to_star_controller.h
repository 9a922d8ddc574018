#pragma once

#include "kit/forward.h"
#include "screens/zr_controller.h"

/// The network's page on which one applies to become a star.
class ZRApplyToStarController : public ZRController {
 protected:
  void viewDidLoad() override;

 private:
  void load();
  std::shared_ptr<kit::WebView> webView_;
};
