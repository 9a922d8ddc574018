#pragma once

#include <QGeoCoordinate>

#include "kit/tasks.h"
#include "kit/view.h"

/// The ground around a place, with a net of lines and a scale: what is put on it stays where it belongs. It is
/// dragged, and zoomed by two fingers, the wheel or the keys.
class MapView : public kit::View {
 public:
  explicit MapView(QRectF frame) : View(frame) { setClipsToBounds(true); }

  std::function<void()> on_region;  // it was moved, by whomever, and rests

  static double shortening(double latitude);  // a degree of longitude is shorter than one of latitude
  QGeoCoordinate center() const { return {latitude_, longitude_}; }
  void setRegion(const QGeoCoordinate& center, double span, double seconds = 0);  // degrees from side to side

  /// Its bottom's middle goes on the place. What goes `above` it keeps inside the map as long as the place does.
  void put(const std::shared_ptr<kit::View>&, const QGeoCoordinate&, double above = 0);

  bool touch(const kit::Touch&) override;
  bool followsDrags() const override { return true; }
  bool key(const QKeyEvent&) override;

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }
  void wheelEvent(QWheelEvent*) override;

 private:
  struct Item {
    std::weak_ptr<kit::View> view;
    QGeoCoordinate place;
    double above;
  };
  QPointF pointOf(const QGeoCoordinate&) const;
  void move(QPointF by);  // points
  void zoom(double factor, QPointF around);
  void show(double latitude, double longitude, double span);
  void arrange(const Item&);
  void comeToRest(double seconds = 0.3);
  double pointsPerDegree() const { return width() / span_; }
  void drawNet(QPainter&, double step) const;
  void drawScale(QPainter&, double metres) const;

  double latitude_ = 0, longitude_ = 0, span_ = 5;
  std::vector<Item> items_;
  std::optional<kit::Touch> last_;
  bool isMoved_ = false;  // by the touch in progress
  kit::Delayed resting_;
};
