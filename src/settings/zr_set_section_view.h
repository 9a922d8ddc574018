#pragma once

#include "kit/view.h"
#include "settings/menu_rows.h"

/// Some rows of the menu on white, between lines.
class ZRSetSectionView : public kit::View {
 public:
  ZRSetSectionView(double top, const settings::MenuRows&);

 private:
  void addLine(double x, double y);
  void addRow(double top, const settings::MenuRow&);
};
