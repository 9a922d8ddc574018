#pragma once

#include "core/location_finder.h"

/// Waits once for the place of the device, until it is let go of; `told` hears whether there is one.
class DeviceFix : public ZRLocationFinderDelegate {
 public:
  static std::shared_ptr<DeviceFix> ask(std::function<void(bool found)> told) {
    auto asker = std::make_shared<DeviceFix>();
    asker->told_ = std::move(told);
    ZRLocationFinder::sharedZRLocationFinder().startUpdateLocationNew(asker);
    return asker;
  }

 private:
  void isUpdatingLocation(const QGeoCoordinate&, const QGeoCoordinate&) override { tell(true); }
  void updateLocationError(const QString&) override { tell(false); }
  void tell(bool found) {
    if (const auto told = std::exchange(told_, nullptr)) told(found);
  }

  std::function<void(bool)> told_;
};
