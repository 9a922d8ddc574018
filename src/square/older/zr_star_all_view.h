#pragma once

#include "square/g_star_all_view_data.h"

/// One star with their popular photographs, outside a list.
class ZRStarAllView : public kit::View {
 public:
  ZRStarAllView(QRectF frame, QJsonObject person);  // with their posts as "hot_place"

 private:
  std::shared_ptr<GStarAllViewData> pdata_;
};
