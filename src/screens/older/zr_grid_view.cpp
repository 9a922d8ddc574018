#include "screens/older/zr_grid_view.h"

#include "kit/button.h"
#include "screens/g_image_view.h"

namespace {

constexpr double gap = 5;

}  // namespace

ZRGridView::ZRGridView(QRectF frame) : View(frame) {
  mainSCV_ = add<kit::ScrollView>(bounds());
  mainSCV_->setIndicators(true);
}

void ZRGridView::layOut(const QStringList& urls, int columns) {
  if (urls.isEmpty()) return;
  items_ = urls;
  mainSCV_->removeAllSubviews();
  const double step = (width() - gap) / columns, side = step - gap;
  const kit::Picture meanwhile = kit::Picture::named("default_fill.png");
  for (int i = 0; i < urls.size(); ++i) {
    const QRectF place(i % columns * step + gap, i / columns * step + gap, side, side);
    mainSCV_->add<GImageView>(place)->loadImage(urls[i], meanwhile);
    mainSCV_->add<kit::Button>(place, [this, i] {
      if (itemCicked) itemCicked(i);
    });
  }
  const auto rows = (urls.size() + columns - 1) / columns;
  contentHeight_ = double(rows) * step + gap;
  const double room = mainSCV_->height();
  mainSCV_->setContentSize(
      {width(), contentHeight_ > room ? contentHeight_ : room + 64});  // always scrolls a little
}

void ZRGridView::showTop() { mainSCV_->scrollTo({0, 0, width(), 75}); }
void ZRGridView::setScrollEnable(bool on) { mainSCV_->setScrollable(on); }
