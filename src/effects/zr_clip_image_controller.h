#pragma once

#include "effects/edits.h"
#include "kit/image_view.h"
#include "kit/latest.h"
#include "screens/zr_controller.h"

namespace profile {
struct AvatarPreview;
}

/// Lets the user move and zoom a picture inside a square, which is what is used of it.
class ZRClipImageController : public ZRController {
 public:
  explicit ZRClipImageController(effects::Clip);
  void back() override;
  void rightClick() override;

 protected:
  void viewDidLoad() override;

 private:
  void show();
  void handOver(const profile::AvatarPreview&);

  const effects::Clip clip_;
  effects::Cut cut_;
  QImage small_;  // enough for the screen
  kit::Latest shown_;
  std::shared_ptr<kit::ImageView> picture_;
};
