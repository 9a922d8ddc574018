#include "effects/image_filter_manage.h"

#include <QImageReader>
#include <algorithm>

#include "effects/filter_text.h"
#include "effects/open.h"
#include "kit/text_table.h"
#include "resources/embedded.h"

namespace {

constexpr int iconSize = 160;  // pixels

QImage samplePhotograph() {
  QImageReader reader("/usr/share/backgrounds/mate/nature/Dune.jpg");
  const QSize whole = reader.size();
  const int side = std::min(whole.width(), whole.height());
  if (side <= 0) return {};
  reader.setScaledSize(whole * iconSize / side);
  reader.setScaledClipRect({whole.width() * iconSize / side / 3, 0, iconSize, iconSize});
  return reader.read();
}

std::vector<ZRImageFilterObj> builtIn() {
  std::vector<ZRImageFilterObj> filters{{.id = effects::unchanged, .name = kit::localized("TKN_FILTER_NONE")}};
  const QJsonObject rows = resources::embedded::rows("filters.json");
  for (auto row = rows.begin(); row != rows.end(); ++row)
    if (auto filter = effects::readFilter(row.key(), row->toObject())) filters.push_back(*std::move(filter));
  std::sort(filters.begin() + 1, filters.end(),
            [](const auto& one, const auto& other) { return one.id.toInt() < other.id.toInt(); });
  const QImage sample = samplePhotograph();
  for (ZRImageFilterObj& filter : filters) filter.icon = effects::apply(filter.recipe, sample);
  return filters;
}

}  // namespace

ImageFilterManage& ImageFilterManage::sharedImageFilterManage() {
  static ImageFilterManage only;
  return only;
}

std::vector<ZRImageFilterObj> ImageFilterManage::filters() const {
  static const std::vector<ZRImageFilterObj> shipped = builtIn();
  return shipped;
}

ZRImageFilterObj ImageFilterManage::filter(const QString& id) const {
  const auto all = filters();
  const auto found = std::ranges::find(all, id, &ZRImageFilterObj::id);
  return found == all.end() ? ZRImageFilterObj{.id = effects::unchanged} : *found;
}
