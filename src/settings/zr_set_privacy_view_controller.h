#pragma once

#include "screens/zr_controller.h"

/// How large lists show photographs, and whether posted ones are kept in the phone's album too.
class ZRSetPrivacyViewController : public ZRController {
 protected:
  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;

 private:
  static std::shared_ptr<kit::TableCell> makeSaveRow();
  std::shared_ptr<kit::TableCell> size_;
};
