#include "kit/geometry.h"

namespace kit {

QFont font(double points, bool bold) {
  QFont made;
  // Emoji must come from a family of its own, or another font answers for them in black and white.
  made.setFamilies({"WenQuanYi Micro Hei", "Noto Color Emoji"});
  made.setPixelSize(std::max(1, qRound(points)));
  made.setBold(bold);
  made.setHintingPreference(QFont::PreferNoHinting);
  return made;
}

}  // namespace kit
