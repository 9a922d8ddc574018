#include "square/zr_vellic_wall_detail_view_controller.h"

#include "comments/open.h"
#include "core/utilities.h"
#include "feed/open.h"
#include "kit/text_table.h"
#include "protocol/square.h"
#include "screens/view_extras.h"
#include "square/g_img_cell_view_data.h"

constexpr double barHeight = 65;

static void silence() {
  comments::stopVoice();
  feed::stopVideo();
}

ZRVellicWallDetailViewController::~ZRVellicWallDetailViewController() {
  if (isViewLoaded()) silence();
}

void ZRVellicWallDetailViewController::viewDidLoad() {
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(QRectF(0, barHeight, view()->width(), view()->height() - barHeight));
  list_->extendDelegate = std::static_pointer_cast<ZRVellicWallDetailViewController>(shared_from_this());
  list_->separator = QColor();
  list_->bolUseCellBuffer = true;
  list_->refreshTable(true);
  initBasicTitle(viewTitle);
  initLeftButton();
}

// Loading

bool ZRVellicWallDetailViewController::reloadTableWithData(const QString&) {
  silence();
  getContent({{"refresh", "yes"}});
  return true;
}

bool ZRVellicWallDetailViewController::loadMoreTableFrom(const QString&, const QString&, const QString&) {
  getContent({{"append", "yes"}});
  return true;
}

ZRController::Job ZRVellicWallDetailViewController::getDataFromWeb(const QJsonObject& request) {
  const QString sinceId = request.contains("append") ? since_id_string_ : "";
  return [type = superType, value = picSubType, sinceId] {
    return ZRJsonCenter::vl_v2getSquarBigModelListWithType(type, "15", value, sinceId);
  };
}

bool ZRVellicWallDetailViewController::dataLoadFinished(const Reply& reply, const QJsonObject& request) {
  if (!reply.ok()) {
    list_->loadNormalStatus();
    if (list_->getDataLength() > 0 && !reply.message().isEmpty()) ZRUtilities::showToast(reply.message());
    return false;
  }
  if (request.contains("refresh")) {
    allImageData_ = std::make_shared<QJsonArray>();
    list_->resetCell();
  }
  since_id_string_ = reply::text(reply.data(), "since_id", "");
  list_->setEndOfTable(reply::text(reply.data(), "havenextpage") == "false");
  append(reply::list(reply.data(), "list"));
  return false;
}

// Rows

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
