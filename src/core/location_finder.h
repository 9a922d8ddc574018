#pragma once

#include <QGeoCoordinate>
#include <memory>

/// Whoever wants to know where the device is. Held weakly, called on the main thread.
class ZRLocationFinderDelegate {
 public:
  virtual ~ZRLocationFinderDelegate() = default;
  virtual void isUpdatingLocation(const QGeoCoordinate& fix, const QGeoCoordinate& before) = 0;
  virtual void updateLocationError(const QString& why) = 0;  // also when no fix comes in time
};

/// The one source of the device's position. Main thread.
class ZRLocationFinder {
 public:
  static ZRLocationFinder& sharedZRLocationFinder();

  /// Looks until two fixes agree, puts the place into the session, tells the latest requester and stops.
  void startUpdateLocationNew(const std::shared_ptr<ZRLocationFinderDelegate>&);
  void stopUpdateLocationNew();
  void setDelegate(const std::shared_ptr<ZRLocationFinderDelegate>&);
  QGeoCoordinate currentPosition() const;
  bool finderIsWorking() const;

 private:
  ZRLocationFinder();
  struct Parts;
  std::unique_ptr<Parts> parts_;
};
