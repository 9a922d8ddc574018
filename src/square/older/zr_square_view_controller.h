#pragma once

#include "square/square_page.h"

/// The square as a tab of the older main screens, with a top bar of its own.
class ZRSquareViewController : public square::SquarePage {
 protected:
  void loadView() override;
  void viewDidLoad() override;
  bool isNearby(const QString&) const override { return true; }
  std::shared_ptr<kit::View> makeHeader() const override { return kit::make<kit::View>(); }
  void leftClick() override;
  void rightClick() override { refreshPage(); }
};
