#include "core/app_state.h"

#include <array>

#include "kit/device.h"

ZRAppState& appState() {
  static ZRAppState state;
  return state;
}

double ZRAppState::getScreenHeight() { return kit::device().screenHeight; }
double ZRAppState::availableMemory() { return kit::freeMemoryMb(); }
bool ZRAppState::memoryWarm() const { return !bolInCamera && availableMemory() < 1.5; }

void ZRAppState::readDevice() {
  const kit::Device& device = kit::device();
  iosVersion = device.systemVersion.section('.', 0, 1).toFloat();
  iosPlatform = device.model;

  constexpr std::array smallScreens = {"i386", "iPod1,1", "iPhone1,1", "iPhone1,2", "iPhone2,1"};
  constexpr std::array slowCameras = {"iPhone3,1", "iPhone3,2", "iPhone3,3", "iPhone2,1", "iPod3,1", "iPod4,1"};
  const auto isOneOf = [this](const auto& models) {
    return std::find(models.begin(), models.end(), iosPlatform) != models.end();
  };
  screenSize = QString(isOneOf(smallScreens) ? "3" : "4");
  cameraEffectW = cameraEffectH = isOneOf(slowCameras) ? 616 : 1024;
}

void ZRAppState::forgetUser() {
  for (QString* count : {&good7Num, &at7Num, &comment7Num, &notify7Num, &fans7Num, &visitor}) *count = QString();
  fansDicApp.clear();
  badgeNum = 0;
  bolNotDoMessageCount = false;
}
