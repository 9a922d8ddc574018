#include "effects/grip.h"

#include <QKeyEvent>
#include <QLineF>
#include <QWheelEvent>
#include <cmath>

namespace effects {

bool Grip::touch(const kit::Touch& touch) {
  using Phase = kit::Touch::Phase;
  const kit::Touch before = std::exchange(last_, touch);
  constexpr double slack = 4;  // points a finger that only taps may slip
  stays_ = stays_ && !touch.second && QLineF(start_, touch.position).length() < slack;
  if (touch.phase == Phase::Began) {
    stays_ = true;
    start_ = touch.position;
    if (on_grasp) on_grasp();
  } else if (touch.phase != Phase::Moved) {
    if (on_release) on_release();
    if (on_tap && stays_ && touch.phase == Phase::Ended) on_tap();
  } else if (on_change && touch.second && before.second) {
    const QLineF was(before.position, *before.second), is(touch.position, *touch.second);
    const double turn = std::remainder(was.angle() - is.angle(), 360);  // lines count theirs the other way round
    on_change({is.center() - was.center(), is.length() / std::max(was.length(), 1.0), turn});
  } else if (on_change && !touch.second && !before.second) {
    on_change({touch.position - before.position});
  }
  return true;
}

void Grip::step(const Change& change) {
  if (!releasing_.isWaiting() && on_grasp) on_grasp();
  if (on_change) on_change(change);
  releasing_.cancel();
  releasing_ = kit::after(0.4, [this, alive = weak_from_this()] {
    const auto held = alive.lock();
    if (held && on_release) on_release();
  });
}

void Grip::wheelEvent(QWheelEvent* event) {
  const QPoint by = event->angleDelta();
  const double notches = (by.y() ? by.y() : by.x()) / 120.0;  // some systems lay the wheel across with Shift
  event->accept();
  step(event->modifiers() & Qt::ShiftModifier ? Change{.turn = 5 * notches}
                                              : Change{.scale = std::pow(1.08, notches)});
}

bool Grip::key(const QKeyEvent& event) {
  static const QHash<int, Change> steps = {{Qt::Key_Left, {{-4, 0}}},
                                           {Qt::Key_Right, {{4, 0}}},
                                           {Qt::Key_Up, {{0, -4}}},
                                           {Qt::Key_Down, {{0, 4}}},
                                           {Qt::Key_Plus, {.scale = 1.08}},
                                           {Qt::Key_Equal, {.scale = 1.08}},
                                           {Qt::Key_Minus, {.scale = 1 / 1.08}},
                                           {Qt::Key_Comma, {.turn = -5}},
                                           {Qt::Key_Period, {.turn = 5}}};
  const auto found = steps.find(event.key());
  if (found == steps.end()) return false;
  step(*found);
  return true;
}

}  // namespace effects
