#include "profile/older/g_visitor_cell_data.h"

#include "core/reply.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "profile/zr_caller_list_view_controller.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/view_extras.h"

std::shared_ptr<kit::View> GVisitorCellData::createCell() {
  constexpr int most = 7;
  constexpr double side = 32;
  auto strip = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  strip->setBackground(kit::look::card);
  const QFont font = kit::font(kit::isEnglish() ? 10 : 14);
  strip->add<kit::Label>(QRectF(4, 13, 30, 20), kit::localized("TKN_NEW_VISITOR_TITLE"), font, kit::look::text)
      ->setAlignment(Qt::AlignHCenter);
  for (int i = 0; i < std::min<int>(most, int(visitorAll.size())); ++i) {
    const QJsonValue visitor = visitorAll[i];
    auto face = strip->add<GImageView>(QRectF(36 + 35 * i, 6, side, side));
    face->setRound(side / 2);
    face->loadImage(reply::text(visitor, "thumbnail_url"), kit::Picture::named("default_head.png"));
    screens::buildBlankBtn(*face, [id = reply::text(visitor, "id")] { profile::openHomePage(id); });
  }
  if (total > most)
    screens::buildBlankBtn(*strip, {282, 0, 38, 44}, [] {
      screens::push(std::make_shared<ZRCallerListViewController>());
    })->setImage(kit::Picture::named("me_Visitor_button.png"));
  return strip;
}
