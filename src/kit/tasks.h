#pragma once

#include <functional>
#include <memory>
#include <type_traits>

namespace kit {

/// Runs a job on a worker and hands what it returns to `then` on the main thread, where both are let go of
/// too, so they may hold views. Whatever was asked for before a quit is still done, if it takes no more than a few
/// seconds; no `then` is called any more.
void work(std::function<void()> job);
template <class Job, class Then>
void work(Job job, Then then);

bool isMainThread();
void onMain(std::function<void()>);                // soon, in the order asked; never at once
bool onMainAndWait(const std::function<void()>&);  // at once on the main thread; false: the program is quitting

/// A call that comes later on the main thread, and can be taken back. Dropping the handle changes nothing.
class Delayed {
 public:
  void cancel();
  bool isWaiting() const;

 private:
  friend Delayed after(double, std::function<void()>);
  std::shared_ptr<struct DelayedCall> call_;
};
Delayed after(double seconds, std::function<void()>);

/// Calls again and again on the main thread until it is stopped or destroyed.
class Timer {
 public:
  Timer() = default;
  Timer(double seconds, std::function<void()> tick) { start(seconds, std::move(tick)); }
  ~Timer() { stop(); }
  Timer(const Timer&) = delete;
  Timer& operator=(const Timer&) = delete;
  void start(double seconds, std::function<void()> tick);
  void stop();
  bool isRunning() const { return call_ != nullptr; }

 private:
  std::shared_ptr<struct DelayedCall> call_;
};

/// For workers that wait: false when the program quits meanwhile, then leave at once.
bool pause(double seconds);
bool isQuitting();
bool isTooLate();  // also for what a quit waits for

/// A worker that is going to wait for something other than the calls above holds one of these meanwhile:
/// another worker takes its place. `http::send` does it by itself.
class Waiting {
 public:
  Waiting();
  ~Waiting();
  Waiting(const Waiting&) = delete;
  Waiting& operator=(const Waiting&) = delete;
};

/// Ends every wait, gives the jobs a few seconds to finish, joins the threads. Called once, before main returns.
/// Ends the program with this code if a worker is stuck for good.
void stopTasks(int code);

/// Time as the calls above count it: seconds from a clock that only goes forward.
double now();

/// Tests drive time by hand: from then on it stands still but for `advance`, which runs on the main thread
/// everything that comes due, in order, and wakes the workers whose pause has ended.
namespace clock {
void useManual(bool);
void advance(double seconds);
}  // namespace clock

template <class Job, class Then>
void work(Job job, Then then) {
  using Result = std::invoke_result_t<Job&>;
  work(std::function<void()>(
      [job = std::make_shared<Job>(std::move(job)), then = std::make_shared<Then>(std::move(then))] {
        if constexpr (std::is_void_v<Result>) {
          (*job)();
          onMain([then] { (*then)(); });
        } else {
          auto result = std::make_shared<Result>((*job)());
          onMain([then, result] { (*then)(std::move(*result)); });
        }
      }));
}

}  // namespace kit
