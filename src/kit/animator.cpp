#include "kit/animator.h"

#include <algorithm>
#include <cmath>

#include "kit/view.h"
#include "kit/window.h"

namespace kit {
namespace {

constexpr double frameTime = 1.0 / 60;

double curved(Curve curve, double x) {
  switch (curve) {
    case Curve::Linear:
      return x;
    case Curve::EaseIn:
      return x * x;
    case Curve::EaseOut:
      return x * (2 - x);
    case Curve::EaseInOut:
      return x * x * (3 - 2 * x);
  }
  return x;
}

}  // namespace

double Animator::Group::shareAt(double time) const {
  if (time >= begin + seconds) return 1;
  return time <= begin ? 0 : curved(curve, (time - begin) / seconds);
}

Animator& Animator::get() {
  static auto& only = *new Animator;  // views may outlive static data
  return only;
}

void Animator::run(double seconds, double delay, Curve curve, const std::function<void()>& changes,
                   std::function<void(bool)> done) {
  auto group = std::make_shared<Group>();
  group->begin = now() + delay;
  group->seconds = seconds;
  group->curve = curve;
  group->done = std::move(done);
  if (seconds + delay <= 0) {
    without(changes);
    end(group, true);
    return;
  }
  const auto outer = std::exchange(collecting_, group);
  const size_t outerResized = resized_.size();
  changes();
  for (size_t i = outerResized; i < resized_.size(); ++i)
    if (resized_[i]) resized_[i]->layoutIfNeeded();
  resized_.resize(outerResized);
  collecting_ = outer;
  after(delay + seconds, [this, group] {
    step();
    for (size_t i = moves_.size(); i-- > 0;)
      if (i < moves_.size() && moves_[i].group == group) takeOut(i, true);
    end(group, group->whole);
  });
  keepGoing();
}

void Animator::without(const std::function<void()>& changes) {
  const auto outer = std::exchange(collecting_, nullptr);
  changes();
  collecting_ = outer;
}

bool Animator::value(View& owner, const void* what, std::function<void(double)> step) {
  for (size_t i = moves_.size(); i-- > 0;)
    if (moves_[i].owner == &owner && moves_[i].what == what) {
      moves_[i].group->whole = false;
      takeOut(i, false);
      break;
    }
  if (!collecting_ || !owner.phoneWindow()) return false;
  ++collecting_->moving;
  moves_.push_back({&owner, what, std::move(step), collecting_});
  return true;
}

void Animator::takeOut(size_t index, bool toItsEnd) {
  const Move move = std::move(moves_[index]);
  moves_.erase(moves_.begin() + long(index));
  if (toItsEnd) move.step(1);
  if (--move.group->moving == 0 && !move.group->whole && move.group != collecting_) end(move.group, false);
}

/// Told from the event loop, so that a setter never runs its caller's next step inside itself.
void Animator::end(const std::shared_ptr<Group>& group, bool finished) {
  if (std::exchange(group->over, true) || !group->done) return;
  after(0, [done = std::move(group->done), finished] { done(finished); });
}

void Animator::layOutLater(View& resized) {
  if (collecting_) resized_.push_back(&resized);
}

void Animator::finish(View& owner, const void* what) {
  for (size_t i = moves_.size(); i-- > 0;)
    if (i < moves_.size() && moves_[i].owner == &owner && (!what || moves_[i].what == what)) {
      moves_[i].group->whole = false;
      takeOut(i, true);
    }
}

void Animator::stop(View& owner) {
  finish(owner);
  for (const auto& stepper : steppers_)
    if (stepper->owner == &owner && stepper->spins) {
      stepper->owner = nullptr;
      owner.showTransform(owner.transform());
    }
}

void Animator::spring(View& view, std::vector<double> scales, double seconds, std::function<void()> done) {
  if (scales.empty()) return;
  const auto grow = [&view, scales](double share) {
    const double at = share * double(scales.size() - 1);
    const size_t from = std::min(size_t(at), scales.size() - 1), to = std::min(from + 1, scales.size() - 1);
    const double scale = scales[from] + (scales[to] - scales[from]) * (at - double(from));
    view.showTransform(QTransform::fromScale(scale, scale));
  };
  without([&] { view.setTransform(QTransform::fromScale(scales.back(), scales.back())); });
  run(
      seconds, 0, Curve::Linear,
      [&] {
        if (value(view, view.transformKey(), grow)) grow(0);
      },
      [done = std::move(done)](bool) {
        if (done) done();
      });
}

void Animator::spin(View& view, double secondsPerTurn) {
  stop(view);
  steppers_.push_back(std::make_shared<Stepper>(
      &view,
      [&view, secondsPerTurn, begin = now()](double) {
        QTransform turned = view.transform();
        view.showTransform(turned.rotate(360 * std::fmod((now() - begin) / secondsPerTurn, 1.0)));
        return true;
      },
      now(), true));
  keepGoing();
}

void Animator::forget(View& gone) {
  std::replace(resized_.begin(), resized_.end(), &gone, static_cast<View*>(nullptr));
  for (const auto& stepper : steppers_)
    if (stepper->owner == &gone) stepper->owner = nullptr;
  for (size_t i = moves_.size(); i-- > 0;)
    if (i < moves_.size() && moves_[i].owner == &gone) {
      moves_[i].group->whole = false;
      takeOut(i, false);
    }
}

void Animator::eachFrame(View& owner, std::function<bool(double)> step) {
  steppers_.push_back(std::make_shared<Stepper>(&owner, std::move(step), now(), false));
  keepGoing();
}

void Animator::step() {
  const double time = now();
  // Steps may begin and end movements: only those that are there now, and still there when their turn comes.
  const auto moving = moves_;
  for (const Move& move : moving) {
    const auto same = [&](const Move& one) {
      return one.group == move.group && one.owner == move.owner && one.what == move.what;
    };
    if (time >= move.group->begin && std::any_of(moves_.begin(), moves_.end(), same))
      move.step(move.group->shareAt(time));
  }
  const auto steppers = steppers_;
  for (const auto& stepper : steppers) {
    if (!stepper->owner || time <= stepper->last) continue;
    const double passed = time - std::exchange(stepper->last, time);
    if (!stepper->step(passed)) stepper->owner = nullptr;
  }
  std::erase_if(steppers_, [](const auto& stepper) { return !stepper->owner; });
  if (!isRunning()) timer_.stop();
}

void Animator::keepGoing() {
  if (isRunning() && !timer_.isRunning()) timer_.start(frameTime, [this] { step(); });
}

void animate(double seconds, std::function<void()> changes, std::function<void(bool)> done) {
  Animator::get().run(seconds, 0, Curve::EaseInOut, changes, std::move(done));
}

void animate(double seconds, double delay, Curve curve, std::function<void()> changes,
             std::function<void(bool)> done) {
  Animator::get().run(seconds, delay, curve, changes, std::move(done));
}

bool animateValue(View& owner, const void* what, std::function<void(double)> step) {
  return !Animator::get().isIdle() && Animator::get().value(owner, what, std::move(step));
}

void eachFrame(View& owner, std::function<bool(double)> step) {
  Animator::get().eachFrame(owner, std::move(step));
}
void stopAnimations(View& view) { Animator::get().stop(view); }
void spin(View& view, double secondsPerTurn) { Animator::get().spin(view, secondsPerTurn); }
void spring(View& view, std::vector<double> scales, double seconds, std::function<void()> done) {
  Animator::get().spring(view, std::move(scales), seconds, std::move(done));
}
void withoutAnimation(const std::function<void()>& changes) { Animator::get().without(changes); }

}  // namespace kit
