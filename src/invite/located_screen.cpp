#include "invite/located_screen.h"

#include "kit/self.h"

bool LocatedScreen::reloadTableWithData(const QString& list) {
  waiting_ = list;
  ZRLocationFinder::sharedZRLocationFinder().startUpdateLocationNew(kit::self(this));
  return true;
}

void LocatedScreen::isUpdatingLocation(const QGeoCoordinate&, const QGeoCoordinate&) {
  if (const auto list = std::exchange(waiting_, {})) PagedScreen::reloadTableWithData(*list);
}

void LocatedScreen::updateLocationError(const QString&) { LocatedScreen::isUpdatingLocation({}, {}); }
