#include "measures/measures.h"

#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QLoggingCategory>
#include <QProcess>
#include <QQuickWindow>
#include <QTemporaryDir>
#include <algorithm>
#include <numeric>

#include "core/picture_decoder.h"
#include "kit/files.h"
#include "kit/picture.h"
#include "kit/tasks.h"
#include "resources/resources.h"
#include "shell/connect.h"

namespace measures {

static bool allMet = true;

double timeOf(const std::function<void()>& work) {
  QElapsedTimer timer;
  timer.start();
  work();
  return double(timer.nsecsElapsed()) * 1e-9;
}

double frameOf(QQuickWindow& window, const std::function<void()>& change) {
  const double time = timeOf([&] {
    change();
    QEvent draw(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(&window, &draw);
  });
  QCoreApplication::processEvents();
  return time;
}

/// The mean, so that what happens now and then counts too, but without the slowest few: those are the machine's.
static double typical(Times times) {
  std::ranges::sort(times);
  const auto end = times.end() - long(times.size() + 19) / 20;
  return std::accumulate(times.begin(), end, 0.0) / double(end - times.begin());
}

void report(const char* name, const Times& ours, const Times& reference, double goal) {
  report(name, typical(ours) * 1e3, typical(reference) * 1e3, "ms", goal);
}

void report(const char* name, double ours, double reference, const char* unit, double goal) {
  const double ratio = ours / reference;
  const bool met = ratio <= goal;
  allMet = allMet && met;
  std::printf("%-38s %9.3f %-2s %9.3f %-2s %6.2f  %s %.1f\n", name, ours, unit, reference, unit, ratio,
              met ? "within" : "OVER", goal);
  std::fflush(stdout);
}

QByteArray photograph(int width, int number) {
  static const QFileInfoList files =
      QDir("/usr/share/backgrounds/mate/nature").entryInfoList({"*.jpg"}, QDir::Files);
  if (files.isEmpty()) qFatal("There are no photographs; mate-backgrounds has them");
  const QImage whole(files[number % files.size()].filePath());
  const QImage square = whole.copy(0, 0, whole.height(), whole.height());
  return core::encodeJpeg(square.scaledToWidth(width, Qt::SmoothTransformation), 85);
}

}  // namespace measures

using namespace measures;

constexpr std::pair<const char*, void (*)()> all[] = {{"list", measureList},
                                                      {"feed", measureFeed},
                                                      {"memory", measureMemory},
                                                      {"start", measureStart},
                                                      {"photograph", measurePhotograph},
                                                      {"setting", measureSetting},
                                                      {"commands", measureCommands},
                                                      {"caption", measureCaption},
                                                      {"friends", measureFriends},
                                                      {"filters", measureFilters},
                                                      {"post", measurePost},
                                                      {"conversation", measureConversation}};

static void run(const QString& wanted) {
  QTemporaryDir home;
  kit::setHome(home.path());
  resources::install();
  shell::connectRooms();
  for (const auto& [name, measure] : all)
    if (wanted == name) measure();
  kit::stopTasks(allMet ? 0 : 1);
}

/// Arguments choose measures by their names: `./bench list start`. Each has a process of its own, so that none
/// finds the machine's memory as another left it.
int main(int count, char** words) {
  kit::keepPictureMemory();  // as the client does
  const QTemporaryDir runtime;
  qputenv("XDG_RUNTIME_DIR", runtime.path().toUtf8());
  QQuickWindow::setGraphicsApi(QSGRendererInterface::Software);
  QGuiApplication application(count, words);
  QLoggingCategory::setFilterRules("*.debug=false\n*.info=false");

  const QStringList chosen = application.arguments().mid(1);
  if (chosen.value(0) == "--here") {
    run(chosen.value(1));
    return allMet ? 0 : 1;
  }
  for (const QString& name : chosen)
    if (std::ranges::none_of(all, [&](const auto& each) { return name == each.first; })) {
      std::fprintf(stderr, "There is no measure \"%s\".\n", qPrintable(name));
      return 1;
    }
  std::printf("%-38s %12s %12s %6s  %s\n", "", "ours", "reference", "ratio", "goal");
  std::fflush(stdout);
  for (const auto& [name, measure] : all)
    if (chosen.isEmpty() || chosen.contains(name))
      allMet = QProcess::execute(application.applicationFilePath(), {"--here", name}) == 0 && allMet;
  std::puts(allMet ? "All goals are met." : "Not all goals are met.");
  return allMet ? 0 : 1;
}
