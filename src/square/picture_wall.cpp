#include "square/picture_wall.h"

#include "kit/text_table.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "square/g_img_cell_view_data.h"

PictureWall::~PictureWall() {
  if (isViewLoaded()) screens::silence();
}

void PictureWall::addWall(double top, Unsaid unsaid) {
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(QRectF(0, top, view()->width(), view()->height() - top));
  list_->stepLength = 15;
  list_->bolUseCellBuffer = true;
  list_->setEmptyText(kit::localized("TKN_SQUARE_NODATA"), "noImage_square.png");
  listening_ = postNews().add([this](const PostNews& news) { hear(news); });
  own(*list_, {}, unsaid);
  start(*list_);
}

bool PictureWall::reloadTableWithData(const QString& list) {
  screens::silence();
  return PagedScreen::reloadTableWithData(list);
}

void PictureWall::show(const Page& page) {
  if (!page.isFurther) {
    allImageData_ = std::make_shared<QJsonArray>();
    list_->resetCell();
  }
  append(page.items);
}

void PictureWall::append(const QJsonArray& pictures) {
  for (const QJsonValue picture : pictures) allImageData_->append(picture);
  for (const auto& row : makeRows(pictures, allImageData_)) list_->appendCell(row);
  list_->reloadCell();
}

PictureWall::Rows PictureWall::makeRows(const QJsonArray& pictures, const Pictures& all) {
  return cutIntoRows<GImgCellViewData>(pictures, all);
}

void PictureWall::hear(const PostNews& news) {
  if (!news.isDeleted) return void(takeNews(*allImageData_, news));
  QJsonArray left;
  for (const QJsonValue picture : *allImageData_)
    if (reply::text(picture, "id") != news.id) left.append(picture);
  if (left.size() == allImageData_->size()) return;
  show(left);
}

void PictureWall::layOutAnew() { show(QJsonArray(*allImageData_)); }

void PictureWall::show(const QJsonArray& pictures) {
  allImageData_ = std::make_shared<QJsonArray>();
  list_->resetCell();
  append(pictures);
}
