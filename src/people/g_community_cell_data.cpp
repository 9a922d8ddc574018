#include "people/g_community_cell_data.h"

#include "core/reply.h"
#include "core/utilities.h"
#include "kit/text_table.h"
#include "screens/view_extras.h"

using kit::Picture;

std::shared_ptr<kit::View> GCommunityCellData::createCell() {
  const auto text = [this](const char* key) { return reply::text(cellData, key); };
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  row->setBackground(kit::look::card);
  screens::buildImage2(*row, Picture::named(text("img")), {6, 16, 36, 36});
  row->add<kit::Label>(QRectF(50, 10, 200, 25), text("name"), kit::font(16, true));
  row->add<kit::Label>(QRectF(50, 38, 190, 20), text("desc"), kit::font(11), kit::look::secondText);
  if (const QString count = text("count"); count.toInt() != 0) {
    auto badge = row->add<kit::Button>(QRectF(225, 18, ZRUtilities::getTxtLength(count, 12, 30) + 20, 28));
    badge->setTouchable(false);
    badge->setTitle(count);
    badge->setFont(kit::font(12));
    badge->setBackgroundImage(Picture::named("invite_fcount_bg.png"));
  }
  if (text("linked").toInt() != 0)
    screens::buildImage2(*row, Picture::named("invite_linked.png"), {268, 21, 22, 22});
  screens::buildImage2(*row, Picture::named("invite_tip.png"), {288, 21, 22, 22});
  if (lastCell) {
    auto strip = screens::buildImage2(*row, Picture::named("invite_arrow.png"), {0, 65, kit::screenWidth, 18});
    strip->add<kit::Label>(QRectF(8, -1, 300, 18), kit::localized("TKN_INVITE_GUESS"), kit::font(12));
  }
  return row;
}
