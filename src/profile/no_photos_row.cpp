#include "profile/no_photos_row.h"

#include "kit/text_table.h"
#include "screens/view_extras.h"

static void addText(kit::View& row, const char* text, QRectF frame, double size) {
  auto label = screens::buildLabel(row, kit::localized(text), frame, kit::font(size), kit::look::secondText);
  label->setAlignment(Qt::AlignHCenter);
}

std::shared_ptr<kit::View> GOtherNoImageData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 80));
  addText(*row, "TKN_TA_HAVE_NO_IMAGE7", {59, 25, 200, 36}, 14);
  return row;
}

std::shared_ptr<kit::View> GmeNoImageData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 200));
  if (!isPersonalHome) {
    addText(*row, "TKN_NO_FAVIROT", {10, 20, 300, 50}, 14);
    return row;
  }
  addText(*row, "TKN_ME_NO_DATA", {59, 20, 200, 36}, 14);
  screens::buildImage2(*row, kit::Picture::named("me_no_data_5.png"), {145, 68, 30, 75});
  return row;
}
