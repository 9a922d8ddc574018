#pragma once

#include <memory>

#include "kit/look.h"
#include "kit/view.h"

namespace screens {

/// Where a list has nothing to show: a picture and a line or two that say why, or what will be there.
std::shared_ptr<kit::View> makeEmptyState(const char* picture, const QString& text, double top = 60,
                                          double width = kit::screenWidth, QColor = kit::look::secondText);

}  // namespace screens
