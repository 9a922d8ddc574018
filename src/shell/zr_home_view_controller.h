#pragma once

#include <array>

#include "screens/zr_controller.h"
#include "shell/zr_custom_tabbar.h"

class BaseViewController;

/// The older main screens: pages above a bar of tabs. Nothing opens them any more.
class ZRHomeViewController : public ZRController {
 public:
  ZRHomeViewController() { leavable = false; }

  void select(int tab);
  int selectIndexOld() const { return tabbar_->selectedIndex(); }

  void setNewEvent(bool);  // there are newer posts
  void cleanNewMail();
  void removeNewVisitor();

 protected:
  void viewDidLoad() override;
  void viewDidAppear(bool animated) override;

 private:
  std::shared_ptr<kit::Screen> makePage(int tab) const;
  void click(int tab);
  void setGuide(int tab);

  std::shared_ptr<ZRCustomTabbar> tabbar_;
  std::array<std::shared_ptr<kit::Screen>, ZRCustomTabbar::itemCount> pages_;
  std::shared_ptr<kit::View> guide_;
  double lastTime_ = -10;  // of the last tap on the feed's tab
};
