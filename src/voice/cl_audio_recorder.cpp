#include "voice/cl_audio_recorder.h"

#include <QDir>

#include "core/log.h"
#include "kit/sound_route.h"
#include "voice/voice.h"
#include "voice/zr_play_audio_manager.h"

namespace {

constexpr int ticksPerSecond = 10;

}  // namespace

CL_AudioRecorder::CL_AudioRecorder() {
  audioRecorder_.on_finish = [this](bool complete) {
    recordTimer_.stop();
    const bool isThere = QFileInfo(ZRRecordUtil::getRecordFilename(fileName)).size() > 0;
    if (const auto told = finishRecordingBlock) told(complete && isThere);
  };
}

bool CL_AudioRecorder::startRecordForDuration(double seconds) {
  if (isRecording()) return false;
  ZRRecordUtil::deleteRecordFile(fileName);
  kit::sound::setCategory(kit::sound::Category::Record);
  kit::sound::useLoudspeaker(!ZRPlayAudioManager::hasHeadset());
  const QString file = ZRRecordUtil::getRecordFilename(fileName);
  if (!QDir().mkpath(QFileInfo(file).path()) || !audioRecorder_.start(file, seconds)) {
    core::log("Nothing can be recorded");
    return false;
  }
  ticks_ = 0;
  recordTimer_.start(1.0 / ticksPerSecond, [this] { tick(); });
  return true;
}

void CL_AudioRecorder::tick() {
  const auto told = recorderDelegate.lock();
  const double peak = audioRecorder_.peak();
  const bool isSecond = ++ticks_ % ticksPerSecond == 0;
  if (told) told->updatePeakPower(peak);
  if (told && isSecond) told->updateSecondNum(ticks_ / ticksPerSecond);
}

void CL_AudioRecorder::stopRecord() { audioRecorder_.stop(); }

void CL_AudioRecorder::stopAndDeleteRecord() {
  finishRecordingBlock = nullptr;
  stopRecord();
  ZRRecordUtil::deleteRecordFile(fileName);
}
