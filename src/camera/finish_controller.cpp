#include "camera/finish_controller.h"

#include <QBuffer>

#include "core/app_state.h"
#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/animation.h"
#include "kit/files.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "posting/open.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"

namespace camera {

/// Takes back what waits to be uploaded under a number.
static void forget(const QString& upload) {
  if (upload.isNull()) return;
  ImageFileManager::sharedImageFileManager().deleteImageFromImageDirectoryByName(upload);
  ZRRecordUtil::deleteRecordFile(upload);
}

FinishController::FinishController(Shot shot) : shot_(std::move(shot)) {
  leavable = false;  // a finger that moves the picture from the left edge doesn't leave
}

FinishController::~FinishController() {
  if (settled_ || shot_.fromAlbum) return;
  QBuffer file;  // the program ends: nobody decided on it
  shot_.picture.save(&file, "JPEG", 95);
  kit::writeFile(shot_.file, file.data());
}

void FinishController::viewDidLoad() {
  FullScreen::viewDidLoad();
  posting::openUnsent(shot_.file);
  addButton({0, 0, bar, bar}, "back", Qt::Key_Back, [this] { back(); });
  addTitle(shot_.tag);
  addNextButton();
  const QRectF place = picturePlace();
  picture_ = view()->add<kit::ImageView>(place, shot_.seen);
  picture_->setBackground(kit::look::hairline);
  dressing_ = view()->add<Dressing>(place.bottom(), place, shot_);
  dressing_->on_change = [this] { showPicture(); };
  view()->addSubview(effects::makeCutter(
      place, shot_.picture.size(), cut_,
      [this](const effects::Cut& cut) {
        cut_ = cut;
        showPicture();
      },
      [this] { effects::letGo(*dressing_->ornaments); }));
  view()->addSubview(dressing_->ornaments);

  if (!shot_.seen.isNull()) {  // it was just taken
    const auto flash = createView(place, kit::look::card, *view());
    flash->setTouchable(false);
    kit::animate(
        0.3, [flash] { flash->setAlpha(0); }, [flash](bool) { flash->removeFromSuperview(); });
  }

  const double middle = view()->height() - foot / 2;
  addButton({20, middle - 26, 52, 52}, "camera_edit", Qt::Key_E, [this] { openEditor(); });
  voice_ = view()->add<VoiceNote>(QRectF(kit::screenWidth / 2 - 30, middle - 30, 180, 60));

  screens::work(
      *this, [picture = shot_.picture] { return effects::reduced(picture); },
      [this](const QImage& small) {
        small_ = small;
        showPicture();
      });
}

void FinishController::viewWillAppear(bool animated) {
  FullScreen::viewWillAppear(animated);
  takeBack();
}

void FinishController::showPicture() {
  if (small_.isNull()) return;
  const auto make = [small = small_, cut = cut_, recipe = dressing_->recipe()] {
    constexpr int enoughForTheScreen = 640;
    return effects::apply(recipe, effects::cutOut(small, cut, enoughForTheScreen));
  };
  shown_.want(make, [this](const QImage& picture) { picture_->setImage(picture); });
  if (goesOn_) rightClick();
}

void FinishController::back() {
  const auto leave = [this] {
    leavable = settled_ = true;
    posting::dropUnsent();
    FullScreen::back();
  };
  const bool worked =
      posting::hasUnsent() || voice_->seconds() > 0 || dressing_->dressed(shot_).ornaments != shot_.ornaments;
  if (!worked) return leave();
  screens::ask(kit::localized("TKN_EDIT_LEAVE"), kit::guard(this, leave),
               {.yes = "TKN_EDIT_DISCARD", .no = "TKN_EDIT_STAY"});
}

// To be posted

void FinishController::rightClick() {
  goesOn_ = !dressing_->isReady();
  if (goesOn_) return;
  const Shot shot = dressing_->dressed(shot_);
  handOver([shot, cut = cut_, side = int(appState().cameraEffectW), recipe = dressing_->recipe(),
            framed = dressing_->hasFrame()] {
    const QImage picture = effects::cutOut(shot.picture, cut, side);
    return effects::Edited{dress(picture, recipe, shot.ornaments), shot.effect, framed};
  });
}

void FinishController::openEditor() {
  const Shot shot = dressing_->dressed(shot_);
  effects::openEditor({.picture = shot.picture,
                       .cut = cut_,
                       .effectID = shot.effect,
                       .isHaveRect = preferences().getBolHaveRect(),
                       .ornaments = shot.ornaments,
                       .done = kit::guard(this, [this](const effects::Edited& edited) {
                         handOver([edited] { return edited; });
                       })});
}

void FinishController::handOver(std::function<effects::Edited()> finish) {
  if (std::exchange(busy_, true)) return;
  takeBack();
  struct Kept {
    effects::Edited edited;
    QString upload;  // null: it could not be kept
  };
  const auto keep = [finish = std::move(finish), speaks = voice_->seconds() > 0, voice = voice_->file()] {
    Kept kept{finish(), {}};
    kept.upload = ImageFileManager::sharedImageFileManager().keepForUpload(kept.edited.picture);
    if (!kept.upload.isNull() && speaks && !ZRRecordUtil::writeRecordFileWithString(voice, kept.upload))
      forget(std::exchange(kept.upload, QString()));
    return kept;
  };
  kit::work(keep, [this, who = weak_from_this()](const Kept& kept) {
    const auto held = who.lock();
    if (!held || !navigation()) return forget(kept.upload);  // the user has left
    busy_ = false;
    if (kept.upload.isNull()) return screens::showToast(kit::localized("TKN_CLIP_FAILED"));
    upload_ = kept.upload;
    session().uploadType = QString(shot_.fromAlbum ? "NO" : "YES");
    const bool hasPlace = shot_.place.isValid();
    posting::openCompose({.okImage = kept.edited.picture,
                          .saveImage = shot_.fromAlbum ? QImage() : shot_.picture,
                          .effectID = kept.edited.effectID,
                          .isHaveRect = kept.edited.isHaveRect,
                          .isIncrease = kept.edited.effectID != effects::unchanged,
                          .exifLat = hasPlace ? QString::number(shot_.place.latitude(), 'f', 6) : QString(),
                          .exifLon = hasPlace ? QString::number(shot_.place.longitude(), 'f', 6) : QString(),
                          .exifInfo = shot_.exif,
                          .recordSeconds = voice_->seconds(),
                          .selTagString = shot_.tag,
                          .sent = kit::guard(this, [this] { settled_ = true; })});
  });
}

/// The user has come back from writing about it: what waits to be uploaded was not wanted so.
void FinishController::takeBack() { forget(std::exchange(upload_, QString())); }

}  // namespace camera
