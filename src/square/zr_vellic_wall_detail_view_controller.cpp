#include "square/zr_vellic_wall_detail_view_controller.h"

#include "core/preference_manager.h"
#include "kit/self.h"
#include "protocol/square.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "square/whole_post_row.h"

static constexpr char modeKey[] = "bigOrSmall";

void ZRVellicWallDetailViewController::viewDidLoad() {
  isBig_ = preferences().getStringWithKey(modeKey) == "bigModel";
  addWall();
  initBasicTitle(viewTitle);
  initLeftButton();
  changeModelBtn_ = screens::buildBlankBtn(*view(), {274, kit::statusBand + 1, 43, 43}, [this] { changeMode(); });
  showMode();
}

// Thumbnails or whole posts

void ZRVellicWallDetailViewController::showMode() {
  changeModelBtn_->setImage(kit::Picture::named(isBig_ ? "square_smallModel.png" : "square_bigModel.png"));
}

void ZRVellicWallDetailViewController::changeMode() {
  screens::silence();
  isBig_ = !isBig_;
  preferences().setStringWithKey(isBig_ ? "bigModel" : "smallModel", modeKey);
  showMode();
  layOutAnew();
  list_->scrollToTop(false);
}

PictureWall::Rows ZRVellicWallDetailViewController::makeRows(const QJsonArray& pictures, const Pictures& all) {
  if (!isBig_) return PictureWall::makeRows(pictures, all);
  Rows rows;
  for (const QJsonValue picture : pictures)
    if (!reply::text(picture, "id").isEmpty())
      rows.push_back(std::make_shared<WholePostRow>(picture.toObject(), kit::self(this)));
  return rows;
}

void ZRVellicWallDetailViewController::hear(const PostNews& news) {
  PictureWall::hear(news);
  if (!isBig_ || news.isDeleted) return;
  for (const auto& row : list_->dataArray) std::static_pointer_cast<WholePostRow>(row)->hear(news);
  list_->reloadCell();
}

// Loading

PagedScreen::Job ZRVellicWallDetailViewController::ask(const Cursor& from, const QString&) {
  return [type = superType, value = picSubType, from] {
    return ZRJsonCenter::vl_v2getSquarBigModelListWithType(type, from.number, value, from.sinceId);
  };
}
