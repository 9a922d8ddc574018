#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace kit {

class View;

enum class Curve { EaseInOut, EaseIn, EaseOut, Linear };

/// Runs the changes, and moves every frame, transform, alpha, background and scroll offset they set from
/// where it is now to where they put it. A later animation of the same value takes over from the picture
/// then on the screen; `done` always comes once, with false when it was taken over or the view went away.
void animate(double seconds, std::function<void()> changes, std::function<void(bool finished)> done = {});
void animate(double seconds, double delay, Curve, std::function<void()> changes,
             std::function<void(bool finished)> done = {});

/// Scales a view through the given sizes in equal steps, as a card springs in.
void spring(View&, std::vector<double> scales, double seconds, std::function<void()> done = {});

/// Turns a view for ever, or until stopped.
void spin(View&, double secondsPerTurn);
void stopAnimations(View&);

/// For a view that keeps a value of its own, such as a scroll offset. Inside `animate`, `step` is called before
/// each frame with the share of the way gone (0 to 1, by the curve), and the answer is true; outside, nothing is
/// kept and the answer is false. `what` tells the view's values apart: a new animation of one ends the older.
bool animateValue(View& owner, const void* what, std::function<void(double share)> step);

/// Calls `step` before each frame with the seconds since the last one, until it answers false or the view goes.
void eachFrame(View& owner, std::function<bool(double seconds)> step);

/// The changes inside happen at once, also within an animation.
void withoutAnimation(const std::function<void()>& changes);

}  // namespace kit
