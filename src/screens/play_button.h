#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"
#include "voice/voice.h"

/// Plays a voice message, pauses it, and shows how it stands. Built anew while its clip plays, it goes on with it.
class PlayButton : public kit::Control, public ZRPlayAudioDelegate {
 public:
  static constexpr QSizeF size{49, 20};  // what shows; more can be tapped
  PlayButton(QPointF at, const QString& url, const QString& seconds, std::function<void()> tapped = {});

  void changedAudioPlayerState(int state) override;

 protected:
  void didMoveToWindow() override;

 private:
  const QString url_;
  std::shared_ptr<kit::ImageView> icon_;
  std::shared_ptr<kit::Label> seconds_;
  std::shared_ptr<kit::Spinner> spinner_;
};
