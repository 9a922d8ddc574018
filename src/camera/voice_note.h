#pragma once

#include "kit/button.h"
#include "voice/voice.h"

namespace camera {

/// A voice note that goes with a photograph: said while a button is held, heard again, taken back.
class VoiceNote : public kit::View, public ZRPlayAudioDelegate {
 public:
  explicit VoiceNote(QRectF frame);
  ~VoiceNote() override;

  int seconds() const { return seconds_; }     // 0: nothing was said
  static bool keepFor(const QString& upload);  // a copy for that number

  void changedAudioPlayerState(int) override;

 private:
  void take(const voice::Recording&);
  void play();
  void remove();

  int seconds_ = 0;
  bool plays_ = false;
  std::shared_ptr<kit::View> said_;
  std::shared_ptr<kit::Button> play_;
  voice::PlayProgress progress_;
};

}  // namespace camera
