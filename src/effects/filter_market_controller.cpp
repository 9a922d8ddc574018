#include "effects/filter_market_controller.h"

#include <QFile>

#include "core/image_net_manager.h"
#include "core/preference_manager.h"
#include "effects/image_filter_manage.h"
#include "effects/open.h"
#include "effects/zr_z_file_manage.h"
#include "kit/text_table.h"
#include "protocol/effects.h"
#include "screens/busy.h"
#include "screens/g_image_view.h"
#include "screens/open.h"

namespace effects {

static ImageFilterManage& catalogue() { return ImageFilterManage::sharedImageFilterManage(); }

QString MarketRow::id() const { return reply::text(cellData, "id"); }
QString MarketRow::url() const { return reply::text(cellData, "filters_url"); }
bool MarketRow::isOwn() const { return catalogue().ownFilters().contains(id()); }
bool MarketRow::isNew() const { return !isPackageStored(url()); }  // each version has an address of its own

std::shared_ptr<kit::View> MarketRow::createCell() {
  const auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  row->setBackground(kit::look::card);
  const auto picture = row->add<GImageView>(QRectF(10, 8, 60, 60));
  picture->loadImage(reply::text(cellData, "thumbnail_url"));
  row->add<kit::Label>(QRectF(82, 0, 140, getCellHeight()), reply::text(cellData, "name"), kit::font(15));
  const auto button = row->add<kit::Button>(QRectF(228, 16, 82, 44), [this, alive = weak_from_this()] {
    if (const auto held = alive.lock()) tap();
  });
  button->setFont(kit::font(14));
  button->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  button->setTitleInsets({0, 0, 5, 0});
  button_ = button;
  dress();
  return row;
}

void MarketRow::dress() {
  const auto button = button_.lock();
  if (!button) return;
  button->setTitle(kit::localized(isComing_  ? "TKN_MARKET_COMING"
                                  : !isOwn() ? "TKN_MARKET_GET"
                                  : isNew()  ? "TKN_MARKET_UPDATE"
                                             : "TKN_MARKET_REMOVE"));
  button->setTitleColor(isComing_ || (isOwn() && !isNew()) ? kit::look::secondText : kit::look::accent);
}

void MarketRow::tap() {
  if (isComing_) return;
  if (!isOwn() || isNew()) return fetch();
  account::work(
      [id = id(), url = url()] {
        catalogue().removeFilter(id);
        QFile::remove(ZRZFileManage::sharedZFileMaage().zipFilename(url));
        ZRJsonCenter::vl_SetFilterOp(true, id);
      },
      [this, held = shared_from_this()] { dress(); });
}

void MarketRow::fetch() {
  isComing_ = true;
  dress();
  QFile::remove(ZRZFileManage::sharedZFileMaage().zipFilename(url()));  // or it would count as there
  const BlurMarketData package{preferences().getStringWithKey("filterversion8"), id(),
                               reply::text(cellData, "version")};
  ImageNetManager::sharedImageNetManager().reqZfile(url(), std::static_pointer_cast<MarketRow>(shared_from_this()),
                                                    package);
}

void MarketRow::ended(bool good) {
  isComing_ = false;
  dress();
  if (!good)
    return screens::showToast(kit::localized("TKN_MARKET_FAILED").replace("%@", reply::text(cellData, "name")));
  account::work([id = id()] { ZRJsonCenter::vl_SetFilterOp(false, id); }, [] {});
}

void FilterMarketController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(kit::localized("TKN_MARKET_TITLE"));
  initLeftButton();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->extendDelegate = std::static_pointer_cast<FilterMarketController>(shared_from_this());
  list_->setEndOfTable(true);
  list_->setEmptyText(kit::localized("TKN_MARKET_EMPTY"));
  show();
  list_->refreshTable(false);
}

bool FilterMarketController::reloadTableWithData(const QString&) {
  screens::work(
      *this, [] { return catalogue().freshFilter(); },
      [this](bool arrived) { arrived ? show() : list_->loadNormalStatus(); });
  return true;
}

void FilterMarketController::show() {
  list_->resetCell();
  for (const QJsonObject& offer : catalogue().market()) list_->appendCell(std::make_shared<MarketRow>(offer));
  list_->reloadCell();
}

}  // namespace effects
