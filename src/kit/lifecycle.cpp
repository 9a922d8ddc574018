#include "kit/lifecycle.h"

#include <QGuiApplication>
#include <QWindow>

#include "kit/events.h"

namespace kit {
namespace {

enum class State { Active, Inactive, Background };

State stateOf(const QWindow& window) {
  if (window.visibility() == QWindow::Minimized) return State::Background;
  return QGuiApplication::applicationState() == Qt::ApplicationActive ? State::Active : State::Inactive;
}

void tellChange(State from, State to) {
  if (from == State::Active) tellLifecycle(Lifecycle::ResignActive);
  if (to == State::Background) tellLifecycle(Lifecycle::Background);
  if (from == State::Background) tellLifecycle(Lifecycle::Foreground);
  if (to == State::Active) tellLifecycle(Lifecycle::Active);
}

}  // namespace

void followLifecycle(QWindow& window) {
  const auto update = [&window, last = std::make_shared<State>(State::Inactive)] {
    const State now = stateOf(window);
    const State before = std::exchange(*last, now);
    if (before != now) tellChange(before, now);
  };
  QObject::connect(&window, &QWindow::visibilityChanged, &window, update);
  QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, &window, update);
  QObject::connect(qGuiApp, &QCoreApplication::aboutToQuit, &window, [] { tellLifecycle(Lifecycle::Terminate); });
}

}  // namespace kit
