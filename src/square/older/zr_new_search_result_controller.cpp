#include "square/older/zr_new_search_result_controller.h"

#include "kit/text_table.h"
#include "photo/older/open.h"
#include "photo/open.h"
#include "protocol/places.h"
#include "screens/older/zr_grid_view.h"
#include "screens/view_extras.h"
#include "square/picture_wall.h"

void ZRNewSearchResultController::viewDidLoad() {
  SetVersion7BgColor();
  list_ = view()->add<ExtendableTableView>(belowBar(), true);
  list_->setEmptyText(kit::localized("TKN_SEARCH_NOIMG"), "general_nodata.png");
  own(*list_);
  start(*list_);
  initBasicTitle(kit::localized("TKN_NEW_SEARCH_PHOTO_LIST"));
  initLeftButton();
}

PagedScreen::Job ZRNewSearchResultController::ask(const Cursor&, const QString&) {
  return [keyword = searchText1_] { return ZRJsonCenter::vl_searchImgWithKeyword(keyword, "32", "0", "", false); };
}

void ZRNewSearchResultController::show(const Page& page) {
  imgIDArray_.clear();
  QStringList urls;
  for (const QJsonValue picture : page.items) {
    imgIDArray_ << reply::text(picture, "id", "");
    urls << reply::text(picture, "thumbnail_url", "");
  }
  std::vector<std::shared_ptr<kit::View>> rows;
  if (!urls.isEmpty()) {
    auto grid = kit::make<ZRGridView>(QRectF(0, 0, view()->width(), view()->height()));
    grid->itemCicked = [this](int item) {
      if (!imgIDArray_[item].isEmpty()) photo::openOlderPost(imgIDArray_[item], imgIDArray_);
    };
    grid->setupViewWithData(urls);
    grid->setScrollEnable(false);
    screens::setHeight(*grid, grid->contentHeight());
    rows.push_back(grid);
  }
  list_->refreshExtendTableWithData(rows);
}
