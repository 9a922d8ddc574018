#pragma once

#include <QJsonObject>
#include <QString>
#include <memory>

#include "kit/forward.h"

namespace shell {

/// What the program is started with, or what a second start hands to the one that runs.
struct Call {
  QString link;      // of the client's own scheme
  QJsonObject push;  // a notification that was tapped
};

/// Gets everything going before the stack, with the launch screen at its bottom, is shown. What goes on beside the
/// screens does so for as long as the answer is held.
[[nodiscard]] std::shared_ptr<void> startApp(kit::Navigation& stack, const Call&);
void answerCall(const Call&);

}  // namespace shell
