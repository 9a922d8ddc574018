#pragma once

#include <QGeoCoordinate>
#include <functional>
#include <memory>
#include <vector>

#include "kit/tasks.h"

namespace kit {

/// Where the device is: a fix now and then from start to stop, on the main thread.
class LocationSource {
 public:
  virtual ~LocationSource() = default;
  std::function<void(const QGeoCoordinate&)> on_fix;
  std::function<void(const QString& why)> on_error;
  virtual bool isEnabled() const = 0;  // the user lets programs know the place, and something can tell it
  virtual void start() = 0;
  virtual void stop() = 0;
};

/// The one source of the program: the computer's position service, unless another was set.
LocationSource& location();
void setLocation(std::unique_ptr<LocationSource>);

/// Tells the given places one after the other and then stays at the last. No places: it fails.
class ScriptedLocation : public LocationSource {
 public:
  explicit ScriptedLocation(std::vector<QGeoCoordinate> places, double secondsBetween = 0.5);
  bool enabled = true;
  bool isEnabled() const override { return enabled; }
  void start() override;
  void stop() override { timer_.stop(); }

 private:
  std::vector<QGeoCoordinate> places_;
  double between_;
  std::size_t next_ = 0;
  Timer timer_;
};

}  // namespace kit
