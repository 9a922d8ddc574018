#include <QGuiApplication>
#include <QQuickWindow>
#include <QTemporaryDir>

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "feed/open.h"
#include "kit/files.h"
#include "kit/tasks.h"
#include "kit/window.h"
#include "login/zr_first_shown_controller.h"
#include "records/place_data_object.h"
#include "screens/paged_list.h"
#include "shell/struct_view_controller.h"
#include "tests/support/standin.h"
#include "tests/support/walk.h"

/// The list of posts, somewhere on the screen.
static PagedList* findList(kit::View& view) {
  if (auto* list = dynamic_cast<PagedList*>(&view)) return list;
  for (const auto& below : view.subviews())
    if (PagedList* list = findList(*below)) return list;
  return nullptr;
}

/// To the boats at sunset, with their caption clear of the camera button.
static void scrollToBoats(PagedList& list) {
  for (int row = 0; row < int(list.cellDataArray().size()); ++row) {
    const auto post = std::dynamic_pointer_cast<PlaceDataObject>(list.cellDataArray()[size_t(row)]);
    if (post && post->_title.contains("收船了")) list.setOffset({0, list.rowRect({row, 0}).top() - 10});
  }
}

/// The client with the demonstration network, as far as the feed; null: it didn't get there.
static QImage takePicture() {
  support::Standin server;
  preferences().setJsonServer(server.url());
  session().viewmode = 1;  // large photographs
  support::Walk walk(std::make_shared<ZRFirstShownController>());
  walk.type("E-mail, phone or name", "lin");
  walk.type("Password", "quarvo1");
  walk.tap("Log in");
  if (!walk.reaches("StructViewController") || !walk.until([] { return !feed::eventid().isNull(); })) return {};
  PagedList* list = findList(*shell::structViewController()->navController->view());
  if (!list) return {};
  scrollToBoats(*list);
  walk.until([frames = 0]() mutable { return ++frames > 600; });  // every photograph has come
  return walk.window().picture();
}

int main(int count, char** words) {
  QTemporaryDir home;
  QQuickWindow::setGraphicsApi(QSGRendererInterface::Software);
  QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts);
  QGuiApplication application(count, words);
  kit::setHome(home.path());
  const int result = takePicture().save(application.arguments().value(1), "jpg", 88) ? 0 : 1;
  kit::stopTasks(result);
  return result;
}
