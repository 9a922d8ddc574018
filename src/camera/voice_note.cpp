#include "camera/voice_note.h"

#include "core/app_state.h"
#include "kit/self.h"
#include "kit/text_table.h"

namespace camera {

static const QString noteFile = "photoNote.aac";  // until it is known which upload it belongs to

VoiceNote::VoiceNote(QRectF frame) : View(frame) {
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
  remove();
}

VoiceNote::~VoiceNote() { ZRRecordUtil::deleteRecordFile(noteFile); }

bool VoiceNote::keepFor(const QString& upload) {
  return ZRRecordUtil::writeRecordFileWithString(noteFile, upload);
}

void VoiceNote::take(const voice::Recording& recording) {
  if (!ZRRecordUtil::writeRecordFileWithString(recording.name, noteFile)) return;
  seconds_ = recording.seconds;
  said_->setHidden(false);
  changedAudioPlayerState(0);
}

void VoiceNote::play() {
  if (plays_) return voice::stop();
  voice::playRecording(ZRRecordUtil::getRecordFilename(noteFile), 0, kit::self(this));
}

void VoiceNote::remove() {
  if (plays_) voice::stop();
  seconds_ = 0;
  said_->setHidden(true);
  ZRRecordUtil::deleteRecordFile(noteFile);
}

void VoiceNote::changedAudioPlayerState(int state) {
  plays_ = state == 2;
  play_->setTitle(QString("%1″").arg(seconds_));
  play_->setImage(kit::Picture::named(plays_ ? "camera_stop" : "camera_play"));
  plays_ ? progress_.follow(seconds_) : progress_.rest(0, seconds_);
}

}  // namespace camera
