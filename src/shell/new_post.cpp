#include "camera/open.h"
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

void StructViewController::uploadStatus(const QVariantMap& entry) {
  constexpr double timeToFreeMemory = 1.2;
  feed::deleteOldUpload();
  kit::after(std::exchange(memoryWarning_, false) ? timeToFreeMemory : 0, [who = weak_from_this(), this, entry] {
    if (who.lock()) showUploadProcess(entry);
  });
}

void StructViewController::showUploadProcess(const QVariantMap& entry) {
  feed::go2FollowedView();
  const bool waits = posting::isUploadingPic();
  posting::addQueueData(entry, !waits);
  if (waits) feed::showGotoQueue(entry);
}

void shell::uploadStatus(const QVariantMap& entry) {
  if (const auto main = structViewController()) main->uploadStatus(entry);
}
