#pragma once

#include <vector>

#include "kit/table_view.h"

namespace kit {

/// Where each row of a table lies. Rows are counted through all sections; finding one takes a binary search.
struct RowLayout {
  struct Section {
    int first = 0, rows = 0;
    double top = 0, header = 0, footer = 0, end = 0;
  };
  struct Row {
    double top = 0, height = 0;
    double end() const { return top + height; }
  };
  std::vector<Section> sections;
  std::vector<Row> rows;
  double end = 0;

  int firstBelow(double y) const;  // the first row that reaches below y; the count if none
  int sectionAt(double y) const;   // the first section that reaches below y
  IndexPath path(int row) const;
  int row(IndexPath) const;  // -1: there is none
};

}  // namespace kit
