#include "core/location_finder.h"

#include <cmath>

#include "core/session_info.h"
#include "kit/location.h"

namespace {

constexpr double settled = 0.0001;  // degrees
constexpr double mostSeconds = 15;
constexpr double restsAfterFailure = 300;
constexpr double elsewhere = 300;  // metres

double latitude(const QGeoCoordinate& place) { return place.isValid() ? place.latitude() : 0; }
double longitude(const QGeoCoordinate& place) { return place.isValid() ? place.longitude() : 0; }

struct Watcher : ZRLocationFinderDelegate {
  QGeoCoordinate known;
  std::function<void()> moved;

  void isUpdatingLocation(const QGeoCoordinate&, const QGeoCoordinate&) override {
    const QGeoCoordinate place = session().getGPSLocation();
    if (known.isValid() && known.distanceTo(place) < elsewhere) return;
    if (const auto tell = std::exchange(moved, nullptr)) tell();
  }
  void updateLocationError(const QString&) override {}
};

}  // namespace

ZRLocationFinder& ZRLocationFinder::sharedZRLocationFinder() {
  static ZRLocationFinder finder;
  return finder;
}

void ZRLocationFinder::startUpdateLocationNew(const std::shared_ptr<ZRLocationFinderDelegate>& delegate) {
  if (!gpsOn_ && kit::now() < triesAgainAt_) {
    if (delegate) delegate->updateLocationError("No position a moment ago");
    return;
  }
  if (!gpsOn_ || !hasFix_) {
    wait(delegate);
    if (!gpsOn_) begin();
    return;
  }
  session().gpsLocation = current_;
  if (delegate) delegate->isUpdatingLocation(current_, current_);
}

std::shared_ptr<void> ZRLocationFinder::watch(std::function<void()> moved) {
  const auto watcher = std::make_shared<Watcher>();
  startUpdateLocationNew(watcher);  // an answer at once is known from the start
  watcher->known = session().getGPSLocation();
  watcher->moved = std::move(moved);
  return watcher;
}

void ZRLocationFinder::wait(const std::shared_ptr<ZRLocationFinderDelegate>& delegate) {
  std::erase_if(waiting_, [&](const auto& other) { return other.expired() || other.lock() == delegate; });
  if (delegate) waiting_.push_back(delegate);
}

void ZRLocationFinder::tell(const Waiting& waiting, const std::function<void(ZRLocationFinderDelegate&)>& what) {
  for (const auto& each : waiting)
    if (const auto delegate = each.lock()) what(*delegate);
}

void ZRLocationFinder::startLocationManager(const std::shared_ptr<ZRLocationFinderDelegate>& delegate) {
  wait(delegate);
  start_.cancel();
  start_ = kit::after(6, [this] { startLocation(); });
}

void ZRLocationFinder::startLocation() {
  tell(Waiting(waiting_), [](auto& delegate) { delegate.willUpdateLocation(); });
  if (!gpsOn_) begin();
}

void ZRLocationFinder::stopLocationManager() {
  const Waiting waiting = waiting_;
  stopUpdateLocationNew();
  tell(waiting, [](auto& delegate) { delegate.didUpdateLocation(); });
}

void ZRLocationFinder::begin() {
  gpsOn_ = true;
  hasFix_ = false;
  limit_ = kit::after(mostSeconds, [this] { giveUpWaiting(); });
  kit::LocationSource& source = kit::location();
  source.on_fix = [this](const QGeoCoordinate& fix) { update(fix); };
  source.on_error = [this](const QString& why) { fail(why); };
  source.start();
}

void ZRLocationFinder::stopUpdateLocationNew() {
  waiting_.clear();
  start_.cancel();
  limit_.cancel();
  if (!std::exchange(gpsOn_, false)) return;
  kit::location().stop();
}

void ZRLocationFinder::update(const QGeoCoordinate& fix) {
  if (!gpsOn_) return;
  const QGeoCoordinate before = std::exchange(current_, fix);
  hasFix_ = true;
  if (std::abs(latitude(fix) - latitude(before)) < settled &&
      std::abs(longitude(fix) - longitude(before)) < settled)
    accept(fix, before);
}

void ZRLocationFinder::accept(const QGeoCoordinate& fix, const QGeoCoordinate& before) {
  session().gpsLocation = fix;
  session().gpsStatus = 2;
  const Waiting waiting = waiting_;
  stopUpdateLocationNew();
  const QGeoCoordinate told = kit::location().isEnabled() ? fix : QGeoCoordinate(0, 0);
  tell(waiting, [&](auto& delegate) { delegate.isUpdatingLocation(told, before); });
}

void ZRLocationFinder::fail(const QString& why) {
  triesAgainAt_ = kit::now() + restsAfterFailure;
  const Waiting waiting = waiting_;
  stopUpdateLocationNew();
  tell(waiting, [&](auto& delegate) { delegate.updateLocationError(why); });
}

/// A device that lies still may tell its place only once.
void ZRLocationFinder::giveUpWaiting() { hasFix_ ? accept(current_, current_) : fail("No position in time"); }
