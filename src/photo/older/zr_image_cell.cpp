#include "photo/older/zr_image_cell.h"

#include <cmath>

#include "core/reply.h"
#include "kit/image_view.h"
#include "kit/text_layout.h"
#include "screens/older/zr_grid_view.h"
#include "screens/view_extras.h"

void ZRImageCell::createCell(const QJsonObject& day) {
  const auto label = [&](const char* key, QPointF at, const QFont& font) {
    return screens::buildLabel(*this, reply::text(day, key), at, font, kit::look::text)->frame();
  };
  const QRectF number = label("day", {4, 4}, kit::font(34, true));
  const QRectF week = label("week", number.topRight() + QPointF(4, 0), kit::font(14));
  const QRectF year = label("year", week.bottomLeft() + QPointF(0, 2), kit::font(14));

  QStringList thumbnails;
  const QJsonArray pictures = reply::list(day, "picture");
  for (const QJsonValue picture : pictures) thumbnails << reply::text(picture, "thumbnail_url", "");
  const double top = std::max(year.bottom(), number.bottom()) + 2;
  const double high = 79 * std::ceil(double(pictures.size()) / 4);
  auto grid = add<ZRGridView>(QRectF(0, top, kit::screenWidth, high));
  grid->setScrollEnable(false);
  grid->itemCicked = [this, own = ids({day})](int item) {
    if (clickItemInCell) clickItemInCell(own[item], ids(calendarArr));
  };
  grid->reloadViewWithData(thumbnails);
  setFrame({frame().topLeft(), QSizeF(kit::screenWidth, top + high + 5)});
}

QStringList ZRImageCell::ids(const QJsonArray& days) {
  QStringList all;
  for (const QJsonValue day : days)
    for (const QJsonValue picture : reply::list(day, "picture")) all << reply::text(picture, "id");
  return all;
}
