#include "camera/zr_ca_image_process_controller.h"

#include "camera/clip_controller.h"
#include "camera/finish_controller.h"
#include "core/location_finder.h"
#include "kit/animation.h"
#include "kit/events.h"
#include "kit/gesture.h"
#include "kit/photo_album.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/busy.h"
#include "screens/open.h"

using camera::Shot;

constexpr double longestFilm = 15, shortestFilm = 1;  // seconds

ZRCaImageProcessController::ZRCaImageProcessController(const camera::Start& start)
    : shot_{.tag = start.tag}, fromFile_(start.fromFile) {
  if (!start.effect.isEmpty()) shot_.effect = start.effect;
}

// What is on the screen

void ZRCaImageProcessController::viewDidLoad() {
  FullScreen::viewDidLoad();
  addBar();
  addPicture();
  addFoot();
  viewfinder_.look = [this] { return look(); };
  lifecycle_ = kit::onLifecycle([this](kit::Lifecycle now) {
    if (now == kit::Lifecycle::Background) close();
    if (now == kit::Lifecycle::Foreground) open();
  });
  ZRLocationFinder::sharedZRLocationFinder().startUpdateLocationNew({});
}

void ZRCaImageProcessController::addBar() {
  addButton({0, 0, bar, bar}, "camera_close", Qt::Key_Back, [this] { back(); });
  tag_ = addTitle(shot_.tag);
  time_ = addTitle({});
  time_->setColor(kit::look::alarm);
  atRest_.push_back(
      addButton({232, 0, bar, bar}, "camera_grid", Qt::Key_G, [this] { grid_ ? closeGrid() : openGrid(); }));
  using Side = kit::Camera::Side;
  if (!kit::camera().isThere(Side::Front) || !kit::camera().isThere(Side::Back)) return;
  atRest_.push_back(addButton({276, 0, bar, bar}, "camera_turn", Qt::Key_T, [this] {
    side_ = side_ == Side::Back ? Side::Front : Side::Back;
    open();
  }));
}

void ZRCaImageProcessController::addPicture() {
  const QRectF place = picturePlace();
  picture_ = view()->add<kit::ImageView>(place);
  picture_->setBackground(kit::look::hairline);
  spinner_ = view()->add<kit::Spinner>(place.center());
  trouble_ =
      view()->add<kit::Label>(place.adjusted(30, 0, -30, 0), QString(), kit::font(14), kit::look::secondText);
  trouble_->setAlignment(Qt::AlignCenter);
  trouble_->setLines(0);
  dressing_ = view()->add<camera::Dressing>(place.bottom(), place, shot_);
  view()->addSubview(dressing_->ornaments);
  const auto letGo = [this](kit::Gesture::State) { effects::letGo(*dressing_->ornaments); };
  picture_->addGesture(std::make_shared<kit::LongPressGesture>(letGo, 0));  // a tap would be a stop for Tab
  atRest_.push_back(dressing_);
}

void ZRCaImageProcessController::addFoot() {
  const double middle = view()->height() - foot / 2;
  shutter_ = view()->add<camera::Shutter>(QPointF(kit::screenWidth / 2, middle));
  shutter_->on_tap = [this] { press(); };
  pressBy(Qt::Key_Space, shutter_);
  atRest_.push_back(addButton({20, middle - 26, 52, 52}, "camera_album", Qt::Key_A, [this] { openAlbum(); }));
  kind_ = addButton({kit::screenWidth - 72, middle - 26, 52, 52}, "camera_film", Qt::Key_F,
                    [this] { setFilm(!film_); });
  atRest_.push_back(kind_);
  setFilm(false);
}

camera::Viewfinder::Look ZRCaImageProcessController::look() {
  if (grid_) return grid_->look();
  return {[recipe = dressing_->recipe()](const QImage& seen) { return effects::apply(recipe, seen); },
          kit::guard(this, [this](const QImage& made) {
            spinner_->stop();
            picture_->setImage(made);
          })};
}

void ZRCaImageProcessController::openGrid() {
  screens::work(*this, effects::filters, [this](std::vector<ZRImageFilterObj> filters) {
    if (grid_ || viewfinder_.isFilming()) return;
    grid_ = view()->add<camera::FilterGrid>(picturePlace(), std::move(filters), [this](const QString& id) {
      dressing_->chooseFilter(id);
      closeGrid();
    });
  });
}

void ZRCaImageProcessController::closeGrid() {
  if (const auto grid = std::exchange(grid_, nullptr)) grid->removeFromSuperview();
}

// The camera is on as long as this page is what the user looks at

void ZRCaImageProcessController::viewDidAppear(bool animated) {
  FullScreen::viewDidAppear(animated);
  if (std::exchange(fromFile_, false)) return openAlbum();
  kit::onMain(kit::guard(this, [this] { open(); }));  // unless the next page is already coming
}

void ZRCaImageProcessController::viewWillDisappear(bool animated) {
  FullScreen::viewWillDisappear(animated);
  close();
}

void ZRCaImageProcessController::open() {
  if (!isAppeared() || busy_) return;
  trouble_->setText({});
  spinner_->start();
  viewfinder_.open(side_, kit::guard(this, [this] { showTrouble(); }));
}

void ZRCaImageProcessController::close() {
  filming_.stop();
  viewfinder_.close();
  spinner_->stop();
  showFilmed();
}

void ZRCaImageProcessController::showTrouble() {
  close();
  picture_->setImage({});
  trouble_->setText(kit::localized("TKN_CAMERA_TROUBLE"));
}

void ZRCaImageProcessController::back() {
  if (grid_) return closeGrid();
  if (!viewfinder_.isFilming()) return FullScreen::back();
  close();  // the film is what the user wants to be rid of
  open();
}

// Photographs

void ZRCaImageProcessController::press() {
  if (busy_) return;
  if (!viewfinder_.isOpen()) return open();  // it had trouble
  if (!film_) return takePicture();
  viewfinder_.isFilming() ? stopFilm() : startFilm();
}

void ZRCaImageProcessController::takePicture() {
  busy_ = true;
  viewfinder_.takePicture(kit::guard(this, [this](const QImage& whole) {
    busy_ = false;
    if (!isAppeared()) return;
    if (whole.isNull()) return screens::showToast(kit::localized("TKN_CAMERA_FAILED"));
    Shot shot = dressing_->dressed(shot_);
    shot.picture = whole;
    shot.seen = picture_->image().image;
    shot.file = kit::album::newFile();
    shot.taken = QDateTime::currentDateTime();
    show(shot);
  }));
}

void ZRCaImageProcessController::openAlbum() {
  if (std::exchange(busy_, true)) return;
  const auto cancelled = [this] {
    busy_ = false;
    open();
  };
  const auto chosen = [this](Shot shot) {
    busy_ = false;
    const Shot dressed = dressing_->dressed(shot_);
    shot.tag = dressed.tag;
    shot.effect = dressed.effect;
    shot.ornaments = dressed.ornaments;
    show(shot);
  };
  camera::chooseFromAlbum(*this, kit::guard(this, chosen), kit::guard(this, cancelled));
}

void ZRCaImageProcessController::show(Shot shot) {
  closeGrid();
  screens::push(std::make_shared<camera::FinishController>(std::move(shot)), false);
}

// Films

void ZRCaImageProcessController::setFilm(bool film) {
  film_ = film;
  shutter_->setFilm(film);
  kind_->setImage(kit::Picture::named(film ? "camera_photo" : "camera_film"));
}

void ZRCaImageProcessController::startFilm() {
  closeGrid();
  effects::letGo(*dressing_->ornaments);
  const auto ornaments = effects::ornaments(*dressing_->ornaments);
  constexpr int side = 640;
  viewfinder_.startFilm(camera::clipFile(),
                        ornaments.empty() ? QImage() : effects::drawOrnaments(ornaments, {side, side}));
  filming_.start(0.1, [this] {
    showFilmed();
    if (viewfinder_.filmed() >= longestFilm) stopFilm();
  });
  showFilmed();
}

void ZRCaImageProcessController::stopFilm() {
  const double seconds = std::min(viewfinder_.filmed(), longestFilm);
  busy_ = true;
  filming_.stop();
  viewfinder_.stopFilm(kit::guard(this, [this, seconds](bool good) {
    busy_ = false;
    if (!isAppeared()) return;
    const bool tooShort = seconds < shortestFilm;
    if (!good || tooShort)
      return screens::showToast(kit::localized(tooShort ? "TKN_FILM_SHORT" : "TKN_FILM_FAILED"));
    screens::push(
        std::make_shared<camera::ClipController>(int(seconds), dressing_->dressed(shot_), picture_->image().image),
        false);
  }));
  showFilmed();
}

void ZRCaImageProcessController::showFilmed() {
  const bool films = viewfinder_.isFilming();
  const int seconds = int(viewfinder_.filmed());
  time_->setText(films ? QString("%1:%2").arg(seconds / 60).arg(seconds % 60, 2, 10, QChar('0')) : QString());
  tag_->setHidden(films);
  shutter_->setTaken(films ? std::max(0.001, viewfinder_.filmed() / longestFilm) : 0);
  dressing_->ornaments->setTouchable(!films);
  for (const auto& part : atRest_) {
    part->setTouchable(!films);
    part->setAlpha(films ? 0.3 : 1);
  }
}
