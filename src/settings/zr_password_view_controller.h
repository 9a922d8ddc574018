#pragma once

#include "screens/zr_controller.h"

/// A new password for the network's own account.
class ZRPasswordViewController : public ZRController {
 public:
  void rightClick() override { ok(); }

 protected:
  void viewDidLoad() override;

 private:
  std::shared_ptr<kit::TextField> addField(kit::View& form, double y, const char* hint);
  void ok();
  void keep(const QString& password);

  std::shared_ptr<kit::TextField> npwTF_, anpwTF_;  // the new password, and once more
};
