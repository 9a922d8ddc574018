#include "camera/open.h"

#include "camera/zr_ca_image_process_controller.h"
#include "camera/zr_image_take_view_controller.h"
#include "core/preference_manager.h"
#include "screens/open.h"

namespace camera {

/// How it opened last time, "1" without a camera and "2" with one: people are told once that there is none.
static const QString stateKey = "opencamerastate";

void openCamera(const Start& start) {
  using Side = kit::Camera::Side;
  const bool isThere = kit::camera().isThere(Side::Back) || kit::camera().isThere(Side::Front);
  const QString state = isThere ? "2" : "1";
  const bool isNews = preferences().getStringWithKey(stateKey) != state;
  if (isNews) preferences().setStringWithKey(state, stateKey);
  if (isThere) return screens::push(std::make_shared<ZRCaImageProcessController>(start), false);
  screens::push(std::make_shared<ZRImageTakeViewController>(start, isNews), false);
}

void loadImage() {
  kit::work([] { effects::filters(); });
}

}  // namespace camera
