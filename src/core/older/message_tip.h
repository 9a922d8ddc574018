#pragma once

#include <memory>

#include "kit/image_view.h"

namespace core {

/// A bubble with a hint at the foot of the screen; the picture is one that ships with the product.
std::shared_ptr<kit::View> createMsgTip(const QString& text, const QString& bgFilename);
std::shared_ptr<kit::View> createMsgTip(const QString& title, const QString& content, const QString& bgFilename);

}  // namespace core
