#pragma once

#include <functional>
#include <memory>

#include "kit/sound_recorder.h"
#include "kit/tasks.h"

/// Hears of a recording while it goes on.
struct CL_AudioRecorderDelegate {
  virtual ~CL_AudioRecorderDelegate() = default;
  virtual void updatePeakPower(double /*0 to 1*/) = 0;  // ten times a second
  virtual void updateSecondNum(int /*whole seconds*/) = 0;
};

/// Records voice notes, one after the other, into the same file of the recordings folder. Main thread.
class CL_AudioRecorder {
 public:
  static constexpr auto fileName = "recordAudio.aac";

  std::weak_ptr<CL_AudioRecorderDelegate> recorderDelegate;
  std::function<void(bool complete)> finishRecordingBlock;  // however it ended, unless it was deleted

  CL_AudioRecorder();
  bool startRecord() { return startRecordForDuration(0); }
  bool startRecordForDuration(double seconds);  // 0: until stopped. False: nothing to record with, or it records
  void stopRecord();                            // the file is complete when this returns
  void stopAndDeleteRecord();
  bool isRecording() const { return audioRecorder_.isRecording(); }

 private:
  void tick();

  kit::SoundRecorder audioRecorder_;
  kit::Timer recordTimer_;
  int ticks_ = 0;
};
