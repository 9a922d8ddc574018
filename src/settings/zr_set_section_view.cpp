#include "settings/zr_set_section_view.h"

#include "kit/button.h"
#include "kit/text_table.h"
#include "screens/view_extras.h"

constexpr double high = 48;

ZRSetSectionView::ZRSetSectionView(double top, const settings::MenuRows& rows)
    : View({0, top, kit::screenWidth, high * double(rows.size())}) {
  add<View>(QRectF(0, 0, width(), height() - 1))->setBackground(kit::look::card);
  for (double y = 0; const settings::MenuRow& row : rows) {
    addLine(y > 0 ? 51 : 0, y);
    addRow(y, row);
    y += high;
  }
  addLine(0, height() - 1);
}

void ZRSetSectionView::addLine(double x, double y) {
  add<View>(QRectF(x, y, width() - x, 0.5))->setBackground(kit::look::hairline);
}

void ZRSetSectionView::addRow(double top, const settings::MenuRow& row) {
  auto button = add<kit::Button>(QRectF(0, top, width(), high), row.open);
  screens::buildImage2(*button, kit::Picture::named(row.picture), {15, 12, 24, 24});
  button->add<kit::Label>(QRectF(51, 14, 230, 20), kit::localized(row.text), kit::font(16));
  screens::buildImage2(*button, kit::Picture::named("settingArrow.png"), {295, 17, 9, 14});
  for (const auto& part : button->subviews()) part->setTouchable(false);
}
