#pragma once

#include "core/app_state.h"
#include "screens/paged_screen.h"

namespace screens {

/// A page under one of the feed's tabs. It is a part of the feed, not a screen that the user passes through.
class TabPage : public PagedScreen {
 public:
  static constexpr double top = 65;  // below the tabs

 protected:
  void loadView() override {
    setView(kit::make<kit::View>(QRectF(0, top, kit::screenWidth, ZRAppState::getScreenHeight() - top)));
  }
  void viewWillAppear(bool animated) override { kit::Screen::viewWillAppear(animated); }
  void viewDidDisappear(bool animated) override { kit::Screen::viewDidDisappear(animated); }
};

}  // namespace screens
