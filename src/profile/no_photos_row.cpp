#include "profile/no_photos_row.h"

#include "core/reply.h"
#include "kit/button.h"
#include "kit/text_table.h"
#include "screens/view_extras.h"
#include "square/open.h"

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
    addText(*row, otherwise_, {10, 20, 300, 50}, 14);
    return row;
  }
  addText(*row, "TKN_ME_NO_DATA", {60, 2, 200, 20}, 14);  // both end above the camera's button
  screens::buildImage2(*row, kit::Picture::named("me_no_data_5.png"), {150, 23, 20, 20});
  return row;
}

namespace {

constexpr int perLine = 3;
constexpr double top = 38, lineHeight = 44;

}  // namespace

int InterestsRow::getCellHeight() {
  const int lines = (int(interests_.size()) + perLine - 1) / perLine;
  return lines == 0 ? 0 : int(top + lines * lineHeight);
}

std::shared_ptr<kit::View> InterestsRow::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  if (interests_.isEmpty()) return row;
  addText(*row, "TKN_SEE_PEOPLE_OF_INTERESTS", {10, 10, 300, 20}, 14);
  for (int i = 0; i < interests_.size(); ++i) {
    const QString id = reply::text(interests_[i], "id");
    const QString name = reply::text(interests_[i], kit::isEnglish() ? "interest_name_en" : "interest_name_cn");
    auto button = row->add<kit::Button>(QRectF(13 + 100 * (i % perLine), top + lineHeight * (i / perLine), 94, 34),
                                        [id, name] { square::openPeopleOfInterest(id, name); });
    button->setBackgroundImage(kit::Picture::named("btn_addFollow_ios7.png"));
    button->setTitle(name);
    button->setTitleColor(kit::look::accent);
    button->setFont(kit::font(14));
  }
  return row;
}
