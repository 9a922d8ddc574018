#pragma once

#include <array>

#include "core/location_finder.h"
#include "screens/zr_controller.h"
#include "shell/older/zr_custom_tabbar.h"

class BaseViewController;

/// The older main screens: pages above a bar of tabs. Nothing opens them any more.
class ZRHomeViewController : public ZRController, public ZRLocationFinderDelegate {
 public:
  ZRHomeViewController() { leavable = false; }
  bool is_guide = false;  // begins with where the first photograph is taken

  void select(int tab);
  int selectIndexOld() const { return tabbar_->selectedIndex(); }

  void cleanNewMail();
  void removeNewVisitor();

  void isUpdatingLocation(const QGeoCoordinate& fix, const QGeoCoordinate& before) override;
  void updateLocationError(const QString&) override {}

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;

 private:
  std::shared_ptr<kit::Screen> makePage(int tab) const;
  void click(int tab);
  std::shared_ptr<kit::Button> addGuide(kit::View& page, const char* picture);
  void setFirstGuide();
  void setGuide(int tab);

  std::shared_ptr<ZRCustomTabbar> tabbar_;
  std::array<std::shared_ptr<kit::Screen>, ZRCustomTabbar::itemCount> pages_;
  std::shared_ptr<kit::View> guide_;
  static constexpr double never = -10;
  double lastTime_ = never;  // of a first tap on the feed's tab
};
