#pragma once

#include "effects/open.h"
#include "effects/tone.h"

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

/// Everything that was done to a picture. The original stays as it is, so each step can be undone.
struct Edits {
  Cut cut;
  Recipe::Blur blur;
  QString effect = unchanged;
  bool isFramed = true;  // when the effect has a frame of its own
  Tone tone;
  QString frame;  // a picture of the catalogue; null: none
  std::vector<Ornament> ornaments;

  bool operator==(const Edits&) const = default;
};

void drawFrame(QImage& picture, const QString& name);  // one of the catalogue's

Recipe recipeOf(const Edits&);  // its effect's

/// The square as it will be, without its ornaments while those are still moved. Any thread.
QImage develop(const QImage& original, const Edits&, int side, bool withOrnaments);

}  // namespace effects
