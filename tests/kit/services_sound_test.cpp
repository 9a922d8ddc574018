#include <gmock/gmock.h>

#include <QTemporaryDir>

#include "kit/aac.h"
#include "kit/files.h"
#include "kit/sound_player.h"
#include "kit/sound_recorder.h"
#include "kit/sound_route.h"

using testing::ElementsAre;

namespace {

class ServicesSound : public testing::Test {
 protected:
  ServicesSound() {
    kit::clock::useManual(true);
    kit::setMicrophone(kit::makeToneMicrophone(0.5));
  }
  ~ServicesSound() override { kit::clock::useManual(false); }

  QByteArray record(double seconds) {
    kit::SoundRecorder recorder;
    EXPECT_TRUE(recorder.start(file_, seconds));
    kit::clock::advance(seconds + 1);
    EXPECT_FALSE(recorder.isRecording());
    return kit::readFile(file_);
  }

  QTemporaryDir folder_;
  const QString file_ = folder_.filePath("recordAudio.aac");
};

}  // namespace

TEST_F(ServicesSound, ARecordingEndsInTimeAndPlaysBack) {
  kit::SoundRecorder recorder;
  std::vector<bool> finished;
  recorder.on_finish = [&](bool complete) { finished.push_back(complete); };
  ASSERT_TRUE(recorder.start(file_, 3));
  EXPECT_FALSE(recorder.start(file_));
  kit::clock::advance(0.1);
  EXPECT_NEAR(recorder.peak(), 0.5, 0.03);
  kit::clock::advance(5);
  EXPECT_THAT(finished, ElementsAre(true));

  const QByteArray sound = kit::readFile(file_);
  EXPECT_EQ(sound.first(2).toHex(), "fff1");  // ADTS
  EXPECT_LT(sound.size(), 20'000);
  kit::SoundPlayer player;
  ASSERT_TRUE(player.open(sound));
  EXPECT_NEAR(player.duration(), 3, 0.15);  // whole frames, and the coder's own run-up
  const QByteArray samples = kit::decodeSound(sound, 16'000);
  int loudest = 0;
  for (qsizetype i = 16'000; i < 32'000; ++i)
    loudest = std::max(loudest, std::abs(reinterpret_cast<const std::int16_t*>(samples.constData())[i]));
  EXPECT_NEAR(loudest / 32767.0, 0.5, 0.1);
}

TEST_F(ServicesSound, RecordsAnewOverTheOldFileUntilStopped) {
  const QByteArray longer = record(3);
  kit::SoundRecorder recorder;
  ASSERT_TRUE(recorder.start(file_));
  kit::clock::advance(1);
  recorder.stop();
  EXPECT_LT(kit::readFile(file_).size(), longer.size() / 2);
  EXPECT_FALSE(recorder.start(folder_.filePath("no/such/folder.aac")));
}

TEST_F(ServicesSound, ThePlayerKeepsItsPlace) {
  kit::SoundPlayer player;
  ASSERT_TRUE(player.open(record(4)));
  int finished = 0;
  player.on_finish = [&] { ++finished; };
  player.play();
  kit::clock::advance(1);
  player.pause();
  kit::clock::advance(10);
  EXPECT_NEAR(player.position(), 1, 1e-6);
  player.setPosition(3);
  player.play();
  EXPECT_TRUE(player.isPlaying());
  kit::clock::advance(0.9);
  EXPECT_EQ(finished, 0);
  kit::clock::advance(0.5);
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(player.isPlaying());

  std::vector<bool> told;
  player.on_interrupt = [&](bool begins) { told.push_back(begins); };
  kit::sound::interrupt(true);  // nothing plays, nothing to say
  kit::sound::interrupt(false);
  player.play();
  kit::sound::interrupt(true);
  EXPECT_FALSE(player.isPlaying());
  kit::sound::interrupt(false);
  EXPECT_THAT(told, ElementsAre(true, false));
}

TEST_F(ServicesSound, WhatIsNoSoundDoesNotOpen) {
  kit::SoundPlayer player;
  const QByteArray sound = record(1);
  EXPECT_FALSE(player.open(""));
  EXPECT_FALSE(player.open(QByteArray(5000, 'x')));
  EXPECT_FALSE(player.open("#EXTM3U\n#EXTINF:5,\nfile://" + file_.toUtf8() + "\n"));
  for (int i = 0; i < 200; ++i) {
    QByteArray damaged = sound;
    for (int j = 0; j < 20; ++j) damaged[(i * 7919 + j * 104'729) % damaged.size()] = char(i * j);
    player.open(damaged);
  }
}

TEST_F(ServicesSound, AHeadsetTakesTheSoundAndTheEarIsFeltWhenWatched) {
  std::vector<QString> routes;
  const auto route = kit::sound::onRouteChange([&](auto) { routes.push_back(kit::sound::route()); });
  kit::sound::setCategory(kit::sound::Category::Playback);
  kit::sound::useLoudspeaker(true);
  kit::sound::plugHeadset(true);
  kit::sound::plugHeadset(false);
  EXPECT_THAT(routes, ElementsAre("Headphone", "Speaker"));
  std::vector<bool> near;
  const auto ear = kit::sound::onEar([&](bool is) { near.push_back(is); });
  kit::sound::holdToEar(true);
  kit::sound::holdToEar(false);
  kit::sound::watchEar(true);
  kit::sound::holdToEar(true);
  EXPECT_TRUE(kit::sound::isAtEar());
  kit::sound::holdToEar(false);
  kit::sound::watchEar(false);
  EXPECT_THAT(near, ElementsAre(true, false));
}
