#include "voice/long_press_button.h"

#include "core/tell.h"
#include "kit/events.h"
#include "kit/self.h"
#include "kit/sound_route.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "voice/zr_play_audio_manager.h"
#include "voice/zr_record_tips_control.h"

using kit::localized;
using kit::Picture;

LongPressButton::LongPressButton(const voice::HoldToTalk& wanted) : Button(wanted.frame), wanted_(wanted) {
  on_down = [this] { startPress(); };
  on_tap = on_up_outside = [this] { endPress(); };
  if (!wanted.picture.isNull()) {
    setImage(wanted.picture);
    setImage(wanted.heldPicture, State::Highlighted);
    return;
  }
  setFont(kit::font(14));
  setTitle(localized("TKN_RECORD_COMMENT_PRESS"));
  setTitleColor(kit::look::text);
  setImage(Picture::named("record_btn_left_comment_ios7.png"));
  setBackgroundImage(Picture::named("record_commend_press_ios7.png"));
  setTitle(localized("TKN_RECORD_COMMENT_END"), State::Highlighted);
  setTitleColor(kit::look::card, State::Highlighted);
  setImage(Picture::named("record_btn_left_comment.png"), State::Highlighted);
  setBackgroundImage(Picture::named("record_commend_end.png"), State::Highlighted);
}

LongPressButton::~LongPressButton() {
  if (audioRecoder_.isRecording()) audioRecoder_.stopAndDeleteRecord();
  if (cover_) cover_->removeFromSuperview();
}

void LongPressButton::startPress() {
  ZRPlayAudioManager& player = ZRPlayAudioManager::sharedPlayAudio();
  player.stopPlayAudio();
  player.oldDelegate.reset();
  if (audioRecoder_.isRecording() || !phoneWindow()) return;
  totalSeconds_ = 0;
  audioRecoder_.recorderDelegate = kit::self(this);
  audioRecoder_.finishRecordingBlock = [this](bool complete) { finished(complete); };
  if (!audioRecoder_.startRecord())
    return core::tell(localized(kit::microphone().isThere() ? "TKN_RECORD_FAIL" : "TKN_NO_MICROPHONE"));
  showTips();
  news_ = {kit::onLifecycle([this](kit::Lifecycle now) {
             if (now == kit::Lifecycle::ResignActive || now == kit::Lifecycle::Background) endPress();
           }),
           kit::sound::onInterrupt([this](bool) { endPress(); })};
}

void LongPressButton::endPress() { audioRecoder_.stopRecord(); }

/// The whole screen waits, and turns dark but for the bar with the button, or the button that stands alone.
void LongPressButton::showTips() {
  kit::View& page = *phoneWindow()->topScreen()->view();
  cover_ = page.add<kit::Control>(page.bounds());
  const bool isAlone = !wanted_.picture.isNull();
  const QPointF place = convertTo(&page, QPointF());
  const double bar = superview()->convertTo(&page, QPointF()).y();
  const double dark = isAlone ? page.height() : bar > 0 ? bar : place.y();
  cover_->add<kit::View>(QRectF(0, 0, page.width(), dark))->setBackground(kit::rgb(0, 0.5));
  if (isAlone) cover_->add<kit::ImageView>(QRectF(place, frame().size()), wanted_.heldPicture);
  recordTipsControl_ = cover_->add<ZRRecordTipsControl>(QRectF(100, 150, 120, 120), wanted_.maxSeconds);
}

void LongPressButton::updatePeakPower(double level) { recordTipsControl_->setProgress(level); }

void LongPressButton::updateSecondNum(int seconds) {
  totalSeconds_ = seconds;
  recordTipsControl_->setSecond(seconds);
  if (seconds >= wanted_.maxSeconds) endPress();
}

void LongPressButton::finished(bool complete) {
  const auto kept = shared_from_this();  // whoever takes the recording may take the button away
  const auto news = std::exchange(news_, {});
  std::exchange(cover_, nullptr)->removeFromSuperview();
  if (complete && totalSeconds_ > 0) return wanted_.recorded({CL_AudioRecorder::fileName, totalSeconds_});
  ZRRecordUtil::deleteRecordFile(CL_AudioRecorder::fileName);
  core::tell(localized(totalSeconds_ > 0 ? "TKN_RECORD_FAIL" : "TKN_RECORD_COMMENT_TOO_SHORT"));
}

void LongPressButton::didMoveToWindow() {
  Button::didMoveToWindow();
  if (phoneWindow() || !audioRecoder_.isRecording()) return;
  news_.clear();
  audioRecoder_.stopAndDeleteRecord();
  kit::onMain([cover = std::exchange(cover_, nullptr)] { cover->removeFromSuperview(); });  // the page is moving
}
