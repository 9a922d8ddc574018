#include "posting/map_view.h"

#include <QKeyEvent>
#include <QWheelEvent>
#include <cmath>
#include <numbers>

#include "kit/animation.h"
#include "kit/look.h"
#include "kit/self.h"

namespace {

constexpr double metresPerDegree = 111'320, leastSpan = 0.0005, mostSpan = 60, mostLatitude = 85;

/// 1, 2 or 5 with zeros, and no less than asked.
double roundLength(double least) {
  const double power = std::pow(10, std::floor(std::log10(least)));
  for (const double step : {1.0, 2.0, 5.0})
    if (step * power >= least) return step * power;
  return 10 * power;
}

}  // namespace

double MapView::shortening(double latitude) { return std::cos(latitude * std::numbers::pi / 180); }

// Where it is

void MapView::setRegion(const QGeoCoordinate& center, double span, double seconds) {
  const double fromLat = latitude_, fromLon = longitude_, fromSpan = span_;
  const auto step = [=, this](double share) {
    show(fromLat + share * (center.latitude() - fromLat), fromLon + share * (center.longitude() - fromLon),
         fromSpan * std::pow(span / fromSpan, share));
  };
  bool moves = false;
  kit::animate(seconds, [&] { moves = kit::animateValue(*this, &span_, step); });
  if (!moves) step(1);
  comeToRest(seconds);
}

void MapView::show(double latitude, double longitude, double span) {
  latitude_ = std::clamp(latitude, -mostLatitude, mostLatitude);
  longitude_ = std::remainder(longitude, 360);
  span_ = std::clamp(span, leastSpan, mostSpan);
  std::erase_if(items_, [](const Item& item) { return item.view.expired(); });
  for (const Item& item : items_) arrange(item);
  setNeedsDisplay();
}

void MapView::comeToRest(double seconds) {
  resting_.cancel();
  resting_ = kit::after(seconds, kit::guard(this, [this] {
                          if (on_region) on_region();
                        }));
}

QPointF MapView::pointOf(const QGeoCoordinate& place) const {
  const double east = std::remainder(place.longitude() - longitude_, 360) * shortening(latitude_);
  return bounds().center() + QPointF(east, latitude_ - place.latitude()) * pointsPerDegree();
}

void MapView::put(const std::shared_ptr<kit::View>& view, const QGeoCoordinate& place, double above) {
  addSubview(view);
  items_.push_back({view, place, above});
  arrange(items_.back());
}

void MapView::arrange(const Item& item) {
  const auto view = item.view.lock();
  if (!view) return;
  constexpr double edge = 8;
  const QPointF at = pointOf(item.place);
  const double wide = view->width();
  double x = at.x() - wide / 2;
  if (item.above > 0)
    x = std::clamp(std::clamp(x, edge, width() - wide - edge), at.x() - wide - edge, at.x() + edge);
  view->setFrame({x, at.y() - item.above - view->height(), wide, view->height()});
}

// What the user does

void MapView::move(QPointF by) {
  const double degree = pointsPerDegree();
  show(latitude_ + by.y() / degree, longitude_ - by.x() / degree / shortening(latitude_), span_);
}

/// What lies there stays there.
void MapView::zoom(double factor, QPointF around) {
  const double before = span_;
  show(latitude_, longitude_, span_ / factor);
  move((around - bounds().center()) * (1 - before / span_));
}

bool MapView::touch(const kit::Touch& touch) {
  using Phase = kit::Touch::Phase;
  if (touch.phase == Phase::Moved && last_) {
    isMoved_ = true;
    move(touch.position - last_->position);
    if (touch.second && last_->second) {
      const double now = QLineF(touch.position, *touch.second).length();
      const double before = QLineF(last_->position, *last_->second).length();
      if (before > 1) zoom(now / before, convertFromWindow(touch.position));
    }
  }
  last_ = touch;
  if (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled) {
    last_.reset();
    if (std::exchange(isMoved_, false)) comeToRest();
  }
  return true;
}

void MapView::wheelEvent(QWheelEvent* event) {
  zoom(std::pow(1.2, event->angleDelta().y() / 120.0), convertFromWindow(event->scenePosition()));
  comeToRest();
  event->accept();
}

bool MapView::key(const QKeyEvent& event) {
  constexpr double far = 60;
  const std::pair<int, QPointF> ways[] = {
      {Qt::Key_Up, {0, far}}, {Qt::Key_Down, {0, -far}}, {Qt::Key_Left, {far, 0}}, {Qt::Key_Right, {-far, 0}}};
  const auto way = std::ranges::find(ways, event.key(), &std::pair<int, QPointF>::first);
  const bool isCloser = event.key() == Qt::Key_Plus || event.key() == Qt::Key_Equal;
  if (way != std::end(ways))
    move(way->second);
  else if (isCloser || event.key() == Qt::Key_Minus)
    zoom(isCloser ? 1.5 : 1 / 1.5, bounds().center());
  else
    return false;
  comeToRest();
  return true;
}

// The ground

void MapView::draw(QPainter& painter) {
  constexpr double leastMesh = 50;
  const double metres = roundLength(leastMesh / pointsPerDegree() * metresPerDegree);
  painter.fillRect(bounds(), kit::look::page);
  drawNet(painter, metres / metresPerDegree);
  drawScale(painter, metres);
}

void MapView::drawNet(QPainter& painter, double step) const {
  const QPointF middle = bounds().center();
  const double degree = pointsPerDegree(), stepEast = step / shortening(latitude_);
  painter.setPen(QPen(kit::look::card, 2));
  const double mesh = step * degree;
  const double top = middle.y() + std::remainder(latitude_, step) * degree;
  const double left = middle.x() - std::remainder(longitude_, stepEast) * shortening(latitude_) * degree;
  for (double y = std::fmod(top, mesh); y < height(); y += mesh) painter.drawLine(QPointF(0, y), {width(), y});
  for (double x = std::fmod(left, mesh); x < width(); x += mesh) painter.drawLine(QPointF(x, 0), {x, height()});
}

void MapView::drawScale(QPainter& painter, double metres) const {
  const double length = metres / metresPerDegree * pointsPerDegree(), y = height() - 14;
  const QString text = metres < 1000 ? QString("%1 m").arg(metres) : QString("%1 km").arg(metres / 1000);
  painter.setPen(QPen(kit::look::secondText, 1));
  painter.drawLine(QPointF(12, y), {12 + length, y});
  for (const double x : {12.0, 12 + length}) painter.drawLine(QPointF(x, y - 4), {x, y});
  painter.setFont(kit::font(10));
  painter.drawText(QRectF(12, y - 18, 100, 14), Qt::AlignLeft | Qt::AlignVCenter, text);
}
