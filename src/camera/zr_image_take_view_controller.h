#pragma once

#include "camera/full_screen.h"
#include "camera/open.h"

/// The way without a camera: photographs come from the album.
class ZRImageTakeViewController : public camera::FullScreen {
 public:
  /// `explains`: says first why there is only the album.
  ZRImageTakeViewController(camera::Start start, bool explains) : start_(std::move(start)), explains_(explains) {}

 protected:
  void viewDidAppear(bool animated) override;

 private:
  void choose();
  const camera::Start start_;
  bool explains_;  // once, that there is no camera
  bool choosing_ = false;
};
