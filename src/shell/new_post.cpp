#include "camera/open.h"
#include "core/account.h"
#include "core/app_state.h"
#include "feed/open.h"
#include "posting/open.h"
#include "screens/open.h"
#include "shell/open.h"
#include "shell/struct_view_controller.h"

// From the button in the middle to a post in the upload queue.

static void openCamera(const camera::Start& start) {
  screens::silence();
  camera::openCamera(start);
}

void StructViewController::action_go2CameraVC() { openCamera({}); }
void StructViewController::cameraFromFile() { openCamera({.fromFile = true}); }

void shell::uploadStatus(const QVariantMap& entry) {
  constexpr double timeToFreeMemory = 1.2;
  posting::addQueueData(entry);
  kit::after(std::exchange(appState().memoryWarning, false) ? timeToFreeMemory : 0,
             [login = account::generation()] {
               if (account::isCurrent(login)) feed::go2Uploads();
             });
}
