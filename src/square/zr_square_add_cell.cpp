#include "square/zr_square_add_cell.h"

#include "core/reply.h"
#include "kit/text_table.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::Picture;

std::shared_ptr<kit::View> ZRSquareAddCell::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 65));
  auto shade = row->add<kit::ImageView>(row->bounds(), Picture::named("cell_rect_frame.png"));
  shade->setHidden(true);
  shade_ = shade;

  auto picture = row->add<GImageView>(QRectF(8, 9, 46, 47));
  picture->setRound(4);
  picture->loadImage(reply::text(cellData, "place"), Picture::named("default_fill.png"));

  const QString count = reply::text(cellData, "rss_count", "0");
  screens::buildLabel(*row, reply::text(cellData, "title"), QRectF(64, 8, 200, 24), kit::font(16),
                      kit::look::text);
  screens::buildLabel(*row, kit::localized(count, "TKN_SQUARE_COUNT_ONE", "TKN_SQUARE_COUNT").replace("%@", count),
                      QRectF(64, 30, 200, 24), kit::font(14), kit::look::hint);
  screens::buildImage2(*row, Picture::named(isOnSquare_ ? "select_kind_ios7.png" : "square_add_tag_ios7.png"),
                       {273, 21, 22, 22});
  row->addSubview(lineCell2({64, 66, 256, 1}));
  return row;
}

void ZRSquareAddCell::setPressed(bool pressed) {
  if (const auto shade = shade_.lock()) shade->setHidden(!pressed);
}
