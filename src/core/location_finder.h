#pragma once

#include <QGeoCoordinate>
#include <functional>
#include <memory>
#include <vector>

#include "kit/tasks.h"

/// Whoever wants to know where the device is. Held weakly, called on the main thread.
class ZRLocationFinderDelegate {
 public:
  virtual ~ZRLocationFinderDelegate() = default;
  virtual void isUpdatingLocation(const QGeoCoordinate& fix, const QGeoCoordinate& before) = 0;
  virtual void updateLocationError(const QString& why) = 0;  // also when no fix comes in time
  virtual void willUpdateLocation() {}                       // these two only between startLocation…
  virtual void didUpdateLocation() {}                        // … and stopLocationManager
};

/// The one source of the device's position. Nobody waits for it: what is known, `session().getGPSLocation()`, will
/// do until it has found another place. Main thread.
class ZRLocationFinder {
 public:
  static ZRLocationFinder& sharedZRLocationFinder();

  /// Looks until two fixes agree, puts the place into the session, tells everybody who waits and stops. Who asks
  /// between the two fixes hears the first at once. After a failed try it rests for some minutes, and says so at
  /// once.
  void startUpdateLocationNew(const std::shared_ptr<ZRLocationFinderDelegate>&);
  void stopUpdateLocationNew();

  /// The same, for who goes on at once with the place known now: `moved` hears, once at most and while the answer
  /// is held, that the device is somewhere else.
  [[nodiscard]] std::shared_ptr<void> watch(std::function<void()> moved);

  // The same, told at its beginning and end
  void startLocationManager(const std::shared_ptr<ZRLocationFinderDelegate>&);  // in a while
  void startLocation();
  void stopLocationManager();

  QGeoCoordinate currentPosition() const { return current_; }  // the latest fix, settled or not
  bool finderIsWorking() const { return gpsOn_; }

 private:
  using Waiting = std::vector<std::weak_ptr<ZRLocationFinderDelegate>>;
  void wait(const std::shared_ptr<ZRLocationFinderDelegate>&);
  static void tell(const Waiting&, const std::function<void(ZRLocationFinderDelegate&)>& what);
  void begin();
  void update(const QGeoCoordinate& fix);
  void accept(const QGeoCoordinate& fix, const QGeoCoordinate& before);
  void fail(const QString& why);
  void giveUpWaiting();

  Waiting waiting_;
  QGeoCoordinate current_;
  bool gpsOn_ = false, hasFix_ = false;
  double triesAgainAt_ = 0;  // on the phone's clock
  kit::Delayed start_, limit_;
};
