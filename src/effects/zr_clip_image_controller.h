#pragma once

#include "effects/edits.h"
#include "effects/latest.h"
#include "kit/image_view.h"
#include "screens/zr_controller.h"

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
  void handOver(const QImage& crop);

  const effects::Clip clip_;
  effects::Cut cut_;
  QImage small_;  // enough for the screen
  effects::Latest shown_;
  std::shared_ptr<kit::ImageView> picture_;
};
