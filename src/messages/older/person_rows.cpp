#include "messages/older/person_rows.h"

#include "core/reply.h"
#include "core/utilities.h"
#include "kit/image_view.h"
#include "kit/label.h"
#include "screens/g_image_view.h"

namespace {

/// The first of them that says something.
QString oneOf(const QJsonObject& from, std::initializer_list<const char*> keys) {
  for (const char* key : keys)
    if (const QString text = reply::text(from, key); !text.isEmpty()) return text;
  return {};
}

std::shared_ptr<kit::View> makeRow(double high, QRectF avatar, const QString& url) {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, high));
  row->setBackground(kit::look::card);
  row->add<GImageView>(avatar)->loadImage(url, kit::Picture::named("default_head.png"));
  return row;
}

void addBadge(kit::View& row, bool isShown, QPointF center, const char* picture) {
  constexpr double side = 17;
  if (isShown)
    row.add<kit::ImageView>(QRectF(center - QPointF(side, side) / 2, QSizeF(side, side)),
                            kit::Picture::named(picture));
}

}  // namespace

std::shared_ptr<kit::View> GGooderListData::createCell() {
  const QString name = reply::text(cellData, "display_name"), when = reply::text(cellData, "creation_datetime");
  auto row = makeRow(getCellHeight(), {13, 13, 40, 40}, reply::text(cellData, "thumbnail_url"));
  constexpr QPointF corner(53, 53);
  addBadge(*row, reply::text(cellData, "is_quarvo_vip") == "true", corner, "super_star_small.png");
  addBadge(*row, reply::flag(cellData, "is_super_star"), corner, "vips.png");
  addBadge(*row, reply::text(cellData, "is_organization") == "true", corner, "organization_small.png");

  const double nameWidth = ZRUtilities::getTxtLength(name, 14, 150),
               whenWidth = ZRUtilities::getTxtLength(when, 14, 150);
  row->add<kit::Label>(QRectF(65, 10, nameWidth + 5, 21), name, kit::font(14));
  row->add<kit::Label>(QRectF(293 - whenWidth, 10, whenWidth, 21), when, kit::font(13), kit::look::hint);
  row->add<kit::Label>(QRectF(65, 31, 245, 21), reply::text(cellData, "content"), kit::font(12), kit::look::hint);
  return row;
}

std::shared_ptr<kit::View> GMessagePeopleCellData::createCell() {
  bolChecked = false;
  auto row = makeRow(getCellHeight(), {8, 8, 48, 48}, oneOf(cellData, {"thumbnail_url", "userurl"}));
  const auto isSet = [this](const char* key) { return reply::text(cellData, key) == "true"; };
  constexpr QPointF corner(51.5, 51.5);
  addBadge(*row, isSet("is_quarvo_vip") || isSet("is_vip"), corner, "super_star_small.png");
  addBadge(*row, isSet("is_super_star"), corner, "vips.png");
  addBadge(*row, isSet("is_organization"), corner, "organization_small.png");
  row->add<kit::Label>(QRectF(65, 20, 180, 21),
                       oneOf(cellData, {"display_name", "username", "vellic_display_name"}), kit::font(14));
  return row;
}
