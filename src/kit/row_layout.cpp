#include "kit/row_layout.h"

#include <algorithm>

namespace kit {

int RowLayout::firstBelow(double y) const {
  return int(std::partition_point(rows.begin(), rows.end(), [y](const Row& row) { return row.end() <= y; }) -
             rows.begin());
}

int RowLayout::sectionAt(double y) const {
  const auto above = [y](const Section& section) { return section.end <= y; };
  return int(std::partition_point(sections.begin(), sections.end(), above) - sections.begin());
}

IndexPath RowLayout::path(int row) const {
  const auto before = [row](const Section& section) { return section.first + section.rows <= row; };
  const auto found = std::partition_point(sections.begin(), sections.end(), before);
  return {int(found - sections.begin()), row - found->first};
}

int RowLayout::row(IndexPath path) const {
  if (path.section < 0 || path.section >= int(sections.size())) return -1;
  const Section& section = sections[size_t(path.section)];
  return path.row >= 0 && path.row < section.rows ? section.first + path.row : -1;
}

}  // namespace kit
