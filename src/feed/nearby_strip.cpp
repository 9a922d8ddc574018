#include "feed/nearby_strip.h"

#include "core/reply.h"
#include "kit/text_table.h"
#include "records/img_data_object.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

namespace feed {
namespace {

struct Look {
  const char *title, *icon, *meanwhile;
  double side, step, radius;
  int most;
};
constexpr Look photographs{
    "TKN_FOCUS_NEAR_PHOTO", "near_pic_header.png", "default_square_cell_rect.png", 67, 71.5, 0, 4};
constexpr Look people{"TKN_NEARBY_PEOPLE", "near_pp_header.png", "default_head.png", 42, 48, 21, 6};

}  // namespace

NearbyStrip::NearbyStrip(double y, Kind kind, const QJsonArray& entries,
                         std::function<void(const QString&)> tapped)
    : View({0, y, kit::screenWidth, high(kind)}) {
  constexpr double left = 19;
  const Look& look = kind == Photographs ? photographs : people;
  add<View>(QRectF(left, 0, width() - 2 * left, 0.5))->setBackground(kit::look::hairline);
  add<kit::ImageView>(QRectF(left, 12, 16, 16), kit::Picture::named(look.icon));
  add<kit::Label>(QRectF(left + 22, 10, 240, 20), kit::localized(look.title), kit::font(12),
                  kit::look::secondText);
  for (int i = 0; i < std::min(int(entries.size()), look.most); ++i) {
    auto picture = add<GImageView>(QRectF(left + look.step * i, 38, look.side, look.side));
    picture->setRound(look.radius);
    const QString url = ImgDataObject(entries[i]).thumbnailURL;
    picture->loadImage(url, kit::Picture::named(look.meanwhile));
    const QString id = reply::text(entries[i], "id", reply::text(entries[i], "user_id"));
    if (!id.isEmpty()) screens::buildBlankBtn(*picture, [tapped, id] { tapped(id); });
  }
}

}  // namespace feed
