#include "posting/zr_new_share_upload_view_controller.h"

#include <QFileInfo>

#include "core/app_state.h"
#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/animation.h"
#include "kit/files.h"
#include "kit/photo_album.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "posting/caption_editor.h"
#include "posting/place_row.h"
#include "posting/share_targets.h"
#include "posting/tag_area.h"
#include "posting/unsent.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "shell/open.h"

using kit::localized;

static ImageFileManager& files() { return ImageFileManager::sharedImageFileManager(); }

ZRNewShareUploadViewController::ZRNewShareUploadViewController(const posting::NewPost& from)
    : from_(from), name_(files().getCurrentUploadImageIndex()), user_(session().userID()) {}

void ZRNewShareUploadViewController::viewDidLoad() {
  SetVersion7BgColor();
  mainView_ = view()->add<kit::ScrollView>(belowBar());
  mainView_->setIndicators(false);

  const Unsent before = Unsent::of(user_);
  const QString tips = preferences().getUPloadImageViewTips();
  caption_ = mainView_->add<CaptionEditor>(tips.isEmpty() ? localized("TKN_TODAY_GOOD") : tips);
  place_ = caption_->add<PlaceRow>(QPointF(80, CaptionEditor::toolsTop - 2), from_.exifLat, from_.exifLon);
  tags_ = mainView_->add<TagArea>(before.tags.isEmpty() ? QStringList(from_.selTagString) : before.tags);
  shares_ = mainView_->add<ShareTargets>();
  caption_->setText(before.caption);
  caption_->begin();
  if (before.place) place_->choose(*before.place);
  caption_->on_change = [this] { keepSoon(); };
  place_->on_choose = [this] { keep(); };
  tags_->on_change = [this] {
    kit::animate(0.2, [this] { layOut(); });
    keepSoon();
  };
  layOut();

  // What takes the keyboard's place covers nothing that can't be scrolled to.
  keyboard_ = kit::Window::main()->onKeyboard([this](double height, double seconds) {
    kit::animate(seconds, [&] { mainView_->setInsets({0, 0, 0, height}); });
  });
  initBasicTitle(localized("TKN_PHOTO_SHARE_TITLE"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_UPLOAD"))->takesReturn = true;
}

void ZRNewShareUploadViewController::layOut() {
  constexpr double gap = 10;
  double top = 7;
  for (kit::View* area : {static_cast<kit::View*>(caption_.get()), static_cast<kit::View*>(tags_.get()),
                          static_cast<kit::View*>(shares_.get())}) {
    area->setFrame({0, top, area->width(), area->height()});
    top = area->frame().bottom() + gap;
  }
  mainView_->setContentSize({kit::screenWidth, top});
}

void ZRNewShareUploadViewController::viewWillDisappear(bool animated) {
  ZRController::viewWillDisappear(animated);
  keep();
}

void ZRNewShareUploadViewController::keep() const {
  if (isSent_) return;
  Unsent{Unsent::of(user_).picture, caption_->text(), tags_->selectTagArray(), place_->chosen()}.keep(user_);
}

/// Not with each key: it goes to the disk.
void ZRNewShareUploadViewController::keepSoon() {
  keeping_.cancel();
  keeping_ = kit::after(1, kit::guard(this, [this] { keep(); }));
}

void ZRNewShareUploadViewController::back() {
  shell::goAndOutCamera(true);
  if (kit::Navigation* stack = navigation()) stack->pop(false);
}

// Sending

/// The file that goes out, under its name in the upload cache; null: there is none.
static QString prepareFile(const posting::NewPost& from, const QString& name) {
  if (!from.okImage.isNull()) {
    const bool isThere = !name.isNull() && QFile::exists(files().imageDataFilePath() + '/' + name);
    return isThere ? name : files().keepForUpload(from.okImage);
  }
  const QString path = files().getNextVideoPath();
  if (path.isNull() || !QFile::copy(kit::temporaryFolder() + "/finalMovie.mov", path)) return {};
  return QFileInfo(path).baseName();
}

void ZRNewShareUploadViewController::rightClick() {
  if (!caption_->maySend()) return;
  caption_->rest();
  screens::busy(
      *this, [from = from_, name = name_] { return prepareFile(from, name); },
      [this](const QString& name) {
        if (name.isNull()) return screens::showToast(localized("TKN_POST_NOT_KEPT"));
        addPlace(name);
      });
}

void ZRNewShareUploadViewController::addPlace(const QString& name) {
  const Draft draft{from_, caption_->text(), place_->place(), tags_->selectTagArray(), shares_->chosen()};
  const QVariantMap entry = draft.entry(name);
  if (session().savePic() == 1 && !from_.saveImage.isNull()) kit::album::save(from_.saveImage);
  if (from_.sent) from_.sent();
  isSent_ = true;
  posting::dropUnsent();
  shell::go2EventHomeViewController();
  shell::uploadStatus(entry);
  appState().bolInCamera = false;
}
