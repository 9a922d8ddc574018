#include <QElapsedTimer>
#include <QProcess>
#include <QTemporaryDir>

#include "measures/measures.h"

/// From the start of the program until its first frame, which Qt itself tells of.
namespace measures {

static double firstFrame(const QString& program, const QString& home, const QString& runtime) {
  QProcess process;
  process.setReadChannel(QProcess::StandardError);
  QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
  environment.insert("QT_LOGGING_RULES", "qt.scenegraph.time.renderloop=true");
  for (const char* folder : {"HOME", "XDG_DATA_HOME", "XDG_CONFIG_HOME"}) environment.insert(folder, home);
  environment.insert("XDG_RUNTIME_DIR", runtime);
  environment.insert("QT_SCALE_FACTOR", "1");  // or the display is too small, and ours starts twice to fit it
  process.setProcessEnvironment(environment);

  QElapsedTimer timer;
  timer.start();
  process.start(program, {"--home", home, "--server", "http://127.0.0.1:9/"});
  QByteArray said;
  while (!said.contains("Frame rendered")) {
    if (!process.waitForReadyRead()) qFatal("%s shows nothing: %s", qPrintable(program), said.constData());
    said += process.readAll();
  }
  const double time = double(timer.nsecsElapsed()) * 1e-9;
  process.kill();
  process.waitForFinished();
  return time;
}

void measureStart() {
  QTemporaryDir home, runtime("/dev/shm/runtime-XXXXXX");  // in memory, as a desktop has it
  Times ours, empty;
  for (int i = 0; i < 20; ++i) {
    ours.push_back(firstFrame(BUILD_FOLDER "/quarvo", home.path(), runtime.path()));
    empty.push_back(firstFrame(BUILD_FOLDER "/empty-window", home.path(), runtime.path()));
  }
  report("start to first screen", ours, empty, 1.4);
}

}  // namespace measures
