#pragma once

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
