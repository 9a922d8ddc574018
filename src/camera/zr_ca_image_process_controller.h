#pragma once

#include "camera/dressing.h"
#include "camera/filter_grid.h"
#include "camera/full_screen.h"
#include "camera/open.h"
#include "camera/shutter.h"
#include "kit/controls.h"

/// The camera: the world through a filter, as a photograph or a short film.
class ZRCaImageProcessController : public camera::FullScreen {
 public:
  explicit ZRCaImageProcessController(const camera::Start&);
  void back() override;

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;
  void viewWillDisappear(bool animated) override;

 private:
  void addBar();
  void addPicture();
  void addFoot();

  void open();
  void close();
  void showTrouble();
  camera::Viewfinder::Look look();
  void openGrid();
  void closeGrid();

  void press();
  void takePicture();
  void startFilm();
  void stopFilm();
  void setFilm(bool);
  void showFilmed();
  void openAlbum();
  void show(camera::Shot);

  camera::Shot shot_;  // the next one, without its picture
  bool fromFile_, film_ = false, busy_ = false;
  kit::Camera::Side side_ = kit::Camera::Side::Back;
  camera::Viewfinder viewfinder_;
  std::shared_ptr<kit::ImageView> picture_;
  std::shared_ptr<kit::Spinner> spinner_;
  std::shared_ptr<kit::Label> tag_, time_, trouble_;
  std::shared_ptr<camera::Dressing> dressing_;
  std::shared_ptr<camera::FilterGrid> grid_;
  std::shared_ptr<camera::Shutter> shutter_;
  std::shared_ptr<kit::Button> album_, kind_;
  std::vector<std::shared_ptr<kit::View>> atRest_;  // what is put away while a film is taken
  kit::Timer filming_;
  std::shared_ptr<void> lifecycle_;
};
