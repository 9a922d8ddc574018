#include "kit/picture.h"

#include <malloc.h>

#include <QGuiApplication>
#include <QHash>
#include <algorithm>
#include <cmath>
#include <mutex>

namespace kit {
namespace {

struct Named {
  std::mutex lock;
  std::function<Picture(const QString&, double)> source;
  QHash<QString, Picture> known;
};

Named& pictures() {
  static Named all;
  return all;
}

/// Where the three parts of one direction begin and end. Caps that don't fit shrink together. All are whole pixels
/// long, or there would be gaps between them.
struct Parts {
  double at[4];
  Parts(double from, double length, double first, double last, double ratio)
      : at{from, from + first, from + length - last, from + length} {
    if (first + last > length && first + last > 0) at[1] = at[2] = from + length * first / (first + last);
    for (double& place : at) place = from + std::round((place - from) * ratio) / ratio;
  }
};

}  // namespace

Picture Picture::named(const QString& name) {
  const QString key = name.endsWith(".png") ? name.chopped(4) : name;
  Named& all = pictures();
  std::function<Picture(const QString&, double)> source;
  {
    const std::lock_guard guard(all.lock);
    if (const auto found = all.known.constFind(key); found != all.known.constEnd()) return *found;
    source = all.source;
  }
  if (!source || key.isEmpty()) return {};
  Picture made = source(key, qGuiApp ? qGuiApp->devicePixelRatio() : 1.0);
  const std::lock_guard guard(all.lock);
  // Another thread may have been faster: its pixels are the shared ones.
  if (const auto found = all.known.constFind(key); found != all.known.constEnd()) return *found;
  all.known.insert(key, made);
  return made;
}

void setPictureSource(std::function<Picture(const QString&, double)> source) {
  Named& all = pictures();
  const std::lock_guard guard(all.lock);
  all.source = std::move(source);
  all.known.clear();
}

Picture Picture::stretchable(double left, double top) const {
  const QSizeF whole = size();
  Picture made = *this;
  made.caps = {left, top, std::max(0.0, whole.width() - left - 1), std::max(0.0, whole.height() - top - 1)};
  return made;
}

void Picture::draw(QPainter& painter, QRectF into) const {
  if (isNull() || into.isEmpty()) return;
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  if (caps.isNull()) return painter.drawImage(into, image);
  for (const Patch& patch : patches(into))
    if (!patch.pixels.isEmpty() && !patch.place.isEmpty()) painter.drawImage(patch.place, image, patch.pixels);
}

std::vector<Picture::Patch> Picture::patches(QRectF into) const {
  const double ratio = image.devicePixelRatio();
  const Parts fromX(0, image.width(), caps.left() * ratio, caps.right() * ratio, 1);
  const Parts fromY(0, image.height(), caps.top() * ratio, caps.bottom() * ratio, 1);
  const Parts toX(into.x(), into.width(), caps.left(), caps.right(), ratio);
  const Parts toY(into.y(), into.height(), caps.top(), caps.bottom(), ratio);
  std::vector<Patch> all;
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column)
      all.push_back({{QPointF(fromX.at[column], fromY.at[row]), QPointF(fromX.at[column + 1], fromY.at[row + 1])},
                     {QPointF(toX.at[column], toY.at[row]), QPointF(toX.at[column + 1], toY.at[row + 1])}});
  return all;
}

void keepPictureMemory() {
  constexpr int largest = 32 << 20;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, largest);
  mallopt(M_TRIM_THRESHOLD, 2 * largest);
}

}  // namespace kit
