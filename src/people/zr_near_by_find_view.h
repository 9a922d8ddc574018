#pragma once

#include "kit/table_view.h"

/// Asks how far away people may be.
class ZRNearByFindView : public kit::View {
 public:
  explicit ZRNearByFindView(QRectF frame);
  static QString titleOf(int metres);
  std::function<void(int metres)> doNearBySearch;
};
