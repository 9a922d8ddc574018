#include "camera/filter_grid.h"

#include <cmath>

#include "kit/button.h"
#include "kit/self.h"

namespace camera {
namespace {

constexpr int across = 3;
constexpr double ratio = 2;  // pixels in a point

/// One tile a recipe, row by row.
QImage drawTiles(const QImage& seen, const std::vector<effects::Recipe>& recipes, int side) {
  const int rows = (int(recipes.size()) + across - 1) / across;
  const QImage small = seen.scaled(side, side, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  QImage tiles(side * across, side * rows, QImage::Format_RGB32);
  tiles.fill(Qt::white);
  QPainter painter(&tiles);
  for (int i = 0; i < int(recipes.size()); ++i)
    painter.drawImage(i % across * side, i / across * side, effects::apply(recipes[size_t(i)], small));
  return tiles;
}

}  // namespace

FilterGrid::FilterGrid(QRectF frame, std::vector<ZRImageFilterObj> filters,
                       std::function<void(const QString&)> chosen)
    : ScrollView(frame),
      filters_(std::move(filters)),
      tile_(frame.width() / across),
      seen_(add<kit::ImageView>()) {
  for (int i = 0; i < int(filters_.size()); ++i) {
    const ZRImageFilterObj& filter = filters_[size_t(i)];
    const QRectF place(i % across * tile_, i / across * tile_, tile_, tile_);
    const auto tile = add<kit::Button>(place, [chosen, id = filter.id] { chosen(id); });
    tile->setBorder(0.5, kit::look::card);
    const auto name = tile->add<kit::Label>(QRectF(4, tile_ - 20, tile_ - 8, 16), filter.name, kit::font(11, true),
                                            kit::look::card);
    name->setTextShadow(kit::rgb(0, 0.6), {0, 1});
    name->setTouchable(false);
  }
  const int rows = (int(filters_.size()) + across - 1) / across;
  setContentSize({frame.width(), rows * tile_});
}

Viewfinder::Look FilterGrid::look() {
  const auto rowAt = [this](double y) { return std::max(0, int(std::floor(y / tile_))); };
  const int first = rowAt(visibleContent().top()), last = rowAt(visibleContent().bottom() - 1);
  std::vector<effects::Recipe> recipes;
  for (int i = first * across; i < std::min((last + 1) * across, int(filters_.size())); ++i)
    recipes.push_back(filters_[size_t(i)].recipe);
  const auto make = [recipes, side = int(std::lround(tile_ * ratio))](const QImage& seen) {
    return drawTiles(seen, recipes, side);
  };
  return {make, kit::guard(this, [this, first](const QImage& tiles) {
            seen_->setFrame({0, first * tile_, width(), width() * tiles.height() / std::max(1, tiles.width())});
            seen_->setImage(tiles);
          })};
}

}  // namespace camera
