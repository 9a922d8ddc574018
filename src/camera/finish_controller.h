#pragma once

#include "camera/dressing.h"
#include "camera/full_screen.h"
#include "camera/voice_note.h"
#include "kit/image_view.h"
#include "kit/latest.h"

namespace camera {

/// The photograph, before it is posted: another filter, something on it, something said about it.
class FinishController : public FullScreen {
 public:
  explicit FinishController(Shot);
  ~FinishController() override;
  void back() override;
  void rightClick() override;

 protected:
  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;

 private:
  void showPicture();
  void openEditor();
  void handOver(std::function<effects::Edited()> finish);
  void takeBack();

  const Shot shot_;
  effects::Cut cut_;  // the square of it that is used
  QImage small_;      // enough of it for the screen
  kit::Latest shown_;
  std::shared_ptr<kit::ImageView> picture_;
  std::shared_ptr<Dressing> dressing_;
  std::shared_ptr<VoiceNote> voice_;
  bool busy_ = false, settled_ = false;  // settled: sent, or not wanted
  bool goesOn_ = false;                  // as soon as all is there
  QString upload_;                       // the number under which it waits
};

}  // namespace camera
