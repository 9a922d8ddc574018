#include "square/zr_square_people_header.h"

#include <QJsonObject>

#include "kit/text_table.h"
#include "records/people_data_object.h"
#include "records/user_data_object.h"
#include "screens/view_extras.h"
#include "screens/zr7_head_view.h"

using kit::localized;
using screens::buildLabel;

namespace {

constexpr double left = 42, mostName = 168;

}  // namespace

ZRSquarePeopleHeader::ZRSquarePeopleHeader(QRectF frame, const QJsonObject& told, bool isStar) : View(frame) {
  const UserDataObject person(told);
  auto face = add<ZR7HeadView>(QRectF(5, 5, 32, 32));
  face->setHeadData(person.thumbnail_url, {}, PeopleDataObject(told).userId);
  face->setStar(person.is_vip, person.is_super_star, person.is_organization);

  const QFont bold = kit::font(14, true), small = kit::font(12);
  const double name = std::min(kit::textSize(person.display_name, bold).width() + 1, mostName);
  buildLabel(*this, person.display_name, QRectF(left, 0, name, 28), bold, kit::look::text);
  const bool isMan = person.gender == "M";
  screens::buildImage2(*this, kit::Picture::named(isMan ? "square_gender_man.png" : "square_gender_women.png"),
                       {left + name + 3, 7, 13, 13});

  if (isStar) {
    buildLabel(*this, person.verification(), QRectF(left, 20, 200, 18), small, kit::look::secondText);
    return;
  }
  buildLabel(*this, localized("TKN_STAR_PICTURE") + person.place_count, QRectF(left, 20, 90, 18), small,
             kit::look::secondText);
  buildLabel(*this, localized("TKN_STAR_FANS") + person.fan_count, QRectF(132, 20, 110, 18), small,
             kit::look::secondText);
}
