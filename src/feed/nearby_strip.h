#pragma once

#include <QJsonArray>
#include <functional>

#include "kit/view.h"

namespace feed {

/// What is near a post's place: the first photographs, or the first people, side by side under their title.
class NearbyStrip : public kit::View {
 public:
  enum Kind { Photographs, People };
  static constexpr double high(Kind kind) { return kind == Photographs ? 120 : 98; }

  /// `tapped` hears the id. Whoever has none can't be tapped.
  NearbyStrip(double y, Kind, const QJsonArray& entries, std::function<void(const QString& id)> tapped);
};

}  // namespace feed
