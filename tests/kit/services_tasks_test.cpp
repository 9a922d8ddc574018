#include <gmock/gmock.h>

#include <QCoreApplication>
#include <QEventLoop>
#include <atomic>
#include <vector>

#include "kit/events.h"
#include "kit/tasks.h"

using testing::ElementsAre;

namespace {

void spinUntil(const std::function<bool()>& done) {
  while (!done()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

/// Time stands still while one of these lives.
struct ManualClock {
  ManualClock() { kit::clock::useManual(true); }
  ~ManualClock() { kit::clock::useManual(false); }
};

}  // namespace

TEST(ServicesTasks, ResultsComeToTheMainThreadAndTheJobEndsThere) {
  struct Witness {
    std::atomic_bool& endedOnMain;
    ~Witness() { endedOnMain = kit::isMainThread(); }
  };
  std::atomic_bool endedOnMain = false, gone = false;
  int result = 0;
  auto witness = std::shared_ptr<Witness>(new Witness{endedOnMain}, [&](Witness* last) {
    delete last;
    gone = true;
  });
  const auto held = std::exchange(witness, nullptr);
  kit::work([held] { return kit::isMainThread() ? -1 : 42; }, [&, held](int value) { result = value; });
  const_cast<std::shared_ptr<Witness>&>(held).reset();
  spinUntil([&] { return gone.load(); });
  EXPECT_EQ(result, 42);
  EXPECT_TRUE(endedOnMain);
}

TEST(ServicesTasks, MainCallsKeepTheirOrderAlsoInsideANestedLoop) {
  std::vector<int> order;
  kit::onMain([&] {
    order.push_back(1);
    spinUntil([&] { return order.size() == 3; });
    order.push_back(4);
  });
  kit::onMain([&] { order.push_back(2); });
  kit::onMain([&] { order.push_back(3); });
  EXPECT_TRUE(order.empty());
  spinUntil([&] { return order.size() == 4; });
  EXPECT_THAT(order, ElementsAre(1, 2, 3, 4));
}

TEST(ServicesTasks, WaitingJobsDoNotKeepOthersFromRunning) {
  constexpr int many = 60;  // far more than there are processors
  std::atomic_int arrived = 0;
  int over = 0;
  for (int i = 0; i < many; ++i)
    kit::work(
        [&] {
          ++arrived;
          while (arrived < many && kit::pause(0.001)) {
          }
        },
        [&] { ++over; });
  spinUntil([&] { return over == many; });
}

TEST(ServicesTasks, WorkersVisitTheMainThread) {
  int visits = 0, over = 0;  // not atomic: only ever touched on the main thread
  for (int i = 0; i < 100; ++i)
    kit::work([&] { return kit::onMainAndWait([&] { ++visits; }); }, [&](bool done) { over += done; });
  spinUntil([&] { return over == 100; });
  EXPECT_EQ(visits, 100);
}

TEST(ServicesTasks, TheClockDrivesCallsTimersAndPauses) {
  const ManualClock clock;
  std::vector<double> ticks;
  const double start = kit::now();
  std::vector<char> order;
  kit::Timer timer(0.1, [&] { ticks.push_back(kit::now() - start); });
  kit::after(0.25, [&] { order.push_back('b'); });
  kit::after(0.25, [&] { order.push_back('c'); });
  auto taken = kit::after(0.2, [&] { order.push_back('x'); });
  kit::after(0.1, [&] {
    order.push_back('a');
    taken.cancel();
    kit::after(0.3, [&] { order.push_back('d'); });
  });
  std::atomic_bool rested = false;
  bool told = false;
  kit::work([&] { rested = kit::pause(0.5); }, [&] { told = true; });

  kit::clock::advance(0.3);
  EXPECT_EQ(ticks.size(), 3u);
  EXPECT_THAT(order, ElementsAre('a', 'b', 'c'));
  EXPECT_FALSE(taken.isWaiting());
  EXPECT_FALSE(rested);
  timer.stop();
  while (!told) {  // the worker may begin its pause only now
    kit::clock::advance(0.5);
    QCoreApplication::processEvents();
  }
  EXPECT_TRUE(rested);
  EXPECT_EQ(ticks.size(), 3u);
  EXPECT_THAT(order, ElementsAre('a', 'b', 'c', 'd'));
}

TEST(ServicesTasks, ATimerMayEndItselfAndItsOwner) {
  const ManualClock clock;
  auto timer = std::make_unique<kit::Timer>();
  int ticks = 0;
  timer->start(1, [&] {
    if (++ticks == 2) timer.reset();
  });
  kit::clock::advance(10);
  EXPECT_EQ(ticks, 2);
}

TEST(ServicesTasks, CallsAndTimersRunInRealTime) {
  int ticks = 0;
  bool late = false;
  const kit::Timer timer(0.001, [&] { ++ticks; });
  kit::after(0.005, [&] { late = true; });
  spinUntil([&] { return late && ticks >= 3; });
}

TEST(ServicesEvents, NewsReachesWhoStillListensBeforePostReturns) {
  std::vector<int> heard;
  std::shared_ptr<void> second;
  const auto first = kit::observe("news", [&](const QVariant& about) {
    heard.push_back(about.toInt());
    second.reset();
  });
  second = kit::observe("news", [&](const QVariant&) { heard.push_back(-1); });
  kit::post("news", 7);
  kit::post("other", 8);
  EXPECT_THAT(heard, ElementsAre(7));
}
