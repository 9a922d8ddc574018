#include "kit/location.h"

#include <QGeoPositionInfoSource>

#include "kit/the_one.h"

namespace kit {
namespace {

class ComputerLocation : public LocationSource {
 public:
  bool isEnabled() const override { return service() != nullptr; }

  void start() override {
    if (service()) return service()->startUpdates();
    none_ = after(0, [this] {
      if (on_error) on_error("this computer has no position service");
    });
  }

  void stop() override {
    none_.cancel();
    if (service_) service_->stopUpdates();
  }

  ~ComputerLocation() override { none_.cancel(); }

 private:
  QGeoPositionInfoSource* service() const {
    if (std::exchange(asked_, true)) return service_.get();
    service_.reset(QGeoPositionInfoSource::createDefaultSource(nullptr));
    if (!service_) return nullptr;
    QObject::connect(service_.get(), &QGeoPositionInfoSource::positionUpdated,
                     [this](const QGeoPositionInfo& info) {
                       if (on_fix && info.isValid()) on_fix(info.coordinate());
                     });
    QObject::connect(service_.get(), &QGeoPositionInfoSource::errorOccurred, [this](auto error) {
      if (on_error && error != QGeoPositionInfoSource::NoError) on_error("the position service failed");
    });
    return service_.get();
  }

  mutable bool asked_ = false;  // loading the service takes a while: only when it is needed
  mutable std::unique_ptr<QGeoPositionInfoSource> service_;
  Delayed none_;
};

}  // namespace

LocationSource& location() { return *theOne<LocationSource, ComputerLocation>(); }
void setLocation(std::unique_ptr<LocationSource> other) {
  theOne<LocationSource, ComputerLocation>() = std::move(other);
}

ScriptedLocation::ScriptedLocation(std::vector<QGeoCoordinate> places, double secondsBetween)
    : places_(std::move(places)), between_(secondsBetween) {}

void ScriptedLocation::start() {
  next_ = 0;
  timer_.start(between_, [this] {
    if (places_.empty()) {
      stop();
      if (on_error) on_error("no place");
    } else if (on_fix) {
      on_fix(places_[std::min(next_++, places_.size() - 1)]);
    }
  });
}

}  // namespace kit
