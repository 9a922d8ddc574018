#pragma once

#include <array>

#include "kit/button.h"

/// The bar of the older main screens. The camera in its middle is chosen, but never stays selected.
class ZRCustomTabbar : public kit::View {
 public:
  enum Item { Feed, Square, Camera, Messages, Me, itemCount };
  explicit ZRCustomTabbar(QPointF at);

  std::function<void(int item)> customTabbarItemClicked;  // also when it is selected already
  std::function<void()> cameraFromFile;                   // the camera was held down

  void setSelectedIndex(int item);  // tells nobody
  int selectedIndex() const { return selectedIndex_; }
  void addCustomBadge(int item, const QString& badge);  // "": none; a number above 99 shows as "N"

 private:
  struct Tab {
    std::shared_ptr<kit::Button> button;
    std::shared_ptr<kit::Label> title, badge;
  };
  std::array<Tab, itemCount> tabs_;
  int selectedIndex_ = Feed;
};
