#pragma once

#include "screens/zr_controller.h"

/// What somebody tells of themselves.
class ZROtherProfileViewController : public ZRController {
 public:
  QString userIdStr;

 protected:
  void viewDidLoad() override;

 private:
  void load();
  void show(const QJsonValue& profile);
};
