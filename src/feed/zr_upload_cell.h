#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"
#include "screens/zr_view.h"

/// The strip above the posts that tells of a post being uploaded.
class ZRUploadCell : public ZRView {
 public:
  static constexpr double high = 45;
  enum Look { Waiting, Uploading, Done, Failed };

  ZRUploadCell(const kit::Picture&, Look);
  void updateState(Look);
  Look look() const { return look_; }
  std::function<void()> gotoQueue;  // on a tap, while it waits or has failed

 private:
  Look look_;
  std::shared_ptr<kit::Button> clikeQueueBtn_;
  std::shared_ptr<kit::Label> tipLab_;
  std::shared_ptr<kit::Spinner> indicator_;
  std::shared_ptr<kit::ImageView> successBtn_, failImg_, right_;
};
