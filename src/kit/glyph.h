#pragma once

#include "kit/picture.h"

namespace kit {

/// The few signs that the controls themselves need, drawn to size.
enum class Glyph { Arrow, Back, Check, Clear, Search, Minus, Plus };
Picture glyph(Glyph, double size, QColor);

}  // namespace kit
