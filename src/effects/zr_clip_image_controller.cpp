#include "effects/zr_clip_image_controller.h"

#include "core/app_state.h"
#include "core/image_file_manager.h"
#include "effects/grip.h"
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
  getRightBtnOnlyWithTitle(kit::localized("TKN_EDIT_NEXT"));

  const QRectF place(0, 65 + (view()->height() - 65 - side) / 2, side, side);
  picture_ = view()->add<kit::ImageView>(place);
  picture_->setBackground(kit::look::hairline);
  const auto hint = view()->add<kit::Label>(QRectF(10, place.bottom() + 12, side - 20, 20),
                                            kit::localized("TKN_CLIP_HINT"), kit::font(12), kit::look::secondText);
  hint->setAlignment(Qt::AlignHCenter);
  const auto grip = view()->add<Grip>(place);
  grip->on_change = [this](const Grip::Change& change) {
    cut_ = moved(cut_, clip_.originImage.size(), change.by / side, change.scale);
    show();
  };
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
    const QImage part = cutOut(clip.originImage, cut, most);
    const bool kept =
        clip.opType != 1 || ImageFileManager::sharedImageFileManager().saveImageToUploadCache(part) == 1;
    return kept ? part : QImage();
  };
  screens::busy(*this, crop, [this](const QImage& part) { handOver(part); });
}

void ZRClipImageController::handOver(const QImage& crop) {
  if (crop.isNull()) return screens::showToast(kit::localized("TKN_CLIP_FAILED"));
  if (clip_.opType == 1)
    profile::openAvatarPreview({.img = crop, .typeImage = clip_.typeBack, .avatarDelegate = clip_.delegateOther});
  else if (clip_.done)
    clip_.done(crop);
}
