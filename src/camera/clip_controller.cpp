#include "camera/clip_controller.h"

#include <QFile>

#include "core/session_info.h"
#include "kit/files.h"
#include "kit/photo_album.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "posting/open.h"
#include "screens/questions.h"

namespace camera {

QString clipFile() { return kit::temporaryFolder() + "/finalMovie.mov"; }

ClipController::ClipController(int seconds, const Shot& dressed, QImage seen)
    : seconds_(seconds), effect_(dressed.effect), tag_(dressed.tag), seen_(std::move(seen)) {}

ClipController::~ClipController() {
  // Nobody decided on it when the program ends.
  if (settled_ || kit::album::save(kit::readFile(clipFile()), "mov")) QFile::remove(clipFile());
}

void ClipController::viewDidLoad() {
  FullScreen::viewDidLoad();
  posting::openUnsent(kit::album::newFile("mov"));
  addButton({0, 0, bar, bar}, "back", Qt::Key_Back, [this] { back(); });
  addTitle(tag_);
  addNextButton();
  view()->add<kit::ImageView>(picturePlace(), seen_);
  film_ = view()->add<kit::VideoView>(picturePlace());
  film_->on_finish = [this] {
    film_->setPosition(0);
    film_->play();
  };
}

void ClipController::viewWillAppear(bool animated) {
  FullScreen::viewWillAppear(animated);
  film_->open(clipFile());
  film_->play();
}

void ClipController::viewWillDisappear(bool animated) {
  FullScreen::viewWillDisappear(animated);
  film_->open({});
}

void ClipController::back() {
  const auto leave = [this] {
    settled_ = true;
    posting::dropUnsent();
    FullScreen::back();
  };
  screens::ask(kit::localized("TKN_FILM_LEAVE"), kit::guard(this, leave),
               {.yes = "TKN_EDIT_DISCARD", .no = "TKN_FILM_KEEP"});
}

void ClipController::rightClick() {
  session().uploadType = QString();
  posting::openCompose({.clipImage = seen_,
                        .effectID = effect_,
                        .video_length = seconds_,
                        .selTagString = tag_,
                        .sent = kit::guard(this, [this] { settled_ = true; })});
}

}  // namespace camera
