#pragma once

#include <QImage>
#include <QMarginsF>
#include <QPainter>
#include <QString>
#include <functional>
#include <vector>

namespace kit {

/// A picture as a value: pixels, and the caps that stay unstretched when it is drawn larger.
/// Copies share their pixels, and views that show equal pictures share one texture.
struct Picture {
  QImage image;    // its device pixel ratio says how many pixels make a point
  QMarginsF caps;  // in points; zero: the whole picture stretches

  Picture() = default;
  Picture(QImage pixels, QMarginsF unstretched = {}) : image(std::move(pixels)), caps(unstretched) {}

  /// A picture that ships with the product, with or without ".png"; empty if there is none.
  static Picture named(const QString& name);

  bool isNull() const { return image.isNull(); }
  QSizeF size() const { return image.isNull() ? QSizeF() : image.deviceIndependentSize(); }

  /// The phone's rule: one point in the middle stretches, the rest are caps.
  Picture stretchable(double left, double top) const;
  void draw(QPainter&, QRectF into) const;

  /// The nine parts between the caps, row by row: which pixels go where.
  struct Patch {
    QRectF pixels, place;
  };
  std::vector<Patch> patches(QRectF into) const;
};

/// Where `Picture::named` looks. Called on any thread; the answers are remembered.
void setPictureSource(std::function<Picture(const QString& name, double ratio)>);

/// Photographs come and go all the time. From now on their memory is kept for the next ones, whichever thread
/// reads them, instead of being had from the system anew. Called first thing in main.
void keepPictureMemory();

}  // namespace kit
