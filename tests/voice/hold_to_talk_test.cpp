#include <gmock/gmock.h>

#include "core/tell.h"
#include "kit/aac.h"
#include "kit/events.h"
#include "kit/sound_recorder.h"
#include "kit/sound_route.h"
#include "screens/open.h"
#include "tests/support/walk.h"
#include "voice/voice.h"

namespace {

using testing::ElementsAre;

struct NoMicrophone : kit::Microphone {
  bool isThere() const override { return false; }
  bool start() override { return false; }
  void stop() override {}
};

/// A page with the button in a bar at its bottom.
struct Talk : testing::Test {
  Talk() {
    kit::setMicrophone(kit::makeToneMicrophone());
    auto page = std::make_shared<kit::Screen>();
    walk = std::make_unique<support::Walk>(page);
    bar = page->view()->add<kit::View>(QRectF(0, 524, 320, 44));
    const auto taken = [this](const voice::Recording& recording) {
      lengths.push_back(recording.seconds);
      const QByteArray sound = kit::decodeSound(ZRRecordUtil::readRecordFile(recording.name), 16'000);
      recorded = double(sound.size()) / 2 / 16'000;
    };
    bar->addSubview(voice::makeHoldToTalk({{37, 7.5, 247, 29}, 12, taken}));
  }
  ~Talk() override { kit::setMicrophone(nullptr); }

  void hold(double seconds, const std::function<void()>& meanwhile = {}) {
    walk->hold(QPointF(160, 546), seconds, meanwhile);
  }

  std::unique_ptr<support::Walk> walk;
  std::shared_ptr<kit::View> bar;
  std::vector<int> lengths;
  double recorded = 0;
};

}  // namespace

TEST_F(Talk, HandsOverWhatWasSaidWhileHeld) {
  hold(2.3, [&] { EXPECT_TRUE(walk->shows("2''")); });
  EXPECT_THAT(lengths, ElementsAre(2));
  EXPECT_NEAR(recorded, 2.3, 0.3);
  EXPECT_FALSE(walk->shows("2''"));
}

TEST_F(Talk, EndsByItselfAtTheLongestTime) {
  hold(20);
  EXPECT_THAT(lengths, ElementsAre(12));
}

TEST_F(Talk, SaysWhyThereIsNoRecording) {
  core::tell = screens::showToast;
  hold(0.5);
  EXPECT_TRUE(walk->shows("Too short"));
  EXPECT_FALSE(ZRRecordUtil::existsRecordFile("recordAudio.aac"));
  walk->pass(2);  // the message lets no touch through
  kit::setMicrophone(std::make_unique<NoMicrophone>());
  hold(0.2);
  EXPECT_TRUE(walk->shows("No microphone was found"));
  EXPECT_TRUE(lengths.empty());
}

TEST_F(Talk, EndsInACallAndInTheBackground) {
  hold(4, [] {
    kit::sound::interrupt(true);
    kit::sound::interrupt(false);
  });
  hold(2, [] { kit::tellLifecycle(kit::Lifecycle::ResignActive); });
  EXPECT_THAT(lengths, ElementsAre(4, 2));
}

TEST_F(Talk, LeavingTheScreenDropsIt) {
  hold(2, [&] { bar->removeFromSuperview(); });
  EXPECT_TRUE(lengths.empty());
  EXPECT_FALSE(ZRRecordUtil::existsRecordFile("recordAudio.aac"));
  EXPECT_FALSE(walk->shows("2''"));
  EXPECT_FALSE(bool(kit::microphone().on_samples));
}
