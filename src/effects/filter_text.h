#pragma once

#include <QJsonObject>
#include <optional>

#include "effects/image_filter.h"

namespace effects {

/// A filter as it is written down: in `resources/filters.json`, which explains the words, and in the "filter.txt"
/// of a package. Pictures it names are looked for in `folder`. Nothing: it asks for what can't be, such as a file
/// elsewhere or a picture of 30,000 pixels.
std::optional<ZRImageFilterObj> readFilter(const QString& id, const QJsonObject& text, const QString& folder = {});

}  // namespace effects
