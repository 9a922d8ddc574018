#include "shell/start_up.h"

#include <array>

#include "camera/open.h"
#include "core/app_state.h"
#include "core/cached_lists.h"
#include "core/image_file_manager.h"
#include "core/image_net_manager.h"
#include "core/location_finder.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "core/uncaught_exception_handler.h"
#include "effects/open.h"
#include "kit/device.h"
#include "kit/push.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "protocol/properties.h"
#include "screens/open.h"
#include "settings/open.h"
#include "shell/advertisement_datas.h"
#include "shell/heartbeat.h"
#include "shell/launch_ad.h"
#include "shell/lifecycle.h"
#include "shell/main_screens.h"
#include "shell/notifications.h"
#include "shell/routes.h"
#include "shell/zr_first_ad_view_controller.h"

namespace shell {
namespace {

void readVoiceLimits() {
  const QJsonValue limits = QJsonValue::fromVariant(lists::read(lists::voiceLimits));
  const auto limit = [&](const char* key) {
    const int seconds = reply::integer(limits, key);
    return seconds > 0 ? seconds : 30;
  };
  appState().photoAudioLength = limit("photo_audio_length");
  appState().commentAudioLength = limit("comment_audio_length");
}

void checkNetwork() {
  if (kit::network() != kit::Network::None) return;
  screens::showAlert(kit::localized("TKN_APPLICATION_NETWORKINVALID"),
                     kit::localized("TKN_APPLICATION_NETWORKDISCONNECTED"), kit::localized("TKN_OK"));
}

/// They depend on the place.
void loadAdvertisements() {
  const auto load = [] { AdvertisementDatas::sharedAdvertisementData().loadData(); };
  static std::shared_ptr<void> watching;
  watching = ZRLocationFinder::sharedZRLocationFinder().watch(load);
  load();
}

void tidyCaches() {
  constexpr double fewMegabytes = 55;
  ImageNetManager& pictures = ImageNetManager::sharedImageNetManager();
  if (pictures.checkClearAll() || ZRAppState::availableMemory() < fewMegabytes)
    pictures.clearImageNetCacheDirectoryAll();
  if (pictures.checkClearBig()) pictures.clearImageNetCacheDirectory();
  ImageFileManager::sharedImageFileManager().clearImageDirectory();
}

void readModes() {
  ZRPreferenceManager& stored = preferences();
  if (stored.getViewMode().isNull()) stored.setViewMode("1");
  if (stored.getSaveMode().isNull()) stored.setSaveMode("1");
  if (stored.getStringWithKey("locationMemory").isNull()) stored.setStringWithKey("YES", "locationMemory");
  session().viewmode = stored.getViewMode().toInt();
  session().savePic = stored.getSaveMode().toInt();
}

/// Over the launch screen, which logs in or asks for it once the guide has gone.
void greetNewUser(kit::Navigation& stack) {
  const QString first = preferences().getFirstInstall();
  if (!first.isNull() && first != "TRUE") return;
  preferences().setFirstInstall("False");
  stack.push(settings::makeNewUserGuide(), false);
}

void showAdvertisement(kit::Navigation& stack) {
  const QJsonObject advertisement = dueShowAD();
  if (advertisement.isEmpty()) return;
  stack.push(std::make_shared<ZRFirstADViewController>(advertisement), false);
  kit::Window::main()->setStatusBand(false);
}

void startState() {
  ZRAppState& now = appState();
  now.readDevice();
  now.bolSendToken = true;
  now.badgeNum = kit::push::badge();
  now.lastLaunch = now.lastGetAD = QDateTime::currentDateTime();
  readVoiceLimits();
  readModes();
}

}  // namespace

std::shared_ptr<void> startApp(kit::Navigation& stack, const Call& call) {
  ZRUncaughtExceptionHandler::setDefaultHandler(Properties::getHTTPUserAgent());
  startState();
  const std::array running{followLifecycle(), kit::push::onPush(didReceiveRemoteNotification), timerOnline()};
  checkPush(call.push, true);
  openURL(call.link);

  greetNewUser(stack);
  showAdvertisement(stack);
  kit::onceShown([] {  // what can wait until there is something to see
    checkNetwork();
    registerForNotifications();
    loadAdvertisements();
    kit::work(tidyCaches);
    effects::loadFilterData();
    kit::after(1.5, camera::loadImage);
    setIdentify();
  });
  return std::make_shared<std::remove_const_t<decltype(running)>>(running);
}

void answerCall(const Call& call) {
  kit::Window* window = kit::Window::main();
  if (!window) return;
  checkPush(call.push, false);
  openPushedPost();
  openURL(call.link);
  window->show();
  window->raise();
  window->requestActivate();
}

}  // namespace shell
