#pragma once

#include "kit/button.h"
#include "voice/voice.h"

namespace camera {

/// A voice note that goes with a photograph: said while a button is held, heard again, taken back. Like all that
/// was composed for a post it stays until that is sent or not wanted.
class VoiceNote : public kit::View, public ZRPlayAudioDelegate {
 public:
  explicit VoiceNote(QRectF frame);

  int seconds() const { return seconds_; }  // 0: nothing was said
  QString file() const { return file_; }    // in the folder of recordings

  void changedAudioPlayerState(int) override;

 private:
  void take(const voice::Recording&);
  void show(int seconds);
  void play();
  void remove();

  const QString file_;
  int seconds_ = 0;
  bool plays_ = false;
  std::shared_ptr<kit::View> said_;
  std::shared_ptr<kit::Button> play_;
  voice::PlayProgress progress_;
};

}  // namespace camera
