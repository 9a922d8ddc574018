#pragma once

#include <QString>
#include <functional>

namespace core {

/// Says something to the user, for rooms that lie below `screens::showToast`. Any thread.
void tell(const QString& text);

/// What shows it; handed down once at start.
void setTell(std::function<void(const QString& text)>);

}  // namespace core
