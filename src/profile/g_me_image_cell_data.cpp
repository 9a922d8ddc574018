#include "profile/g_me_image_cell_data.h"

#include "kit/self.h"
#include "kit/text_table.h"
#include "photo/open.h"
#include "profile/zr_me_more_image_view_controller.h"
#include "records/img_data_object.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::Picture;

namespace {

constexpr int mostPictures = 32, perRow = 4;
constexpr double step = 78;

/// Few pictures fill the width together.
QRectF placeOf(int picture, int count, double top) {
  constexpr double side = 98;
  if (count == 1) return {7, top + 2, 306, side};
  if (count == 2) return picture == 0 ? QRectF(7, top + 2, 202, side) : QRectF(217, top + 2, side, side);
  if (count == 3) return {7.0 + 105 * picture, top + 2, side, side};
  return {6 + step * (picture % perRow), top + step * (picture / perRow), 72, 72};
}

}  // namespace

QJsonArray GMeImageCellData::picturesOf(const QJsonValue& day) {
  return reply::list(reply::object(day, "picture"), "list");
}

int GMeImageCellData::getCellHeight() {
  const int count = int(std::min<qsizetype>(picturesOf(cellData).size(), mostPictures));
  if (count == 0) return 98;
  if (count < perRow) return 153;
  return int(step) * ((count + perRow - 1) / perRow) + 48;
}

std::shared_ptr<kit::View> GMeImageCellData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  const double top = addDate(*row);
  const int count = int(picturesOf(cellData).size());
  const int shown = count > mostPictures ? mostPictures - 1 : count;
  for (int picture = 0; picture < shown; ++picture) addPicture(*row, picture, placeOf(picture, count, top));
  if (shown == count) return row;

  auto more = row->add<kit::Button>(placeOf(shown, count, top), kit::guard(this, [this] { clickMore(); }));
  more->setBackgroundImage(Picture::named("me_more_pic_button.png"));
  more->setTitle(kit::localized("TKN_NEW_PIC_MORE"));
  more->setTitleColor(kit::look::secondText);
  more->setFont(kit::font(13));
  return row;
}

double GMeImageCellData::addDate(kit::View& row) const {
  const auto label = [&](const char* key, QPointF at, const QFont& font, QColor color) {
    return screens::buildLabel(row, reply::text(cellData, key, ""), at, font, color)->frame();
  };
  const QFont small = kit::font(14);
  const QRectF day = label("day", {7, 4}, kit::font(34, true), kit::look::text);
  const QRectF week = label("week", {day.right() + 4, day.y() + 3}, small, kit::look::secondText);
  const QRectF year = label("year", {week.x(), week.bottom() + 2}, small, kit::look::hint);
  return int(year.bottom() + 5);
}

void GMeImageCellData::addPicture(kit::View& row, int picture, QRectF place) {
  const QJsonValue shown = picturesOf(cellData)[picture];
  auto view = row.add<GImageView>(place);
  view->setFit(kit::ImageView::Fit::Fill);
  view->loadImage(reply::text(shown, place.width() > 98 ? "thumbnail_url" : "s_thumbnail_url"),
                  Picture::named("default_square_cell_rect.png"));
  if (const QString badge = ImgDataObject(shown).badge(); !badge.isEmpty())
    screens::buildImage2(*view, Picture::named(badge), {place.width() - 20, place.height() - 20, 20, 20});
  screens::buildBlankBtn(*view, kit::guard(this, [this, picture] { clickMe(picture); }));
}

void GMeImageCellData::clickMe(int picture) const {
  QJsonArray all;
  for (const QJsonValue day : *numDic)
    for (const QJsonValue each : picturesOf(day)) all.append(each);
  photo::openPost(reply::text(picturesOf(cellData)[picture], "id"), all);
}

void GMeImageCellData::clickMore() const {
  auto page = std::make_shared<ZRMeMoreImageViewController>();
  page->userId = userMeId;
  page->fromDate = reply::text(cellData, "year", "").remove('-') + reply::text(cellData, "day", "");
  screens::push(page);
}
