#include "shell/left_ad_panel.h"

#include <QStringList>

#include "core/preference_manager.h"
#include "kit/animation.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"
#include "shell/open.h"

LeftAdPanel::LeftAdPanel() : View({0, 0, 280, whole}) {
  add<View>(QRectF(0, -1, 280, 1))->setBackground(kit::rgb(0, 0.3));
  picture_ = add<GImageView>(QRectF(0, 0, kit::screenWidth, whole));
  picture_->setFit(kit::ImageView::Fit::Fill);
  screens::buildBlankBtn(*this, [this] { jumpToAdPage(); });
  arrow_ = screens::buildImage2(*this, kit::Picture::named("left_page_ad_open.png"), {5, 7, 20, 20});
  arrowButton_ = screens::buildBlankBtn(*this, {0, 0, 40, whole - covered}, [this] { openADView(); });
  setHidden(true);
}

void LeftAdPanel::show(const Advertisements& ads) {
  setHidden(ads.empty());
  if (ads.empty()) return;
  ad_ = ads.front();
  picture_->loadImage(ad_.imageURL);
}

void LeftAdPanel::openADView() {
  isADOpen_ = !isADOpen_;
  kit::animate(0.4, 0, kit::Curve::Linear, [this] {
    const double way = isADOpen_ ? covered / 2 : 0;
    arrow_->setTransform(QTransform().rotate(isADOpen_ ? 180 : 0));
    arrow_->setCenter({15, 17 + way});
    arrowButton_->setFrame({0, way, 40, whole - covered});
    on_toggle();
  });
}

/// A page that leads on into the camera gets the tag of the wall that the advertisement is about.
void LeftAdPanel::jumpToAdPage() {
  if (ad_.advType != "DISPLAY") return;
  AdvertisementDataObject ad = ad_;
  if (ad_.open_info_para.contains("quarvovellic:") && preferences().getAutoLogin()) {
    const QString wall = "quarvovellic://wall/place/";
    const QString about =
        ad_.open_info_para.contains(wall) ? ad_.open_info_para.mid(wall.size()) : ad_.open_info_para;
    const QStringList parts = about.trimmed().split('/');
    const bool toCamera = ad_.open_banner_type == "2" && ad_.adv_click_url.contains("quarvovellic://camera/open");
    if (parts.size() > 1 && toCamera) ad.adv_click_url = shell::cameraLink(parts.value(2, ""));
  }
  ad.open();
}
