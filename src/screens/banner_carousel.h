#pragma once

#include "kit/controls.h"
#include "kit/scroll_view.h"
#include "kit/tasks.h"
#include "screens/banner_item.h"

namespace screens {

/// Banners side by side, a page each. They go on by themselves until somebody drags them.
class BannerCarousel : public kit::View {
 public:
  explicit BannerCarousel(QRectF frame);
  void show(const QJsonArray& banners);
  std::function<void(const BannerItem&)> on_tap;

 private:
  void turnTo(int page);

  std::shared_ptr<kit::ScrollView> pages_;
  std::shared_ptr<kit::PageControl> dots_;
  kit::Timer turning_;
  int count_ = 0;
};

}  // namespace screens
