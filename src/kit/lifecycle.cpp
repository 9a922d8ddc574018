#include "kit/lifecycle.h"

#include <unistd.h>

#include <QGuiApplication>
#include <QScreen>
#include <QWindow>
#include <vector>

#include "kit/events.h"
#include "kit/files.h"
#include "kit/view.h"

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

void fitDisplay() {
  constexpr double frame = 40;  // what a desktop puts around a window
  constexpr auto scale = "QT_SCALE_FACTOR", done = "KIT_FITTED";
  const QScreen* screen = QGuiApplication::primaryScreen();
  const double room = screen ? screen->availableGeometry().height() - frame - 1 : 0;
  if (room <= 0 || room >= tallScreen || qEnvironmentVariableIsSet(done)) return;
  const double before = qEnvironmentVariable(scale, "1").toDouble();
  qputenv(scale, QByteArray::number((before > 0 ? before : 1) * room / tallScreen));  // read only at the start
  qputenv(done, "1");
  QList<QByteArray> words = readFile("/proc/self/cmdline").split('\0');  // Qt has taken its own out of main's
  words.removeLast();
  std::vector<char*> arguments;
  for (QByteArray& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  execv("/proc/self/exe", arguments.data());
}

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
