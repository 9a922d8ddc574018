#include "square/older/g_cell_square_data.h"

#include "square/older/g_cell_square.h"

namespace {

struct Pattern {
  int height;
  std::vector<QRectF> places;
};

const Pattern patterns[] = {
    {104, {{6, 6, 204, 98}, {216, 6, 98, 98}}},
    {210, {{6, 6, 98, 98}, {6, 110, 98, 98}, {110, 6, 204, 204}}},
    {104, {{6, 6, 98, 98}, {110, 6, 204, 98}}},
    {210, {{6, 6, 204, 204}, {216, 6, 98, 98}, {216, 110, 98, 98}}},
    {104, {{6, 6, 98, 98}, {110, 6, 98, 98}, {216, 6, 98, 98}}},
};

}  // namespace

int GCellSquareData::getCellHeight() { return patterns[type_].height; }

std::shared_ptr<kit::View> GCellSquareData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  row->setBackground(kit::look::card);
  const auto& places = patterns[type_].places;
  for (size_t at = 0; at < std::min(places.size(), size_t(dataArray_.size())); ++at)
    row->add<GCellSquare>(places[at], dataArray_[qsizetype(at)].toObject());
  return row;
}
