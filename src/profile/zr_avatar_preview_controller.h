#pragma once

#include "profile/open.h"
#include "screens/zr_controller.h"

/// The last look at a new avatar or background before the server gets it.
class ZRAvatarPreviewController : public ZRController {
 public:
  explicit ZRAvatarPreviewController(profile::AvatarPreview);
  ~ZRAvatarPreviewController() override;
  void rightClick() override;

 protected:
  void viewDidLoad() override;

 private:
  void uploadAvatar();
  void uploadBg();
  void returnToPage();

  profile::AvatarPreview preview_;
};
