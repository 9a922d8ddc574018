#include <QCommandLineParser>
#include <QDir>
#include <QFileInfo>
#include <QGuiApplication>
#include <QLoggingCategory>
#include <QPainter>
#include <QQuickWindow>
#include <QTemporaryDir>

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "effects/open.h"
#include "feed/open.h"
#include "kit/camera.h"
#include "kit/contacts.h"
#include "kit/device.h"
#include "kit/files.h"
#include "kit/look.h"
#include "kit/photo_album.h"
#include "kit/sound_recorder.h"
#include "kit/tasks.h"
#include "login/zr_first_shown_controller.h"
#include "shell/connect.h"
#include "tests/support/scenes.h"
#include "tests/support/standin.h"
#include "tools/screens.h"

namespace {

/// Once nothing changes on it any more, or for good.
QImage restedPicture(support::Walk& walk) {
  walk.rest();
  QImage last;
  for (int looks = 0, same = 0; looks < 60 && same < 8; ++looks) {
    walk.until([steps = 0]() mutable { return ++steps > 30; });
    const QImage now = walk.window().picture();
    same = now == std::exchange(last, now) ? same + 1 : 0;
  }
  return last;
}

/// The client starts afresh for each screen, so that none depends on another.
QImage take(const MainScreen& screen, const QString& language, bool isMember) {
  if (!isMember) account::changeAccount();
  if (!isMember) preferences().setAutoLogin(false);
  preferences().setNoFirstRunInVersion7(true);  // a newcomer's question would cover the feed
  preferences().setShowSendTextView(false);
  support::Walk walk(std::make_shared<ZRFirstShownController>(), language);
  if (isMember) walk.until([] { return !feed::eventid().isNull(); });
  for (const Step& step : screen.steps) {
    walk.rest();
    step(walk);
  }
  return restedPicture(walk);
}

/// All of them, side by side under their names.
QImage contactSheet(const std::vector<std::pair<QString, QImage>>& pictures) {
  constexpr int columns = 8, width = 320, height = 568, gap = 20, name = 30;
  const int rows = (int(pictures.size()) + columns - 1) / columns;
  QImage sheet(columns * (width + gap) + gap, rows * (height + name + gap) + gap, QImage::Format_RGB32);
  sheet.fill(kit::look::hint);
  QPainter painter(&sheet);
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  for (int i = 0; i < int(pictures.size()); ++i) {
    const QRect place(gap + i % columns * (width + gap), gap + i / columns * (height + name + gap), width, name);
    painter.drawText(place, Qt::AlignVCenter, pictures[size_t(i)].first);
    painter.drawImage(place.topLeft() + QPoint(0, name),
                      pictures[size_t(i)].second.scaledToWidth(width, Qt::SmoothTransformation));
  }
  return sheet;
}

}  // namespace

/// Saves the screen that the file is named after, or every one into the folder.
static bool savePictures(const QString& target, const QString& language) {
  const QFileInfo wanted(target);
  const bool isFolder = wanted.suffix().isEmpty();
  QDir().mkpath(isFolder ? target : wanted.path());
  std::vector<std::pair<QString, QImage>> taken;
  const auto takeAll = [&](const std::vector<MainScreen>& screens, bool areMembers) {
    for (const MainScreen& screen : screens) {
      if (!isFolder && screen.name != wanted.baseName()) continue;
      taken.emplace_back(screen.name, take(screen, language, areMembers));
      taken.back().second.save(isFolder ? target + '/' + screen.name + ".png" : target, nullptr, 88);
    }
  };
  takeAll(strangersScreens, false);
  take({{}, enter}, language, false);
  takeAll(membersScreens, true);
  return isFolder ? contactSheet(taken).save(target + "/all.png") : !taken.empty();
}

int main(int count, char** words) {
  QLoggingCategory::setFilterRules("*.info=false");
  QTemporaryDir home;
  qputenv("XDG_RUNTIME_DIR", home.path().toUtf8());
  QQuickWindow::setGraphicsApi(QSGRendererInterface::Software);
  QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts);
  QGuiApplication application(count, words);
  kit::setHome(home.path());
  kit::album::setFolder(home.filePath("album"));
  shell::connectRooms();
  kit::setMicrophone(kit::makeToneMicrophone());
  kit::setCamera(kit::makeStillCamera(photograph(scenes[0], 1400)));

  effects::loadFilterData();

  QCommandLineParser options;
  options.addOption({"language", "en or zh-Hans.", "language", "en"});
  options.addOption({"height", "Height of the screen in points.", "points", "568"});
  options.process(application);
  kit::device().screenHeight = options.value("height").toDouble();
  bool isDone = false;
  {
    support::Standin server;
    preferences().setJsonServer(server.url());
    kit::setContactsFolder(server.contacts());
    session().viewmode = 1;  // large photographs
    isDone = savePictures(options.positionalArguments().value(0), options.value("language"));
  }
  kit::stopTasks(isDone ? 0 : 1);
  return isDone ? 0 : 1;
}
