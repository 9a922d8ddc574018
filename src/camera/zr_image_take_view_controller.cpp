#include "camera/zr_image_take_view_controller.h"

#include "camera/finish_controller.h"
#include "kit/dialogs.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/open.h"

void ZRImageTakeViewController::viewDidAppear(bool animated) {
  FullScreen::viewDidAppear(animated);
  if (std::exchange(choosing_, true)) return;
  if (!std::exchange(explains_, false)) return choose();
  kit::tell(kit::localized("TKN_CAMERA_NONE"), kit::localized("TKN_CAMERA_NONE_TEXT"),
            kit::guard(this, [this] { choose(); }));
}

void ZRImageTakeViewController::choose() {
  const auto chosen = [this](camera::Shot shot) {
    choosing_ = false;  // coming back here, one wants another
    shot.tag = start_.tag;
    if (!start_.effect.isEmpty()) shot.effect = start_.effect;
    screens::push(std::make_shared<camera::FinishController>(std::move(shot)), false);
  };
  camera::chooseFromAlbum(*this, kit::guard(this, chosen), kit::guard(this, [this] { back(); }));
}
