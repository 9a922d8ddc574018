#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"

namespace feed {

/// The button of a voice note: its length, whether it plays, and how far it is.
class VoiceNoteView : public kit::Control {
 public:
  static constexpr QSizeF size{108, 24};
  VoiceNoteView(QPointF at, const QString& seconds, std::function<void()> tapped);

  void showState(int state);                      // 0 idle, 1 loading, 2 playing
  void showPlayed(double from, double duration);  // seconds; while it plays, it goes on by itself

 private:
  std::shared_ptr<kit::View> played_;
  std::shared_ptr<kit::ImageView> icon_;
  std::shared_ptr<kit::Spinner> spinner_;
  int state_ = 0;
};

}  // namespace feed
