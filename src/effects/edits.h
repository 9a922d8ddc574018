#pragma once

#include "effects/open.h"
#include "effects/tone.h"

namespace effects {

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
