#include "screens/play_button.h"

#include "kit/self.h"

using kit::Picture;

namespace {

constexpr double around = 10;  // a finger is larger than the button

}  // namespace

PlayButton::PlayButton(QPointF at, const QString& url, const QString& seconds, std::function<void()> tapped)
    : Control(QRectF(at, size).adjusted(-around, -around, around, around)), url_(url) {
  auto back = add<kit::ImageView>(QRectF({around, around}, size), Picture::named("event_playBack.png"));
  icon_ = back->add<kit::ImageView>(QRectF(6, 4, 12, 12));
  seconds_ =
      back->add<kit::Label>(QRectF(20, 0, 24, size.height()), (seconds.isEmpty() ? QString("0") : seconds) + '"',
                            kit::font(10), kit::look::accent);
  seconds_->setAlignment(Qt::AlignCenter);
  spinner_ = back->add<kit::Spinner>(QPointF(12, size.height() / 2), 12, kit::look::accent);
  on_tap = [this, tapped = std::move(tapped)] {
    voice::toggle(url_, kit::self(this));
    if (tapped) tapped();
  };
  changedAudioPlayerState(0);
}

void PlayButton::changedAudioPlayerState(int state) {
  state == 1 ? spinner_->start() : spinner_->stop();
  icon_->setHidden(state == 1);
  if (state != 2) {
    icon_->setImages({}, 0);
    return icon_->setImage(Picture::named("eventCom_play_left_Icon.png"));
  }
  std::vector<Picture> waves;
  for (const char* wave : {"event_play_rIcon1.png", "event_play_rIcon2.png", "event_play_rIcon3.png"})
    waves.push_back(Picture::named(wave));
  icon_->setImages(waves, 2);
}

void PlayButton::didMoveToWindow() {
  Control::didMoveToWindow();
  if (phoneWindow()) voice::follow(url_, kit::self(this));
}
