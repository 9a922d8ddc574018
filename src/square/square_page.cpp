#include "square/square_page.h"

#include "kit/self.h"
#include "kit/text_table.h"
#include "protocol/square.h"
#include "screens/banner_carousel.h"
#include "screens/view_extras.h"
#include "shell/open.h"
#include "square/open.h"

namespace square {
namespace {

constexpr double searchHeight = 44, bannerHeight = 136;
constexpr double cameraHeight = 65;  // of the button that lies over the page's end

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
  list_ = view()->add<ExtendableTableViewV3>(view()->bounds());
  grid_ = kit::make<ZRSquareAllVIew>();
  grid_->delegate = kit::self(this);

  finish_ = view()->add<kit::Button>(
      QRectF(view()->width() / 2 - 50, view()->height() - cameraHeight - 40, 100, 32), [this] {
        grid_->outclikeHiddenYes();
        longPressMath(true);
      });
  finish_->setBackgroundImage(kit::Picture::named("square_over.png"));
  finish_->setTitle(kit::localized("TKN_ACCOUNT_FINISH"));
  finish_->setTitleColor(Qt::white);
  finish_->setHidden(true);
  showBanners({});
  own(*list_, ZRSquareAllVIew::savedAs);
  start(*list_);
}

// Loading

SquarePage::Job SquarePage::ask(const Cursor&, const QString&) {
  return [] { return ZRJsonCenter::vl_getSquarViewData("place_customizedsquare"); };
}

void SquarePage::show(const Page& page) {
  showBanners(reply::list(page.data, "banner"));
  showTiles(page.items);
}

std::shared_ptr<kit::View> SquarePage::makeHeader() const {
  auto header = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, searchHeight));
  auto search = screens::buildBlankBtn(*header, header->bounds(), [] { openTagSearch(); });
  search->setBackgroundImage(kit::Picture::named("square_search_field.png"));
  search->setImage(kit::Picture::named("square_search_icon.png"));
  search->setTitle(kit::localized("TKN_SEARCH_TAG_PLACEHOLDER"));
  search->setTitleColor(kit::look::hint);
  search->setFont(kit::font(14));
  return header;
}

void SquarePage::showBanners(const QJsonArray& banners) {
  if (list_->header() && banners == banners_) return;
  banners_ = banners;
  auto header = makeHeader();
  if (!banners.isEmpty()) {
    const QRectF place(0, header->height(), kit::screenWidth, bannerHeight);
    auto carousel = header->add<screens::BannerCarousel>(place);
    carousel->on_tap = [](const BannerItem& item) { shell::adsGo2AppOrWeb(item.webUrl, item.open_banner_type); };
    carousel->show(banners);
    header->setFrame({0, 0, kit::screenWidth, place.bottom()});
  }
  list_->replaceHeaderWithView(header);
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
