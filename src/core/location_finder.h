#pragma once

#include <QGeoCoordinate>
#include <memory>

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

/// The one source of the device's position. Main thread.
class ZRLocationFinder {
 public:
  static ZRLocationFinder& sharedZRLocationFinder();

  /// Looks until two fixes agree, puts the place into the session, tells the latest requester and stops.
  void startUpdateLocationNew(const std::shared_ptr<ZRLocationFinderDelegate>&);
  void stopUpdateLocationNew();

  // The same, told at its beginning and end
  void startLocationManager(const std::shared_ptr<ZRLocationFinderDelegate>&);  // in a while
  void startLocation();
  void stopLocationManager();

  QGeoCoordinate currentPosition() const { return current_; }  // the latest fix, settled or not
  bool finderIsWorking() const { return gpsOn_; }

 private:
  void begin();
  void update(const QGeoCoordinate& fix);
  void accept(const QGeoCoordinate& fix, const QGeoCoordinate& before);
  void fail(const QString& why);
  void giveUpWaiting();

  std::weak_ptr<ZRLocationFinderDelegate> delegate_;
  QGeoCoordinate current_;
  bool gpsOn_ = false, hasFix_ = false;
  kit::Delayed start_, limit_;
};
