#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "kit/animation.h"
#include "kit/tasks.h"

namespace kit {

/// Everything that moves on the main thread. Values are told apart by their owner and an address in it.
class Animator {
 public:
  static Animator& get();

  bool isIdle() const { return !collecting_ && moves_.empty(); }  // a setter need not ask anything further
  bool value(View& owner, const void* what, std::function<void(double)> step);
  void eachFrame(View& owner, std::function<bool(double)> step);
  void spring(View&, std::vector<double> scales, double seconds, std::function<void()> done);
  void spin(View&, double secondsPerTurn);
  void run(double seconds, double delay, Curve, const std::function<void()>& changes,
           std::function<void(bool)> done);
  void without(const std::function<void()>& changes);

  void layOutLater(View& resized);                       // its subviews move along with it
  void finish(View& owner, const void* what = nullptr);  // at once to where they were heading; null: all
  void stop(View& owner);                                // the same, and it no longer spins
  void forget(View& gone);
  void step();  // puts everything where it is by now
  bool isRunning() const { return !moves_.empty() || !steppers_.empty(); }

 private:
  struct Group {
    double begin = 0, seconds = 0;
    Curve curve = Curve::EaseInOut;
    std::function<void(bool)> done;
    int moving = 0;
    bool whole = true, over = false;  // no value was taken over; `done` is on its way
    double shareAt(double time) const;
  };
  struct Move {
    View* owner;
    const void* what;
    std::function<void(double)> step;
    std::shared_ptr<Group> group;
  };
  struct Stepper {
    View* owner;
    std::function<bool(double)> step;
    double last;
    bool spins;
  };
  void end(const std::shared_ptr<Group>&, bool finished);
  void takeOut(size_t move, bool toItsEnd);
  void keepGoing();

  std::vector<Move> moves_;
  std::vector<std::shared_ptr<Stepper>> steppers_;
  std::shared_ptr<Group> collecting_;
  std::vector<View*> resized_;
  Timer timer_;
};

}  // namespace kit
