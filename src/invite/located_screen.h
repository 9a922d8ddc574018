#pragma once

#include "core/location_finder.h"
#include "screens/paged_screen.h"

/// A screen with one list, whose first page waits until the device knows where it is.
class LocatedScreen : public PagedScreen, public ZRLocationFinderDelegate {
 protected:
  bool reloadTableWithData(const QString& list) override;
  void isUpdatingLocation(const QGeoCoordinate& fix, const QGeoCoordinate& before) override;
  void updateLocationError(const QString& why) override;  // the place known last will do

 private:
  std::optional<QString> waiting_;
};
