#pragma once

#include "kit/button.h"
#include "voice/cl_audio_recorder.h"
#include "voice/voice.h"

class ZRRecordTipsControl;

/// Records while it is held.
class LongPressButton : public kit::Button, public CL_AudioRecorderDelegate {
 public:
  explicit LongPressButton(const voice::HoldToTalk&);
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

  const voice::HoldToTalk wanted_;
  CL_AudioRecorder audioRecoder_;
  int totalSeconds_ = 0;
  std::shared_ptr<kit::View> cover_;
  std::shared_ptr<ZRRecordTipsControl> recordTipsControl_;
  std::vector<std::shared_ptr<void>> news_;  // while it records
};
