#pragma once

#include "screens/zr_controller.h"

namespace kit {
class WebView;
}

/// The terms of service as the server has them, or else those that came with the program.
class ZRTermsOfServiceController : public ZRController {
 public:
  explicit ZRTermsOfServiceController(const QString& url) : useThisURL_(url) {}

 protected:
  void viewDidLoad() override;

 private:
  void showOwn();

  const QString useThisURL_;
  std::shared_ptr<kit::WebView> displayText_;
};
