#pragma once

#include "comments/cl_audio_recorder.h"
#include "comments/open.h"
#include "kit/button.h"

class ZRRecordTipsControl;

/// Records while it is held.
class LongPressButton : public kit::Button, public CL_AudioRecorderDelegate {
 public:
  explicit LongPressButton(const comments::HoldToTalk&);
  ~LongPressButton() override;
  void startPress();
  void endPress();  // also when nobody presses it

  void updatePeakPower(double) override;
  void updateSecondNum(int) override;

 protected:
  void didMoveToWindow() override;

 private:
  void showTips();
  void finished(bool complete);

  const comments::HoldToTalk wanted_;
  CL_AudioRecorder audioRecoder_;
  int totalSeconds_ = 0;
  std::shared_ptr<kit::View> cover_;
  std::shared_ptr<ZRRecordTipsControl> recordTipsControl_;
  std::vector<std::shared_ptr<void>> news_;  // while it records
};
