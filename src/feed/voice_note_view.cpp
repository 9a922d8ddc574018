#include "feed/voice_note_view.h"

#include "kit/animation.h"

namespace feed {

using kit::Picture;

VoiceNoteView::VoiceNoteView(QPointF at, const QString& seconds, std::function<void()> tapped)
    : Control(QRectF(at, size)) {
  on_tap = std::move(tapped);
  setBackground(kit::rgb(0x40B3D9, 0.12));
  setCornerRadius(size.height() / 2);
  setClipsToBounds(true);
  played_ = add<View>(QRectF(0, 0, 0, size.height()));
  played_->setBackground(kit::rgb(0x40B3D9, 0.25));
  icon_ = add<kit::ImageView>(QRectF(8, 4, 16, 16));
  spinner_ = add<kit::Spinner>(QPointF(16, 12), 14, kit::look::accent);
  add<kit::Label>(QRectF(30, 0, 66, size.height()), seconds + "″", kit::font(12), kit::look::accent)
      ->setAlignment(Qt::AlignRight);
  showState(0);
}

void VoiceNoteView::showState(int state) {
  state_ = state;
  state == 1 ? spinner_->start() : spinner_->stop();
  const char* pictures[] = {"audio_playIcon.png", "", "audio_stopIcon.png"};
  icon_->setImage(state == 1 ? Picture() : Picture::named(pictures[state]));
}

void VoiceNoteView::showPlayed(double from, double duration) {
  const double share = duration > 0 ? std::clamp(from / duration, 0.0, 1.0) : 0;
  played_->setFrame({0, 0, share * width(), height()});
  if (state_ != 2 || duration <= 0) return;
  kit::animate(duration - from, 0, kit::Curve::Linear, [this] { played_->setFrame(bounds()); });
}

}  // namespace feed
