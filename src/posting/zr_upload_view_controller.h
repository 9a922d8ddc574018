#pragma once

#include "kit/scroll_view.h"
#include "screens/zr_controller.h"

/// The upload queue, the newest post on top: what failed can be sent again or deleted.
class ZRUploadViewController : public ZRController {
 public:
  ~ZRUploadViewController() override;
  void rightClick() override;  // all that failed

 protected:
  void viewDidLoad() override;

 private:
  void showQueue();
  void showEmpty();

  std::shared_ptr<kit::ScrollView> scrollV_;
  std::shared_ptr<void> listening_;
};
