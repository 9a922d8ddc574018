#pragma once

#include "kit/view.h"

/// Who a strip of photographs is by. A tap on it is its owner's affair.
class ZRSquarePeopleHeader : public kit::View {
 public:
  ZRSquarePeopleHeader(QRectF frame, const QJsonObject& person, bool isStar);  // stars: who vouches for them
};
