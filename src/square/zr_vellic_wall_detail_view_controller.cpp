#include "square/zr_vellic_wall_detail_view_controller.h"

#include "kit/text_table.h"
#include "protocol/square.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "square/g_img_cell_view_data.h"

constexpr double barHeight = 65;

ZRVellicWallDetailViewController::~ZRVellicWallDetailViewController() {
  if (isViewLoaded()) screens::silence();
}

void ZRVellicWallDetailViewController::viewDidLoad() {
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(QRectF(0, barHeight, view()->width(), view()->height() - barHeight));
  list_->stepLength = 15;
  list_->separator = QColor();
  list_->bolUseCellBuffer = true;
  listening_ = postNews().add([this](const PostNews& news) { hear(news); });
  own(*list_);
  start(*list_);
  initBasicTitle(viewTitle);
  initLeftButton();
}

bool ZRVellicWallDetailViewController::reloadTableWithData(const QString& list) {
  screens::silence();
  return PagedScreen::reloadTableWithData(list);
}

PagedScreen::Job ZRVellicWallDetailViewController::ask(const Cursor& from, const QString&) {
  return [type = superType, value = picSubType, from] {
    return ZRJsonCenter::vl_v2getSquarBigModelListWithType(type, from.number, value, from.sinceId);
  };
}

void ZRVellicWallDetailViewController::show(const Page& page) {
  if (!page.isFurther) clear();
  append(page.items);
}

void ZRVellicWallDetailViewController::clear() {
  allImageData_ = std::make_shared<QJsonArray>();
  list_->resetCell();
}

void ZRVellicWallDetailViewController::append(const QJsonArray& pictures) {
  std::shared_ptr<GImgCellViewData> row;
  for (const QJsonValue picture : pictures) {
    allImageData_->append(picture);
    if (!row || row->dataArray.size() == GImgCellViewData::perRow) {
      row = std::make_shared<GImgCellViewData>();
      row->allDataArray = allImageData_;
      list_->appendCell(row);
    }
    row->dataArray.append(picture);
  }
  showNoData();
  list_->reloadCell();
}

void ZRVellicWallDetailViewController::hear(const PostNews& news) {
  if (!allImageData_) return;
  if (!news.isDeleted) return void(takeNews(*allImageData_, news));
  QJsonArray left;
  for (const QJsonValue picture : *allImageData_)
    if (reply::text(picture, "id") != news.id) left.append(picture);
  if (left.size() == allImageData_->size()) return;
  clear();
  append(left);
}

void ZRVellicWallDetailViewController::showNoData() {
  list_->setEmptyText("");
  if (list_->getDataLength() > 0) return list_->replaceHeaderWithView(nullptr);
  auto head = kit::make<kit::View>(QRectF(0, 0, view()->width(), 300));
  head->add<kit::ImageView>(QRectF(86, 30, 147, 106), kit::Picture::named("noImage_square.png"));
  auto text = screens::buildLabel(*head, kit::localized("TKN_SQUARE_NODATA"), QRectF(10, 138, 300, 40),
                                  kit::font(14), kit::look::secondText);
  text->setAlignment(Qt::AlignHCenter);
  text->setLines(2);
  list_->replaceHeaderWithView(head);
}
