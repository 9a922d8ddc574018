#pragma once

#include "camera/viewfinder.h"
#include "effects/open.h"
#include "kit/image_view.h"
#include "kit/scroll_view.h"

namespace camera {

/// What the camera sees through every filter at once, to choose one.
class FilterGrid : public kit::ScrollView {
 public:
  FilterGrid(QRectF frame, std::vector<ZRImageFilterObj>, std::function<void(const QString& id)> chosen);
  Viewfinder::Look look();  // of the rows in sight

 private:
  const std::vector<ZRImageFilterObj> filters_;
  const double tile_;
  std::shared_ptr<kit::ImageView> seen_;
};

}  // namespace camera
