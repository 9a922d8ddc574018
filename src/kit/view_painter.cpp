#include "kit/view_painter.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

#include "kit/view_looks.h"
#include "kit/window.h"

namespace kit {
namespace {

constexpr double mostPixels = 16384;  // beyond that no renderer takes a picture

void round(QPainter& painter, QRectF rect, double radius, QColor fill, double border, QColor borderColor) {
  painter.setRenderHint(QPainter::Antialiasing);
  painter.setPen(border > 0 ? QPen(borderColor, border) : QPen(Qt::NoPen));
  painter.setBrush(fill.isValid() ? QBrush(fill) : QBrush(Qt::NoBrush));
  rect.adjust(border / 2, border / 2, -border / 2, -border / 2);
  radius = std::max(
      0.0, std::min({radius, rect.width() / 2 + border / 2, rect.height() / 2 + border / 2}) - border / 2);
  painter.drawRoundedRect(rect, radius, radius);
}

/// As small as it can be with one point in the middle to stretch.
Picture smallest(QSizeF size, double cap, double ratio, const std::function<void(QPainter&, QRectF)>& draw) {
  const double least = 2 * std::ceil(cap) + 1;
  QRectF area(0, 0, std::min(size.width(), least), std::min(size.height(), least));
  Picture made = drawn(area, ratio, [&](QPainter& painter) { draw(painter, area); });
  if (area.size() == size || made.isNull()) return made;
  const double across = std::floor((area.width() - 1) / 2), down = std::floor((area.height() - 1) / 2);
  made.caps = {across, down, area.width() - across - 1, area.height() - down - 1};
  return made;
}

/// What many views have alike is drawn once, and then shares a texture too.
template <class Key>
Picture& remembered(const Key& key) {
  static std::map<Key, Picture> known;
  if (known.size() > 300) known.clear();
  return known[key];
}

}  // namespace

Picture drawn(QRectF& area, double ratio, const std::function<void(QPainter&)>& draw, bool isSolid) {
  if (area.width() <= 0 || area.height() <= 0) return {};
  const QPointF from(std::floor(area.left() * ratio + 0.01), std::floor(area.top() * ratio + 0.01));
  const QPointF to(std::ceil(area.right() * ratio - 0.01), std::ceil(area.bottom() * ratio - 0.01));
  const QSize pixels(int(std::min(to.x() - from.x(), mostPixels)), int(std::min(to.y() - from.y(), mostPixels)));
  if (pixels.isEmpty()) return {};
  QImage image(pixels, isSolid ? QImage::Format_RGB32 : QImage::Format_ARGB32_Premultiplied);
  if (!isSolid) image.fill(Qt::transparent);
  area = {from / ratio, QSizeF(pixels) / ratio};
  QPainter painter(&image);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
  painter.scale(ratio, ratio);
  painter.translate(-area.topLeft());
  draw(painter);
  painter.end();
  image.setDevicePixelRatio(ratio);
  return image;
}

Picture panel(QSizeF size, double radius, QColor fill, double border, QColor borderColor, double ratio) {
  radius = std::min({radius, size.width() / 2, size.height() / 2});
  const double least = 2 * std::ceil(std::max(radius, border)) + 1;
  const auto key = std::make_tuple(std::min(size.width(), least), std::min(size.height(), least),
                                   size.width() > least, size.height() > least, radius,
                                   fill.isValid() ? fill.rgba() : 0u, border, borderColor.rgba(), ratio);
  Picture& made = remembered(key);
  if (made.isNull())
    made = smallest(size, std::max(radius, border), ratio, [&](QPainter& painter, QRectF area) {
      round(painter, area, radius, fill, border, borderColor);
    });
  return made;
}

Picture shadow(QSizeF size, double radius, QColor color, double blurred, double ratio) {
  const QSizeF whole = size + QSizeF(2 * blurred, 2 * blurred);
  const double cap = radius + 2 * blurred, least = 2 * std::ceil(cap) + 1;
  const auto key =
      std::make_tuple(std::min(whole.width(), least), std::min(whole.height(), least), whole.width() > least,
                      whole.height() > least, radius, color.rgba(), blurred, ratio);
  Picture& made = remembered(key);
  if (!made.isNull()) return made;
  made = smallest(whole, cap, ratio, [&](QPainter& painter, QRectF area) {
    round(painter, area.adjusted(blurred, blurred, -blurred, -blurred), radius, color, 0, {});
  });
  blur(made.image, blurred * ratio);
  return made;
}

/// Three box filters in a row come close to a bell curve.
void blur(QImage& image, double pixels) {
  const int reach = int(pixels / 3);
  if (reach < 1) return;
  const auto pass = [reach](uchar* first, qsizetype step, int count) {
    static thread_local std::vector<uchar> line;
    line.resize(size_t(count));
    for (int i = 0; i < count; ++i) line[size_t(i)] = first[i * step];
    int sum = 0;
    const auto at = [&](int i) { return i < 0 || i >= count ? 0 : int(line[size_t(i)]); };
    for (int i = -reach; i < reach; ++i) sum += at(i);
    for (int i = 0; i < count; ++i) {
      sum += at(i + reach);
      first[i * step] = uchar(sum / (2 * reach + 1));
      sum -= at(i - reach);
    }
  };
  uchar* bits = image.bits();
  const qsizetype row = image.bytesPerLine();
  for (int round = 0; round < 3; ++round)
    for (int channel = 0; channel < 4; ++channel) {
      for (int y = 0; y < image.height(); ++y) pass(bits + y * row + channel, 4, image.width());
      for (int x = 0; x < image.width(); ++x) pass(bits + x * 4 + channel, row, image.height());
    }
}

void ViewPainter::paint(View& view, QPainter& painter) {
  if (view.hidden_ || view.opacity() <= 0) return;
  painter.save();
  painter.translate(view.position());
  if (view.looks_ && view.looks_->turned) {
    const QPointF middle = QRectF(QPointF(), static_cast<QQuickItem&>(view).size()).center();
    painter.translate(middle);
    painter.setTransform(view.looks_->turned->shown, true);
    painter.translate(-middle);
  }
  painter.setOpacity(painter.opacity() * view.opacity());
  if (view.isOne_) {
    QRectF place;
    const Picture one =
        whole(view, painter.device()->devicePixelRatio() * std::max(1.0, painter.transform().m11()), place);
    one.draw(painter, place);
  } else {
    paintInside(view, painter);
  }
  painter.restore();
}

void ViewPainter::paintInside(View& view, QPainter& painter) {
  const QRectF bounds(QPointF(), static_cast<QQuickItem&>(view).size());
  if (view.looks_) {
    const View::Looks& own = *view.looks_;
    if (own.cornerRadius > 0 || own.borderWidth > 0)
      round(painter, bounds, own.cornerRadius, view.shownBackground_, own.borderWidth, own.borderColor);
    else if (view.shownBackground_.isValid())
      painter.fillRect(bounds, view.shownBackground_);
    own.backdrop.draw(painter, bounds);
    if (own.clips) painter.setClipRect(bounds, Qt::IntersectClip);
  } else if (view.shownBackground_.isValid()) {
    painter.fillRect(bounds, view.shownBackground_);
  }
  painter.save();
  if (view.drawsContent()) view.draw(painter);
  painter.restore();
  QQuickItem* holder = view.subviewHolder();
  if (holder != &view) painter.translate(holder->position());
  for (size_t i = 0; i < view.subviews_.size(); ++i) paint(*view.subviews_[i], painter);
}

/// Children may hang out of their parent.
QRectF ViewPainter::extent(const View& view) {
  QRectF all = view.bounds();
  if (view.clipsToBounds()) return all;
  for (const auto& child : view.subviews_)
    if (!child->hidden_) all |= child->toSuperview().mapRect(extent(*child));
  return all;
}

Picture ViewPainter::whole(View& view, double ratio, QRectF& place) {
  place = extent(view);
  const double radius = view.cornerRadius();
  const bool isFramed = radius > 0 || (view.looks_ && view.looks_->borderWidth > 0);
  // What is known to hide all behind it needs neither blending nor what is behind it. While its size is animated,
  // it doesn't yet fill what it will.
  const QColor fill = view.shownBackground_;
  const QSizeF pixels = place.size() * ratio;
  const bool isSolid = !isFramed && fill.isValid() && fill.alpha() == 255 && place == view.bounds() &&
                       place.size() == static_cast<QQuickItem&>(view).size() && pixels == QSizeF(pixels.toSize());
  Picture all = drawn(
      place, ratio, [&](QPainter& painter) { paintInside(view, painter); }, isSolid);
  if (all.isNull() || radius <= 0 || !view.clipsToBounds()) return all;
  QRectF same = place;
  const Picture mask =
      drawn(same, ratio, [&](QPainter& painter) { round(painter, view.bounds(), radius, Qt::black, 0, {}); });
  QPainter painter(&all.image);
  painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
  painter.drawImage(0, 0, mask.image);
  painter.end();
  return all;
}

}  // namespace kit
