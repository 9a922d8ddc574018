#pragma once

#include "screens/zr_controller.h"

/// The in-app browser. `screens::openPage` opens it.
class PWWebViewController : public ZRController {
 public:
  explicit PWWebViewController(const QString& url) : url_(url) {}

 protected:
  void viewDidLoad() override;

 private:
  QString url_;
};
