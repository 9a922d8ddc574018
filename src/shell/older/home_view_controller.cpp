#include "shell/older/home_view_controller.h"

#include "kit/gesture.h"
#include "screens/view_extras.h"

void HomeViewController::viewDidLoad() {
  view()->setBackground(kit::look::page);
  list_ = view()->add<GTableViewV2>(view()->bounds().adjusted(0, 44, 0, -20));
  list_->addGesture(std::make_shared<kit::TapGesture>([this] { restoreViewLocation(); }));
  testBlurText3();
}

void HomeViewController::testBlurText3() { showText({{0, 0}}, kit::rgb(0, 0.5), 1); }

void HomeViewController::testBlurText2() { showText({{0, 1}, {1, 0}, {0, -1}, {-1, 0}}, kit::rgb(0, 0.2), 1); }

void HomeViewController::testBlurText() {
  showText({{0, 1}, {1, 0}, {0, -1}, {-1, 0}, {-1, 1}, {-1, -1}, {1, 1}, {1, -1}}, kit::rgb(0x505050, 0.07), 0);
}

void HomeViewController::showText(const std::vector<QSizeF>& shadows, QColor color, double blur) {
  if (sample_) sample_->removeFromSuperview();
  sample_ = view()->add<kit::View>(view()->bounds());
  sample_->setTouchable(false);
  screens::buildImage2(*sample_, kit::Picture::named("rect_meibai_old"), {0, 0, kit::screenWidth, 400});
  for (const QSizeF& offset : shadows)
    screens::buildLabel(*sample_, "中国人民模糊奇怪有一上要三睦睦天三三 析地夺直和sdbcksdkskd",
                        QRectF(20, 60, 200, 80), kit::font(18), Qt::white)
        ->setTextShadow(color, offset, blur);
}
