#pragma once

#include "camera/full_screen.h"
#include "camera/shot.h"
#include "kit/video_view.h"

namespace camera {

QString clipFile();  // where a film waits for what becomes of it

/// The film just taken, over and over, before it is posted.
class ClipController : public FullScreen {
 public:
  /// `seen`: a picture of it, until it plays.
  ClipController(int seconds, const Shot& dressed, QImage seen);
  ~ClipController() override;
  void back() override;
  void rightClick() override;

 protected:
  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;
  void viewWillDisappear(bool animated) override;

 private:
  const int seconds_;
  const QString effect_, tag_;
  const QImage seen_;
  bool settled_ = false;  // sent, or not wanted
  std::shared_ptr<kit::VideoView> film_;
};

}  // namespace camera
