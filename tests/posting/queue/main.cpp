#include <QFile>
#include <QGuiApplication>
#include <QTimer>
#include <cstdio>

#include "core/account.h"
#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/files.h"
#include "kit/tasks.h"
#include "posting/draft.h"
#include "posting/upload_queue_manager.h"

namespace {

void say(const char* word) {
  std::puts(word);
  std::fflush(stdout);
}

/// Photographs, films and photographs with voices in turn, each under a caption of its own.
void give(int number, const QString& film, const QString& voice) {
  ImageFileManager& files = ImageFileManager::sharedImageFileManager();
  Draft draft;
  draft.caption = QString("Post %1").arg(number);
  QString name;
  if (number % 3 == 0) {
    const QString path = files.getNextVideoPath();
    QFile::copy(film, path);
    name = files.getCurrentUploadImageIndex();
    draft.from.video_length = 6;
  } else {
    draft.from.okImage = QImage(640, 640, QImage::Format_RGB32);
    draft.from.okImage.fill(QColor::fromHsv(number * 30, 200, 200));
    name = files.keepForUpload(draft.from.okImage);
    if (number % 3 == 1) {
      draft.from.recordSeconds = 3;
      kit::writeFile(files.recordingPath(name), kit::readFile(voice));
    }
  }
  UploadQueueManager::shareQueueManager().addQueueData(draft.entry(name), UploadDataObj::Waiting);
}

}  // namespace

/// queue-client HOME SERVER USER SESSION [POSTS FILM VOICE]: tries until everything has arrived. With "leaves" at
/// the end its user logs out instead; with "returns" they log in, and try nothing again themselves.
int main(int count, char** words) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QGuiApplication application(count, words);
  const QStringList given = application.arguments();
  const auto logIn = [&given] {
    session().userID = given[3];
    session().sessionID = given[4];
  };
  const bool leaves = given.last() == "leaves", returns = given.last() == "returns";
  kit::setHome(given[1]);
  preferences().setJsonServer(given[2]);
  if (!returns) logIn();

  // The phone's pauses pass ten times as fast.
  kit::clock::useManual(true);
  QTimer clock;
  QObject::connect(&clock, &QTimer::timeout, [] { kit::clock::advance(0.1); });
  clock.start(10);

  UploadQueueManager& queue = UploadQueueManager::shareQueueManager();
  for (int number = 1; number <= given.value(5).toInt(); ++number) give(number, given[6], given[7]);
  if (leaves) account::changeAccount();
  if (returns) account::changeAccount(logIn);
  say("ready");
  QTimer tries;
  QObject::connect(&tries, &QTimer::timeout, [&] {
    if (leaves) return;
    if (queue.uploadQueue().empty()) return QCoreApplication::quit();
    if (!returns) queue.statrAllTask();
  });
  tries.start(20);
  kit::stopTasks(QGuiApplication::exec());
}
