#include <QCommandLineParser>
#include <QGuiApplication>
#include <QJsonDocument>
#include <thread>

#include "core/app_state.h"
#include "kit/camera.h"
#include "kit/contacts.h"
#include "kit/device.h"
#include "kit/files.h"
#include "kit/instance.h"
#include "kit/lifecycle.h"
#include "kit/photo_album.h"
#include "kit/picture.h"
#include "kit/tasks.h"
#include "kit/text_layout.h"
#include "kit/window.h"
#include "login/zr_first_shown_controller.h"
#include "protocol/properties.h"
#include "resources/resources.h"
#include "shell/connect.h"
#include "shell/start_up.h"

namespace {

void describe(QCommandLineParser& options) {
  options.setApplicationDescription("Quarvo, for sharing photographs.");
  options.addHelpOption();
  options.addVersionOption();
  options.addOptions({{"server", "Talk to this server for as long as the client runs.", "url"},
                      {"language", "en or zh-Hans; otherwise the desktop's.", "language"},
                      {"height", "Height of the screen in points, 568 or 480.", "points"},
                      {"home", "Keep everything in this folder.", "folder"},
                      {"album", "Take photographs from this folder, not from the desktop's own.", "folder"},
                      {"camera", "Let the camera see this picture or film.", "file"},
                      {"contacts", "Take this .vcf file, or folder of them, for the address book.", "file"},
                      {"developer", "Log in as !!developer!! to choose the servers."},
                      {"push", "Deliver a notification, as JSON, as if it had been tapped.", "payload"}});
  options.addPositionalArgument("link", "Open this quarvovellic:// link, in the client that runs if there is one.",
                                "[link]");
}

void prepare(const QCommandLineParser& options) {
  kit::Device& device = kit::device();
  if (options.isSet("language")) device.language = options.value("language");
  if (options.isSet("height"))
    device.screenHeight =
        options.value("height").toDouble() > kit::shortScreen ? kit::tallScreen : kit::shortScreen;
  if (options.isSet("album")) kit::album::setFolder(options.value("album"));
  if (options.isSet("camera")) kit::setCamera(kit::makePlayedCamera(options.value("camera")));
  if (options.isSet("contacts")) kit::setContactsFolder(options.value("contacts"));
  if (options.isSet("server")) Properties::useServer(options.value("server"));
  appState().isDeveloper = options.isSet("developer");
  resources::install();
  shell::connectRooms();
}

shell::Call callOf(const QStringList& arguments) {
  QCommandLineParser options;
  describe(options);
  options.parse(arguments);
  return {options.positionalArguments().value(0),
          QJsonDocument::fromJson(options.value("push").toUtf8()).object()};
}

int run(const QStringList& arguments) {
  kit::Window window(kit::device().screenHeight);
  auto stack = std::make_shared<kit::Navigation>(std::make_shared<ZRFirstShownController>());
  window.setTitle("Quarvo");
  kit::followLifecycle(window);
  const auto running = shell::startApp(*stack, callOf(arguments));
  kit::findFonts();
  window.setRoot(stack);
  window.show();
  kit::onceShown([] { kit::work([] { kit::registerScheme("quarvovellic"); }); });
  return QGuiApplication::exec();
}

}  // namespace

int main(int count, char** words) {
  const std::jthread ahead([] {  // what takes longest, while the rest starts
    kit::findFonts();
    resources::readAhead();
  });
  kit::keepPictureMemory();
  QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts);  // for web pages
  QCoreApplication::setAttribute(Qt::AA_ForceRasterWidgets);  // films and the camera come as images, on any thread
  QGuiApplication application(count, words);
  QGuiApplication::setApplicationName("quarvo");
  QGuiApplication::setApplicationDisplayName("Quarvo");
  QGuiApplication::setApplicationVersion(kit::device().appVersion + '.' + kit::device().appBuild);
  QGuiApplication::setDesktopFileName("quarvo");

  const QStringList arguments = application.arguments();
  QCommandLineParser options;
  describe(options);
  options.process(application);
  kit::fitDisplay();
  if (options.isSet("home")) kit::setHome(options.value("home"));

  kit::Instance instance;
  instance.on_call = [](const QStringList& others) { shell::answerCall(callOf(others)); };
  if (!instance.begin(arguments)) return 0;
  kit::moveToDocuments({"imageData", "Recorders", "accountInfo.plist"});  // exist nowhere else
  prepare(options);
  const int result = run(arguments);
  instance.end();
  kit::stopTasks(result);
  return result;
}
