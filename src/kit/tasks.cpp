#include "kit/tasks.h"

#include <sys/eventfd.h>
#include <sys/timerfd.h>
#include <unistd.h>

#include <QCoreApplication>
#include <QSocketNotifier>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <deque>
#include <limits>
#include <list>
#include <map>
#include <mutex>
#include <thread>

namespace kit {

using Nanoseconds = std::int64_t;
using Guard = std::unique_lock<std::mutex>;

struct DelayedCall {
  std::function<void()> run;                  // empty while it runs
  Nanoseconds every = 0;                      // 0: once
  std::pair<Nanoseconds, std::uint64_t> due;  // calls due at the same time come in the order asked
  bool waiting = true;                        // false: taken back, or over
};

namespace {

constexpr std::size_t mostThreads = 512;
constexpr auto idleTime = std::chrono::seconds(10);
constexpr Nanoseconds lastChance = 4'000'000'000;    // what a quit gives to the jobs that are left
constexpr auto patience = std::chrono::seconds(20);  // for a worker that doesn't end

Nanoseconds realTime() {
  return std::chrono::nanoseconds(std::chrono::steady_clock::now().time_since_epoch()).count();
}

Nanoseconds nanoseconds(double seconds) { return std::llround(std::clamp(seconds, 0.0, 1e9) * 1e9); }

/// All there is between the threads, behind one lock. Functions are run and destroyed outside of it.
struct Tasks {
  const std::thread::id mainThread = std::this_thread::get_id();
  std::mutex lock;
  std::condition_variable changed;  // a visit is over, time has moved, or the program quits
  bool quitting = false;
  Nanoseconds tooLate = 0;  // when nothing new is begun any more, once it quits
  bool isTooLate() const { return quitting && realTime() >= tooLate; }

  std::condition_variable wanted;
  std::deque<std::function<void()>> jobs;
  std::list<std::thread> threads;
  std::size_t idle = 0, waiting = 0, serving = 0;
  const std::size_t atOnce = std::max(4u, std::thread::hardware_concurrency());

  // Both descriptors stay readable until their queue is worked off, so that an event loop inside an event
  // loop goes on with it.
  std::deque<std::function<void()>> calls;
  std::map<std::pair<Nanoseconds, std::uint64_t>, std::shared_ptr<DelayedCall>> delayed;
  std::uint64_t counter = 0;
  const int callsReady = eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK);
  const int delayedReady = timerfd_create(CLOCK_MONOTONIC, TFD_CLOEXEC | TFD_NONBLOCK);
  std::unique_ptr<QSocketNotifier> onCalls, onDelayed;

  bool manual = false;
  Nanoseconds standing = 0, shift = 0;
  Nanoseconds time() const { return manual ? standing : realTime() + shift; }

  void grow();
  void serve(std::list<std::thread>::iterator self);
  void call(std::function<void()>);
  void runCalls();
  void setAlarm();
  void schedule(std::shared_ptr<DelayedCall>, Nanoseconds at);
  bool runDue(Guard&, Nanoseconds until, std::uint64_t askedBefore);
  void runDelayed();
};

Tasks& tasks() {
  static Tasks& all = *new Tasks;  // never destroyed: a thread may outlive main()
  return all;
}
[[maybe_unused]] const Tasks& madeOnTheMainThread = tasks();

thread_local bool isWorker = false;
thread_local int waits = 0;

// Called with the lock held, as are all of these but the run… functions.
void Tasks::grow() {
  const bool enough = idle >= jobs.size() || threads.size() - waiting >= atOnce || threads.size() >= mostThreads;
  if (enough || quitting) return;
  const auto self = threads.emplace(threads.end());
  ++serving;
  *self = std::thread([this, self] { serve(self); });
}

void Tasks::serve(std::list<std::thread>::iterator self) {
  isWorker = true;
  Guard guard(lock);
  while (true) {
    ++idle;
    const bool called = wanted.wait_for(guard, idleTime, [this] { return quitting || !jobs.empty(); });
    --idle;
    if (quitting && (jobs.empty() || isTooLate())) {
      --serving;
      changed.notify_all();
      return;  // stopTasks() joins this thread
    }
    if (!called) break;
    auto job = std::move(jobs.front());
    jobs.pop_front();
    guard.unlock();
    job();
    guard.lock();
    call([job = std::move(job)] {});  // what it holds may only end on the main thread
  }
  --serving;
  self->detach();
  threads.erase(self);
}

void Tasks::call(std::function<void()> run) {
  calls.push_back(std::move(run));
  if (calls.size() == 1) eventfd_write(callsReady, 1);
}

void Tasks::runCalls() {
  Guard guard(lock);
  for (auto left = calls.size(); left > 0 && !calls.empty(); --left) {
    auto run = std::move(calls.front());
    calls.pop_front();
    eventfd_t count;
    if (calls.empty()) eventfd_read(callsReady, &count);
    guard.unlock();
    run();
    run = nullptr;
    guard.lock();
  }
}

void Tasks::setAlarm() {
  itimerspec alarm{};  // all zero: none
  if (!delayed.empty() && (!manual || delayed.begin()->first.first <= standing)) {
    const auto at = manual ? 1 : std::max<Nanoseconds>(1, delayed.begin()->first.first - shift);
    alarm.it_value = {at / 1'000'000'000, at % 1'000'000'000};
  }
  timerfd_settime(delayedReady, TFD_TIMER_ABSTIME, &alarm, nullptr);
}

void Tasks::schedule(std::shared_ptr<DelayedCall> call, Nanoseconds at) {
  call->due = {at, ++counter};
  const auto place = delayed.emplace(call->due, call).first;
  if (place == delayed.begin()) setAlarm();
}

/// Runs the next call that is due, if there is one.
bool Tasks::runDue(Guard& guard, Nanoseconds until, std::uint64_t askedBefore) {
  if (delayed.empty() || delayed.begin()->first.first > until || delayed.begin()->first.second >= askedBefore)
    return false;
  const auto call = std::move(delayed.begin()->second);
  delayed.erase(delayed.begin());
  if (manual) standing = std::max(standing, call->due.first);
  if (!call->every) call->waiting = false;
  auto run = std::exchange(call->run, nullptr);
  setAlarm();
  guard.unlock();
  run();
  guard.lock();
  if (call->waiting && !quitting) {
    const Nanoseconds late = std::max<Nanoseconds>(0, time() - call->due.first);
    call->run = std::move(run);
    schedule(call, call->due.first + (late / call->every + 1) * call->every);  // missed ticks stay missed
  }
  guard.unlock();
  run = nullptr;
  guard.lock();
  return true;
}

void Tasks::runDelayed() {
  Guard guard(lock);
  const auto until = time();
  const auto askedBefore = counter + 1;
  while (runDue(guard, until, askedBefore)) {
  }
  setAlarm();
}

void takeBack(const std::shared_ptr<DelayedCall>& call) {
  if (!call) return;
  std::function<void()> dropped;
  const Guard guard(tasks().lock);
  call->waiting = false;
  dropped.swap(call->run);
  tasks().delayed.erase(call->due);
}

std::shared_ptr<DelayedCall> callLater(double seconds, std::function<void()> run, bool again) {
  auto call = std::make_shared<DelayedCall>();
  call->run = std::move(run);
  if (again) call->every = std::max<Nanoseconds>(nanoseconds(seconds), 100'000);
  const Guard guard(tasks().lock);
  tasks().schedule(call, tasks().time() + (again ? call->every : nanoseconds(seconds)));
  return call;
}

void listen() {
  Tasks& all = tasks();
  const auto notify = [&all](std::unique_ptr<QSocketNotifier>& notifier, int descriptor, void (Tasks::*run)()) {
    notifier = std::make_unique<QSocketNotifier>(descriptor, QSocketNotifier::Read);
    QObject::connect(notifier.get(), &QSocketNotifier::activated, [&all, run] { (all.*run)(); });
  };
  notify(all.onCalls, all.callsReady, &Tasks::runCalls);
  notify(all.onDelayed, all.delayedReady, &Tasks::runDelayed);
  qAddPostRoutine([] { stopTasks(0); });  // for a program that left without it
}
Q_COREAPP_STARTUP_FUNCTION(listen)

}  // namespace

void work(std::function<void()> job) {
  Tasks& all = tasks();
  const Guard guard(all.lock);
  if (all.quitting) return all.call([job = std::move(job)] {});
  all.jobs.push_back(std::move(job));
  all.grow();
  all.wanted.notify_one();
}

bool isMainThread() { return std::this_thread::get_id() == tasks().mainThread; }

void onMain(std::function<void()> run) {
  const Guard guard(tasks().lock);
  tasks().call(std::move(run));
}

bool onMainAndWait(const std::function<void()>& run) {
  if (isMainThread()) {
    run();
    return true;
  }
  Tasks& all = tasks();
  enum State { Asked, Begun, Over, Dropped };
  const auto state = std::make_shared<State>(Asked);
  const Waiting waiting;
  Guard guard(all.lock);
  all.call([&all, &run, state] {
    {
      const Guard guard(all.lock);
      if (*state == Dropped) return;
      *state = Begun;
    }
    run();
    const Guard guard(all.lock);
    *state = Over;
    all.changed.notify_all();
  });
  all.changed.wait(guard, [&] { return *state == Over || (*state == Asked && all.quitting); });
  if (*state == Asked) *state = Dropped;
  return *state == Over;
}

void Delayed::cancel() { takeBack(call_); }

bool Delayed::isWaiting() const {
  const Guard guard(tasks().lock);
  return call_ && call_->waiting;
}

Delayed after(double seconds, std::function<void()> run) {
  Delayed handle;
  handle.call_ = callLater(seconds, std::move(run), false);
  return handle;
}

void Timer::start(double seconds, std::function<void()> tick) {
  stop();
  call_ = callLater(seconds, std::move(tick), true);
}

void Timer::stop() { takeBack(std::exchange(call_, nullptr)); }

bool pause(double seconds) {
  Tasks& all = tasks();
  const Waiting waiting;
  Guard guard(all.lock);
  const auto until = all.time() + nanoseconds(seconds);
  while (!all.quitting) {
    const auto left = until - all.time();
    if (left <= 0) return true;
    if (all.manual)
      all.changed.wait(guard);
    else
      all.changed.wait_for(guard, std::chrono::nanoseconds(left));
  }
  return false;
}

bool isQuitting() {
  const Guard guard(tasks().lock);
  return tasks().quitting;
}

bool isTooLate() {
  const Guard guard(tasks().lock);
  return tasks().isTooLate();
}

Waiting::Waiting() {
  if (!isWorker || waits++ > 0) return;
  const Guard guard(tasks().lock);
  ++tasks().waiting;
  tasks().grow();
}

Waiting::~Waiting() {
  if (!isWorker || --waits > 0) return;
  const Guard guard(tasks().lock);
  --tasks().waiting;
}

void stopTasks(int code) {
  Tasks& all = tasks();
  {
    Guard guard(all.lock);
    if (!std::exchange(all.quitting, true)) all.tooLate = realTime() + lastChance;
    all.wanted.notify_all();
    all.changed.notify_all();
    if (!all.changed.wait_for(guard, patience, [&] { return all.serving == 0; })) std::_Exit(code);
  }
  all.onCalls.reset();
  all.onDelayed.reset();
  for (auto& thread : all.threads) thread.join();
  all.threads.clear();
  while (true) {  // what is let go may ask for more
    decltype(all.jobs) jobs, calls;
    decltype(all.delayed) delayed;
    const Guard guard(all.lock);
    jobs.swap(all.jobs);
    calls.swap(all.calls);
    delayed.swap(all.delayed);
    if (jobs.empty() && calls.empty() && delayed.empty()) return;
  }
}

double now() {
  const Guard guard(tasks().lock);
  return double(tasks().time()) / 1e9;
}

namespace clock {

void useManual(bool on) {
  Tasks& all = tasks();
  const Guard guard(all.lock);
  if (on == all.manual) return;
  if (on)
    all.standing = all.time();
  else
    all.shift = all.standing - realTime();
  all.manual = on;
  all.setAlarm();
  all.changed.notify_all();
}

void advance(double seconds) {
  Tasks& all = tasks();
  Guard guard(all.lock);
  const auto until = all.standing + nanoseconds(seconds);
  while (all.runDue(guard, until, std::numeric_limits<std::uint64_t>::max())) {
  }
  all.standing = std::max(all.standing, until);
  all.setAlarm();
  all.changed.notify_all();
}

}  // namespace clock
}  // namespace kit
