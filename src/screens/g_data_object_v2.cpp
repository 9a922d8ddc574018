#include "screens/g_data_object_v2.h"

#include "kit/label.h"

std::shared_ptr<kit::View> GDataObjectV2::createCell() {
  auto view = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 60));
  view->add<kit::Label>(view->bounds(), "default cell", kit::font(14), Qt::black);
  return view;
}

std::shared_ptr<kit::View> GDataObjectV2::lineCell2(QRectF frame) {
  auto line = kit::make<kit::View>(frame.translated(0, -2));
  line->setBackground(kit::rgb(0x000000, 0.06));
  return line;
}
