#pragma once

#include <QString>
#include <functional>

namespace core {

/// Says something to the user, for rooms that lie below `screens::showToast`. Handed down once at start. Any
/// thread.
inline std::function<void(const QString& text)> tell = [](const QString&) {};

}  // namespace core
