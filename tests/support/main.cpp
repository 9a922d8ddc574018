#include <gmock/gmock.h>

#include <QGuiApplication>
#include <QQuickWindow>
#include <QTemporaryDir>

#include "kit/files.h"
#include "kit/photo_album.h"
#include "kit/tasks.h"

// Every test program has an event loop, a window system without a screen, and a home and an album of its own.
int main(int count, char** arguments) {
  if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("QT_SCALE_FACTOR", "2");
  QTemporaryDir home;
  qputenv("XDG_RUNTIME_DIR", home.path().toUtf8());
  QQuickWindow::setGraphicsApi(QSGRendererInterface::Software);
  QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts);
  QGuiApplication application(count, arguments);
  kit::setHome(home.path());
  kit::album::setFolder(home.filePath("album"));
  testing::InitGoogleMock(&count, arguments);
  const int result = RUN_ALL_TESTS();
  kit::stopTasks(result);
  return result;
}
