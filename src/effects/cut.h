#pragma once

#include <QImage>
#include <QPointF>

namespace effects {

/// The square part of a picture that is used. Center and zoom are those of the turned picture; it always fills the
/// square.
struct Cut {
  QPointF center{0.5, 0.5};  // as shares of its sides
  double zoom = 1;           // 1: the shorter side fits
  int turns = 0;             // quarter turns clockwise
  bool mirrored = false;

  bool operator==(const Cut&) const = default;
};
constexpr double mostZoom = 5;
Cut inside(Cut, QSize picture);
Cut moved(const Cut&, QSize picture, QPointF by, double scale = 1);  // by shares of the square, about its middle
QImage reduced(const QImage&);                                       // so that a part of it still fills the screen
QImage cutOut(const QImage&, const Cut&, int side);                  // never larger than `side` pixels

}  // namespace effects
