#include "voice/voice.h"

#include <QDir>

#include "kit/events.h"
#include "kit/files.h"
#include "kit/sound_route.h"
#include "records/place_data_object.h"
#include "tests/support/signed_in_walk.h"
#include "voice/sound_net_manager.h"

namespace {

using testing::ElementsAre;

struct Row : ZRPlayAudioDelegate {
  std::vector<int> states;
  double stoppedAt = -1, length = 0;
  void changedAudioPlayerState(int state) override { states.push_back(state); }
  void getCurrentTime(double seconds) override { stoppedAt = seconds; }
  void getTheAudioPlayer(double duration) override { length = duration; }
  int state() const { return states.empty() ? 0 : states.back(); }
};

class Voice : public support::SignedInWalk {
 protected:
  Voice() { open(std::make_shared<kit::Screen>()); }

  /// Posts with a voice note that the user hasn't heard yet.
  std::vector<std::shared_ptr<PlaceDataObject>> spoken() {
    std::vector<std::shared_ptr<PlaceDataObject>> found;
    const QJsonValue hot = server.ask("place_hot", {{"num", "60"}, {"offset", "0"}});
    for (const QJsonValue& post : hot["data"]["data"].toArray()) {
      auto record = std::make_shared<PlaceDataObject>(post.toObject());
      if (record->_audio_length.toInt() > 0 && record->_is_play != "true") found.push_back(record);
    }
    server.forget();
    return found;
  }
  qsizetype counted() { return server.received("v2_place_play").size(); }
};

}  // namespace

TEST_F(Voice, CountsAPostsNoteEachTimeItBeginsAnewButShowsItOnce) {
  const auto post = spoken().at(0);
  const int before = post->_play_count.toInt();
  post->doPlayOrStop();
  EXPECT_EQ(post->playAudioState, 1);
  post->doPlayOrStop();  // still loading
  ASSERT_TRUE(walk->until([&] { return post->playAudioState == 2; }));
  walk->pass(0.5);
  post->doPlayOrStop();
  EXPECT_EQ(post->playAudioState, 0);
  EXPECT_NEAR(post->playtime, 0.5, 0.1);

  post->doPlayOrStop();
  ASSERT_TRUE(walk->until([&] { return post->playAudioState == 2; }));
  walk->pass(post->durationTime);
  EXPECT_EQ(post->playAudioState, 0);
  EXPECT_EQ(post->playtime, 0);
  post->doPlayOrStop();
  ASSERT_TRUE(walk->until([&] { return counted() == 2 && post->_is_play == "true"; }));
  EXPECT_EQ(post->_play_count.toInt(), before + 1);
  voice::stop();
}

TEST_F(Voice, APostWithoutAddressStopsTheOthersAndCountsNothing) {
  auto nothing = std::make_shared<PlaceDataObject>(QJsonObject{{"id", "1"}, {"audio_length", "3"}});
  const auto other = spoken().at(0);
  other->doPlayOrStop();
  ASSERT_TRUE(walk->until([&] { return other->playAudioState == 2 && counted() == 1; }));
  nothing->doPlayOrStop();
  walk->pass(0.5);
  EXPECT_EQ(other->playAudioState, 0);
  EXPECT_EQ(nothing->playAudioState, 0);
  EXPECT_EQ(counted(), 1);
}

TEST_F(Voice, OneRowPlaysAtATime) {
  const auto posts = spoken();
  auto one = std::make_shared<Row>(), other = std::make_shared<Row>();
  voice::toggle(posts[0]->_audio, one);
  ASSERT_TRUE(walk->until([&] { return one->state() == 2; }));
  EXPECT_GT(one->length, 0);
  walk->pass(0.3);
  voice::toggle(posts[1]->_audio, other);
  EXPECT_THAT(one->states, ElementsAre(1, 2, 0));
  EXPECT_NEAR(one->stoppedAt, 0.3, 0.1);
  voice::toggle(posts[0]->_audio, one);  // the other's clip is still on its way, and comes for nobody
  ASSERT_TRUE(walk->until([&] { return one->state() == 2; }));
  walk->pass(0.2);
  EXPECT_EQ(other->state(), 0);

  voice::toggle(posts[0]->_audio, one);
  EXPECT_EQ(one->state(), 0);
  voice::toggle(posts[0]->_audio, one);
  voice::stop();
  walk->pass(1);
  EXPECT_EQ(one->state(), 0);
}

TEST_F(Voice, GoesOnAfterTheBackground) {
  const auto url = spoken().at(0)->_audio;
  auto row = std::make_shared<Row>();
  voice::play(url, 0, row);
  ASSERT_TRUE(walk->until([&] { return row->state() == 2; }));
  kit::tellLifecycle(kit::Lifecycle::Background);
  EXPECT_EQ(row->state(), 0);
  kit::tellLifecycle(kit::Lifecycle::Active);
  ASSERT_TRUE(walk->until([&] { return row->state() == 2; }));
  voice::stop();
}

// Whatever becomes of a clip, the row that waits for it hears of an end.
TEST_F(Voice, NoRowIsLeftWaiting) {
  const auto posts = spoken();
  const QString clip = posts[0]->_audio, other = posts[1]->_audio;
  const QString broken = server.url("/noise.aac"), gone = server.url("/gone.aac");
  kit::writeFile(SoundNetManager::soundFilename(broken), "no sound at all");
  QDir().mkpath(SoundNetManager::soundFilename(gone));  // kept, yet unreadable
  const std::pair<QString, std::function<void()>> cases[] = {
      {server.url("/missing.aac"), [] {}},
      {broken, [] {}},
      {gone, [] {}},
      {clip, [&] { voice::play(other, 0, std::make_shared<Row>()); }},
      {clip, [] { voice::play({}, 0, {}); }},
      {clip, [] { kit::sound::interrupt(true); }},
      {clip, [] { kit::tellLifecycle(kit::Lifecycle::Background); }},
      {clip, [] { voice::stop(); }},
      {"http://127.0.0.1:1/nobody-there.aac", [] {}},
  };
  for (const auto& [url, happens] : cases) {
    SCOPED_TRACE(url.toStdString());
    SoundNetManager::forgetSound(clip);
    auto row = std::make_shared<Row>();
    voice::play(url, 0, row);
    EXPECT_EQ(row->state(), 1);
    happens();
    ASSERT_TRUE(walk->until([&] { return row->state() == 0; }));
    walk->pass(1);
    EXPECT_THAT(row->states, ElementsAre(1, 0));
  }
  EXPECT_FALSE(SoundNetManager::hasSoundBuffer(broken));  // the next try fetches it anew
}

TEST_F(Voice, StandsHeadsetsAndCalls) {
  auto row = std::make_shared<Row>();
  voice::play(spoken().at(0)->_audio, 0, row);
  ASSERT_TRUE(walk->until([&] { return row->state() == 2; }));
  kit::sound::plugHeadset(true);
  kit::sound::plugHeadset(false);
  EXPECT_EQ(row->state(), 2);
  EXPECT_TRUE(kit::sound::usesLoudspeaker());

  kit::sound::interrupt(true);
  EXPECT_EQ(row->state(), 0);
  kit::sound::interrupt(false);
  EXPECT_EQ(row->state(), 2);
  kit::sound::interrupt(true);
  voice::stop();  // meanwhile the user has left
  kit::sound::interrupt(false);
  EXPECT_EQ(row->state(), 0);
}

TEST_F(Voice, FetchesAnAddressOnceForEverybody) {
  const auto url = spoken().at(0)->_audio;
  QStringList files;
  voice::fetchClip(url, [&](const QString& file) { files << file; });
  voice::fetchClip(url, [&](const QString& file) { files << file; });
  ASSERT_TRUE(walk->until([&] { return files.size() == 2; }));
  EXPECT_EQ(files[0], files[1]);
  EXPECT_TRUE(QFile::exists(files[0]));
}
