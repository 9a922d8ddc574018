#include "square/older/zr_star_all_view.h"

ZRStarAllView::ZRStarAllView(QRectF frame, QJsonObject person) : View(frame) {
  person["placeList"] = person.value("hot_place");
  pdata_ = std::make_shared<GStarAllViewData>(person);
  pdata_->headerHeight = 64;
  pdata_->stripHeight = 110;
  addSubview(pdata_->createCell());
}
