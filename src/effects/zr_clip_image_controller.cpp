#include "effects/zr_clip_image_controller.h"

#include "core/app_state.h"
#include "core/image_file_manager.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "screens/busy.h"
#include "screens/open.h"

using namespace effects;

constexpr double side = kit::screenWidth;

ZRClipImageController::ZRClipImageController(Clip clip) : clip_(std::move(clip)) {
  leavable = false;  // a finger that moves the picture from the left edge doesn't leave
}

void ZRClipImageController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(kit::localized("TKN_CLIP_TITLE"));
  initLeftButton();
  getRightBtnOnlyWithTitle(kit::localized("TKN_EDIT_NEXT"))->takesReturn = true;

  const QRectF place(0, barBottom + (view()->height() - barBottom - side) / 2, side, side);
  picture_ = view()->add<kit::ImageView>(place);
  picture_->setBackground(kit::look::hairline);
  const auto hint = view()->add<kit::Label>(QRectF(10, place.bottom() + 12, side - 20, 20),
                                            kit::localized("TKN_CLIP_HINT"), kit::font(12), kit::look::secondText);
  hint->setAlignment(Qt::AlignHCenter);
  view()->addSubview(makeCutter(place, clip_.originImage.size(), cut_, [this](const Cut& cut) {
    cut_ = cut;
    show();
  }));
  screens::work(
      *this, [picture = clip_.originImage] { return reduced(picture); },
      [this](const QImage& small) {
        small_ = small;
        show();
      });
}

void ZRClipImageController::show() {
  shown_.want([picture = small_, cut = cut_] { return cutOut(picture, cut, int(2 * side)); },
              [this](const QImage& part) { picture_->setImage(part); });
}

void ZRClipImageController::back() {
  leavable = true;
  ZRController::back();
}

void ZRClipImageController::rightClick() {
  const auto crop = [clip = clip_, cut = cut_, most = int(appState().cameraEffectW)] {
    profile::AvatarPreview crop{.img = cutOut(clip.originImage, cut, most),
                                .typeImage = clip.typeBack,
                                .avatarDelegate = clip.delegateOther};
    if (clip.opType == 1) crop.upload = ImageFileManager::sharedImageFileManager().keepForUpload(crop.img);
    return crop;
  };
  screens::busy(*this, crop, [this](const profile::AvatarPreview& crop) { handOver(crop); });
}

void ZRClipImageController::handOver(const profile::AvatarPreview& crop) {
  const bool isUpload = clip_.opType == 1;
  if (crop.img.isNull() || (isUpload && crop.upload.isNull()))
    return screens::showToast(kit::localized("TKN_CLIP_FAILED"));
  if (isUpload)
    profile::openAvatarPreview(crop);
  else if (clip_.done)
    clip_.done(crop.img);
}
