#pragma once

#include "kit/geometry.h"

/// The product's few colours, named after what they are for.
namespace kit::look {

inline constexpr QColor page = rgb(0xEEF1F2);
inline constexpr QColor card = rgb(0xFFFFFF);
inline constexpr QColor bar = rgb(0xF8F8F8);
inline constexpr QColor barText = rgb(0x5E6466);
inline constexpr QColor hairline = rgb(0xDDE2E4);
inline constexpr QColor text = rgb(0x3A4145);
inline constexpr QColor secondText = rgb(0x707479);
inline constexpr QColor hint = rgb(0xA8B2B5);
inline constexpr QColor accent = rgb(0x40B3D9);
inline constexpr QColor alarm = rgb(0xF5706E);

}  // namespace kit::look
