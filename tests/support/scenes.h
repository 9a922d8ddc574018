#pragma once

#include <gtest/gtest.h>

#include <QImageReader>
#include <QStringList>

inline const QStringList scenes = {"wallpapers/EveningGlow/contents/images/2560x1600.jpg",
                                   "backgrounds/friends_by_Aitzol_Berasategi.jpg",
                                   "backgrounds/picosdeeuropa_by_Aitzol_Berasategi.jpg",
                                   "backgrounds/mate/nature/Garden.jpg", "backgrounds/Wine_by_Jakkub_Mede.jpg"};

/// A square from the middle.
inline QImage photograph(const QString& name, int side) {
  QImageReader reader("/usr/share/" + name);
  const QSize size = reader.size();
  const int shorter = std::min(size.width(), size.height());
  if (shorter <= 0) return {};
  const QSize scaled = size * side / shorter;
  reader.setScaledSize(scaled);
  reader.setScaledClipRect({(scaled.width() - side) / 2, (scaled.height() - side) / 2, side, side});
  return reader.read();
}

/// Faces that are on this machine: one of a package, and more once `tools/portraits` has run.
inline QList<QImage> portraits(int side) {
  const std::pair<const char*, QRectF> known[] = {
      {"/usr/share/matplotlib/mpl-data/sample_data/grace_hopper.jpg", {0.2, 0.08, 0.7, 0.6}},
      {SOURCE_FOLDER "/build/portraits/kal-visuals-square.jpg", {0.2, 0.1, 0.6, 0.6}},
      {SOURCE_FOLDER "/build/portraits/bruce-mars.jpg", {0.2, 0.15, 0.65, 0.65}},
      {SOURCE_FOLDER "/build/portraits/marie.jpg", {0.1, 0.1, 0.8, 0.8}}};
  QList<QImage> faces;
  for (const auto& [file, part] : known) {
    const QImage whole(file);
    const QTransform size = QTransform::fromScale(whole.width(), whole.height());
    if (whole.isNull()) continue;
    faces << whole.copy(size.mapRect(part).toRect())
                 .scaled(side, side, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  }
  return faces;
}

/// How far apart two pictures of one size are, on average: 0 to 255.
inline double difference(const QImage& one, const QImage& other) {
  EXPECT_EQ(one.size(), other.size());
  double sum = 0;
  for (int y = 0; y < one.height(); y += 3)
    for (int x = 0; x < one.width(); x += 3) {
      const QColor a = one.pixelColor(x, y), b = other.pixelColor(x, y);
      sum += std::abs(a.red() - b.red()) + std::abs(a.green() - b.green()) + std::abs(a.blue() - b.blue());
    }
  return sum / 3 / (one.width() / 3.0) / (one.height() / 3.0);
}
