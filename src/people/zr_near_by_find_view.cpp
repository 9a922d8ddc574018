#include "people/zr_near_by_find_view.h"

#include <algorithm>

#include "kit/text_table.h"

constexpr struct {
  const char* text;
  int metres;
} radii[] = {{"TKN_SEARH_ONE_KM", 1000},
             {"TKN_SEARH_THREE_KM", 3000},
             {"TKN_SEARH_TEN_KM", 10000},
             {"TKN_SEARH_TWENTY_KM", 20000}};

ZRNearByFindView::ZRNearByFindView(QRectF frame) : View(frame) {
  auto table = add<kit::TableView>(QRectF(12, 0, 296, height()), kit::TableView::Style::Grouped);
  table->rowHeight = 50;
  table->rows = [](int) { return int(std::size(radii)); };
  table->cell = [](kit::IndexPath at) {
    auto cell = kit::make<kit::TableCell>();
    cell->text().setText(kit::localized(radii[at.row].text));
    cell->setAccessory(kit::TableCell::Accessory::Arrow);
    return cell;
  };
  table->on_select = [this, list = table.get()](kit::IndexPath at) {
    list->deselect();
    if (doNearBySearch) doNearBySearch(radii[at.row].metres);
  };
  table->reload();
}

QString ZRNearByFindView::titleOf(int metres) {
  const auto known = std::ranges::find(radii, metres, [](const auto& radius) { return radius.metres; });
  return known == std::end(radii) ? QString() : kit::localized(known->text);
}
