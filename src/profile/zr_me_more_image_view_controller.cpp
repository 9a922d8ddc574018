#include "profile/zr_me_more_image_view_controller.h"

#include "protocol/posts.h"
#include "screens/view_extras.h"
#include "shell/open.h"
#include "square/open.h"

constexpr int perRow = 3;

void ZRMeMoreImageViewController::viewDidLoad() {
  createGrayBgColor();
  meMoreTable_ = view()->add<GTableViewV2>(belowBar());
  meMoreTable_->stepLength = 15;
  meMoreTable_->bolUseCellBuffer = true;
  if (!noDataTitle.isNull()) meMoreTable_->setEmptyText(noDataTitle);
  listening_ = postNews().add([this](const PostNews& news) { hear(news); });
  own(*meMoreTable_, {}, Unsaid::End);
  start(*meMoreTable_);
  initBasicTitle(topTitle);
  initLeftButton();
  initRightButton({}, kit::Picture::named("search_home.png"));
}

void ZRMeMoreImageViewController::hear(const PostNews& news) {
  const auto isIt = [&](const QJsonValue& picture) { return reply::text(picture, "id") == news.id; };
  if (!news.isDeleted)
    takeNews(*allImageData_, news);
  else if (std::ranges::any_of(std::as_const(*allImageData_), isIt))
    startAnew(*meMoreTable_);
}

void ZRMeMoreImageViewController::rightClick() { shell::go2EventHomeViewController(); }

PagedScreen::Job ZRMeMoreImageViewController::ask(const Cursor& from, const QString&) {
  if (!fromDate.isNull())
    return [=, id = userId, day = fromDate] {
      return ZRJsonCenter::vl_V2meMoreImageViewData(id, from.number, day, from.sinceId);
    };
  const QString offset = QString::number(from.isFirst() ? 0 : allImageData_->size());
  return [=, id = userId, command = listCmd] {
    return ZRJsonCenter::vl_v2_placeGoodList(command, id, offset, from.number, from.sinceId);
  };
}

void ZRMeMoreImageViewController::show(const Page& page) {
  if (!page.isFurther) {
    allImageData_ = std::make_shared<QJsonArray>();
    meMoreTable_->resetCell();
  }
  for (const QJsonValue picture : page.items) allImageData_->append(picture);
  for (const auto& row : square::makePictureRows(page.items, allImageData_, perRow)) meMoreTable_->appendCell(row);
  meMoreTable_->reloadCell();
}
