#include "square/spaecial_ad_list_view_controller.h"

#include "protocol/square.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"
#include "shell/open.h"
#include "square/g_img_cell_view_data.h"

constexpr double bannerHeight = 105;

void SpaecialADListViewController::viewDidLoad() {
  addWall(barBottom + bannerHeight);
  initBasicTitle('#' + topic_.picSubTag);
  initLeftButton();
  auto banner = view()->add<GImageView>(QRectF(0, barBottom, view()->width(), bannerHeight));
  banner->setFit(kit::ImageView::Fit::Fill);
  banner->setBackground(kit::look::hairline);
  banner->loadImage(topic_.imageurl);
  screens::buildBlankBtn(*banner, [this] { action_go2AdVc(); });
}

PagedScreen::Job SpaecialADListViewController::ask(const Cursor& from, const QString&) {
  return [type = topic_.superType, value = topic_.picSubType, from] {
    return ZRJsonCenter::vl_v2getSquarBigModelListWithType(type, from.number, value, from.sinceId);
  };
}

PictureWall::Rows SpaecialADListViewController::makeRows(const QJsonArray& pictures, const Pictures& all) {
  return cutIntoRows<SpaecialADCell>(pictures, all);
}

/// A link to the camera takes the topic's tag along.
void SpaecialADListViewController::action_go2AdVc() const {
  const bool toCamera = topic_.banner_type == "2" && topic_.click_url.contains("quarvovellic://camera/open");
  shell::adsGo2AppOrWeb(toCamera ? shell::cameraLink(topic_.picSubTag) : topic_.click_url, topic_.banner_type);
}
