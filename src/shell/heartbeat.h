#pragma once

#include <memory>

namespace shell {

/// What is new, every 40 seconds, and reports of what went wrong; for as long as the answer is held.
[[nodiscard]] std::shared_ptr<void> timerOnline();

}  // namespace shell
