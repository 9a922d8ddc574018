#pragma once

#include "square/device_fix.h"
#include "square/square_page.h"

/// The square as a tab of the older main screens, with a top bar of its own. It finds out first where it is.
class ZRSquareViewController : public square::SquarePage {
 protected:
  void loadView() override;
  void viewDidLoad() override;
  bool reloadTableWithData(const QString&) override;
  std::shared_ptr<kit::View> makeHeader() const override { return kit::make<kit::View>(); }
  void leftClick() override;
  void rightClick() override { refreshPage(); }

 private:
  std::shared_ptr<DeviceFix> fix_;  // under way
};
