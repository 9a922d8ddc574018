#include "effects/tone.h"

#include <algorithm>
#include <cmath>

namespace effects {
namespace {

/// Steepness in each point, such that the line stays between its neighbours (Fritsch and Carlson's rule).
std::vector<double> slopes(const QPolygonF& line) {
  const auto steepness = [&](qsizetype i) {
    return (line[i + 1].y() - line[i].y()) / std::max(1e-3, line[i + 1].x() - line[i].x());
  };
  std::vector<double> found;
  for (qsizetype i = 0; i < line.size(); ++i) {
    const double before = steepness(std::max<qsizetype>(i - 1, 0)),
                 after = steepness(std::min(i, line.size() - 2));
    found.push_back(before * after <= 0 ? 0 : 2 * before * after / (before + after));
  }
  return found;
}

class Line {
 public:
  explicit Line(QPolygonF points) : points_(std::move(points)) {
    std::ranges::sort(points_, {}, &QPointF::x);
    if (points_.size() > 1) slopes_ = slopes(points_);
  }

  double at(double x) const {
    if (points_.size() < 2) return x;
    if (x <= points_.front().x()) return points_.front().y();
    if (x >= points_.back().x()) return points_.back().y();
    const auto next = std::ranges::upper_bound(points_, x, {}, &QPointF::x) - points_.begin();
    const QPointF from = points_[next - 1], to = points_[next];
    const double width = to.x() - from.x(), t = (x - from.x()) / width, u = 1 - t;
    return u * u * (1 + 2 * t) * from.y() + t * t * (1 + 2 * u) * to.y() +
           width * t * u * (u * slopes_[size_t(next - 1)] - t * slopes_[size_t(next)]);
  }

 private:
  QPolygonF points_;
  std::vector<double> slopes_;
};

}  // namespace

Recipe::Colors saturated(double amount) {
  constexpr float bright[] = {0.299f, 0.587f, 0.114f};
  Recipe::Colors colors{};
  for (size_t to = 0; to < 3; ++to)
    for (size_t from = 0; from < 3; ++from)
      colors[to][from] = float(1 - amount) * bright[from] + (to == from ? float(amount) : 0);
  return colors;
}

std::vector<QRgba64> lookup(const Curves& curves) {
  const Line all(curves.all), red(curves.red), green(curves.green), blue(curves.blue);
  const auto level = [&](const Line& own, int from) {
    return quint16(std::lround(65535 * std::clamp(all.at(own.at(from / 255.0)), 0.0, 1.0)));
  };
  std::vector<QRgba64> table(256);
  for (int from = 0; from < 256; ++from)
    table[size_t(from)] = qRgba64(level(red, from), level(green, from), level(blue, from), 65535);
  return table;
}

Recipe recipe(const Tone& tone) {
  Recipe recipe;
  if (tone == Tone()) return recipe;
  if (tone.saturation != 0) recipe.colors = saturated(1 + tone.saturation);
  const double lift = 0.22 * tone.brightness, bend = 0.14 * tone.contrast, warm = 0.1 * tone.warmth;
  recipe.lookup =
      lookup({.all = {{0, 0}, {0.25, 0.25 + 0.75 * lift - bend}, {0.75, 0.75 + 0.75 * lift + bend}, {1, 1}},
              .red = {{0, 0}, {0.5, 0.5 + warm}, {1, 1}},
              .green = {},
              .blue = {{0, 0}, {0.5, 0.5 - warm}, {1, 1}}});
  return recipe;
}

}  // namespace effects
