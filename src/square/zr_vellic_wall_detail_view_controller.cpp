#include "square/zr_vellic_wall_detail_view_controller.h"

#include "core/preference_manager.h"
#include "kit/self.h"
#include "protocol/square.h"
#include "screens/busy.h"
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
  wholePosts_.clear();
  if (!isBig_) return layOut();
  screens::work(
      *this, [all = pictures()] { return WholePostRow::makeAll(all); },
      [this](const ListRows& rows) {
        if (!isBig_) return;
        keep(rows);
        layOut();
      });
}

void ZRVellicWallDetailViewController::layOut() {
  layOutAnew();
  list_->scrollToTop(false);
}

PagedScreen::Reader ZRVellicWallDetailViewController::reader(const QString&) {
  if (!isBig_) return {};
  return [](const QJsonValue& data) { return WholePostRow::makeAll(reply::list(data, "list")); };
}

void ZRVellicWallDetailViewController::show(const Page& page) {
  if (!page.isFurther) wholePosts_.clear();
  keep(page.rows);
  PictureWall::show(page);
}

void ZRVellicWallDetailViewController::keep(const ListRows& wholePosts) {
  for (const auto& row : wholePosts) {
    const auto post = std::static_pointer_cast<WholePostRow>(row);
    post->setWall(kit::self(this));
    wholePosts_[post->id()] = post;
  }
}

PictureWall::Rows ZRVellicWallDetailViewController::makeRows(const QJsonArray& pictures, const Pictures& all) {
  if (!isBig_) return PictureWall::makeRows(pictures, all);
  Rows rows;
  for (const QJsonValue picture : pictures) {
    const QString id = reply::text(picture, "id");
    if (!wholePosts_.contains(id)) keep(WholePostRow::makeAll({picture}));  // it came while the mode changed
    if (const auto post = wholePosts_.value(id)) rows.push_back(post);
  }
  return rows;
}

void ZRVellicWallDetailViewController::hear(const PostNews& news) {
  PictureWall::hear(news);
  if (!isBig_ || news.isDeleted) return;
  if (const auto post = wholePosts_.value(news.id)) post->hear(news);
  list_->reloadCell();
}

// Loading

PagedScreen::Job ZRVellicWallDetailViewController::ask(const Cursor& from, const QString&) {
  return [type = superType, value = picSubType, from] {
    return ZRJsonCenter::vl_v2getSquarBigModelListWithType(type, from.number, value, from.sinceId);
  };
}
