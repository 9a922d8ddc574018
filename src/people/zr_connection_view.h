#pragma once

#include <QJsonArray>

#include "kit/view.h"

/// The outside services that a user has linked, side by side. A tap opens their page there.
class ZRConnectionVIew : public kit::View {
 public:
  ZRConnectionVIew(QRectF frame, const QJsonArray& services, int most);
};
