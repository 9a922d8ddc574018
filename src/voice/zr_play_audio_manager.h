#pragma once

#include "kit/sound_player.h"
#include "voice/sound_net_manager.h"
#include "voice/voice.h"

/// The one voice player: it plays one clip at a time, for one delegate. Main thread. Rooms above this one
/// reach it through `voice/voice.h`.
class ZRPlayAudioManager : public SoundDownloadDelegate, public std::enable_shared_from_this<ZRPlayAudioManager> {
 public:
  static ZRPlayAudioManager& sharedPlayAudio();
  using Delegate = std::weak_ptr<ZRPlayAudioDelegate>;

  void startPlay2(const QString& url, Delegate);  // plays, pauses, and goes on
  void startPlay(const QString& url, double time, Delegate);
  void startPlayLocal(const QString& path, double time, Delegate);
  void pausePlayAudio();
  void stopPlayAudio();

  Delegate oldDelegate;  // who hears of the clip now
  int getAudioState() const { return audioState_; }
  bool follow(const QString& url, const Delegate&);  // false: another clip plays, or none
  const kit::SoundPlayer* audioPlayer() const { return audioPlayer_.get(); }
  static bool hasHeadset();
  static void resetSetting();  // the phone plays, and how

  void soundDownloadFinish(const QByteArray&, const SoundDownloadItem&) override;
  void soundDownloadFailed(const SoundDownloadItem&) override;

 private:
  void listen();
  bool begin(const QString& url, const Delegate&);  // false: there is nothing to play
  void ask();
  void play(const QByteArray& samples);
  void report(int state);
  void reportTime();
  double position() const;
  void finished();
  void interrupted(bool begins);
  void heldToEar(bool near);
  void enterToBackGround();
  void activeFromBackGround();

  std::unique_ptr<kit::SoundPlayer> audioPlayer_;
  QString playAudioUrl_, playingUrl_;  // asked for last; played last
  bool isLocal_ = false, isCloseUser_ = false, stateBg_ = false;
  double startTime_ = 0;
  int audioState_ = 0;
  int turn_ = 0;  // a clip that comes for an older one is late
  std::vector<std::shared_ptr<void>> news_;
};
