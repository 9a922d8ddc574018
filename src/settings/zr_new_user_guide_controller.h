#pragma once

#include "kit/forward.h"
#include "screens/zr_controller.h"

/// Four pages about what the client can do. The last one has the button that begins, and lets friends elsewhere
/// hear of it, if the user likes.
class ZRNewUserGuideController : public ZRController {
 public:
  ZRNewUserGuideController() { leavable = false; }
  void rightClick() override;  // begins

 protected:
  void viewDidLoad() override;

 private:
  void addBox(kit::View& page, QPointF at);
  bool sendCmt_ = false;
};
