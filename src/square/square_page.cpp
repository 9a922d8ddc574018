#include "square/square_page.h"

#include "core/utilities.h"
#include "feed/banner_carousel.h"
#include "kit/text_table.h"
#include "protocol/square.h"
#include "shell/open.h"

namespace square {
namespace {

constexpr double bannerHeight = 136;

/// All tiles are one row of the list.
struct TilesRow : records::ListRow {
  explicit TilesRow(std::shared_ptr<kit::View> grid) : grid(std::move(grid)) {}
  double rowHeight() override { return grid->height(); }
  std::shared_ptr<kit::View> rowView() override { return grid; }
  std::shared_ptr<kit::View> grid;
};

}  // namespace

void SquarePage::viewDidLoad() {
  SetVersion7BgColor();
  const auto me = std::static_pointer_cast<SquarePage>(shared_from_this());
  list_ = view()->add<ExtendableTableViewV3>(view()->bounds());
  list_->extendDelegate = me;
  list_->separator = QColor();
  list_->setEndOfTable(true);
  grid_ = kit::make<ZRSquareAllVIew>();
  grid_->delegate = me;

  finish_ = view()->add<kit::Button>(QRectF(view()->width() / 2 - 50, view()->height() - 52, 100, 32), [this] {
    grid_->outclikeHiddenYes();
    longPressMath(true);
  });
  finish_->setBackgroundImage(kit::Picture::named("square_over.png"));
  finish_->setTitle(kit::localized("TKN_ACCOUNT_FINISH"));
  finish_->setTitleColor(Qt::white);
  finish_->setHidden(true);
  getContent({{"saveid", ZRSquareAllVIew::savedAs}});
}

// Loading

void SquarePage::refreshPage() {
  if (isViewLoaded()) list_->refreshTable(true);
}

bool SquarePage::reloadTableWithData(const QString&) {
  getContent({{"saveid", ZRSquareAllVIew::savedAs}, {"refresh", "yes"}});
  return true;
}

SquarePage::Job SquarePage::getDataFromWeb(const QJsonObject&) {
  return [] { return ZRJsonCenter::vl_getSquarViewData("place_customizedsquare"); };
}

bool SquarePage::dataLoadFinished(const Reply& reply, const QJsonObject&) {
  if (!reply.ok()) {
    list_->loadNormalStatus();
    const QString why = reply.message();
    if (!grid_->tiles().isEmpty())
      ZRUtilities::showToast(why.isEmpty() ? kit::localized("TKN_APPLICATION_NETWORKDISCONNECTED") : why);
    return false;
  }
  showBanners(reply::list(reply.data(), "banner"));
  showTiles(reply::list(reply.data(), "list"));
  if (!isDataFromWeb) list_->refreshTable(false);
  return false;
}

void SquarePage::showBanners(const QJsonArray& banners) {
  if (banners == banners_) return;
  banners_ = banners;
  if (banners.isEmpty()) return list_->replaceHeaderWithView(nullptr);
  auto carousel = kit::make<feed::BannerCarousel>(QRectF(0, 0, view()->width(), bannerHeight));
  carousel->on_tap = [](const BannerItem& item) { shell::adsGo2AppOrWeb(item.webUrl, item.open_banner_type); };
  carousel->show(banners);
  list_->replaceHeaderWithView(carousel);
}

void SquarePage::showTiles(const QJsonArray& tiles) {
  grid_->setFrame({0, 0, view()->width(), ZRSquareAllVIew::heightFor(int(tiles.size()))});
  grid_->setViewData(tiles);
  list_->refreshExtendTableWithData(tiles.isEmpty() ? ListRows() : ListRows{std::make_shared<TilesRow>(grid_)});
}

// Deleting tiles

void SquarePage::longPressMath(bool badgesAreHidden) {
  grid_->hiddenTag = badgesAreHidden;
  finish_->setHidden(badgesAreHidden);
}

}  // namespace square
