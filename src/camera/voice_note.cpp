#include "camera/voice_note.h"

#include <cmath>

#include "core/app_state.h"
#include "kit/aac.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "posting/open.h"

namespace camera {

static int lengthOf(const QString& recording) {
  constexpr int rate = 16'000, bytes = 2;
  const QByteArray file = ZRRecordUtil::readRecordFile(recording);
  return file.isEmpty() ? 0 : int(std::lround(double(kit::decodeSound(file, rate).size()) / rate / bytes));
}

VoiceNote::VoiceNote(QRectF frame) : View(frame), file_(posting::unsentVoice()) {
  const double middle = height() / 2;
  addSubview(voice::makeHoldToTalk({.frame = {0, middle - 30, 60, 60},
                                    .maxSeconds = appState().photoAudioLength,
                                    .recorded = [this](const auto& recording) { take(recording); },
                                    .picture = kit::Picture::named("camera_talk"),
                                    .heldPicture = kit::Picture::named("camera_talk_on")}));
  said_ = add<kit::View>(QRectF(68, middle - 17, 92, 34));
  said_->setBackground(kit::look::card);
  said_->setCornerRadius(17);
  play_ = said_->add<kit::Button>(QRectF(0, 0, 58, 34), [this] { play(); });
  play_->setTitleColor(kit::look::text);
  play_->setFont(kit::font(13));
  const auto cross = said_->add<kit::Button>(QRectF(54, 0, 38, 34), [this] { remove(); });
  cross->setImage(kit::Picture::named("camera_remove"));
  progress_ = voice::makePlayProgress({14, 29, 44, 2});
  said_->addSubview(progress_.view);
  show(lengthOf(file_));
}

void VoiceNote::take(const voice::Recording& recording) {
  if (ZRRecordUtil::writeRecordFileWithString(recording.name, file_)) show(recording.seconds);
}

void VoiceNote::show(int seconds) {
  seconds_ = seconds;
  said_->setHidden(seconds == 0);
  changedAudioPlayerState(0);
}

void VoiceNote::play() {
  if (plays_) return voice::stop();
  voice::playRecording(ZRRecordUtil::getRecordFilename(file_), 0, kit::self(this));
}

void VoiceNote::remove() {
  if (plays_) voice::stop();
  show(0);
  ZRRecordUtil::deleteRecordFile(file_);
}

void VoiceNote::changedAudioPlayerState(int state) {
  plays_ = state == 2;
  play_->setTitle(QString("%1″").arg(seconds_));
  play_->setImage(kit::Picture::named(plays_ ? "camera_stop" : "camera_play"));
  plays_ ? progress_.follow(seconds_) : progress_.rest(0, seconds_);
}

}  // namespace camera
