#include "posting/g_checkin_cell_data.h"

#include "core/reply.h"
#include "kit/label.h"
#include "kit/text_table.h"
#include "screens/g_image_view.h"

using kit::Picture;

namespace {

struct Line {
  double top;
  QString text;
  QColor color = kit::look::secondText;
};

std::shared_ptr<kit::View> makeRow(std::initializer_list<Line> lines) {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 66));
  for (const Line& line : lines)
    row->add<kit::Label>(QRectF(65, line.top, 245, 15), line.text, kit::font(12), line.color);
  row->addSubview(GDataObjectV2::lineCell2({20, 66, 300, 1}));
  return row;
}

constexpr QRectF pictureFrame(8, 8, 50, 50);

}  // namespace

std::shared_ptr<kit::View> GCheckinCellData::createCell() {
  const auto text = [this](const char* key) { return reply::text(cellData, key); };
  auto row = makeRow(
      {{6, text("name"), kit::look::text},
       {25, text("address")},
       isLast_ ? Line{44, kit::localized("TKN_LOCTION_TAG"), kit::rgb(0xC43542)} : Line{44, text("distance")}});
  row->add<GImageView>(pictureFrame)->loadImage(text("thumbnail_url"), Picture::named("default_fill.png"));
  return row;
}

std::shared_ptr<kit::View> GFirstCheckCellData::createCell() {
  auto row = makeRow(
      {{14, reply::text(cellData, "address"), kit::look::text}, {35, kit::localized("TKN_MYSELF_LOCATION")}});
  row->add<kit::ImageView>(pictureFrame, Picture::named("location_myself.png"));
  return row;
}
