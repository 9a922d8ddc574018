#pragma once

#include <memory>

namespace shell {

/// What is due when the user comes to the client and when they leave it; for as long as the answer is held.
[[nodiscard]] std::shared_ptr<void> followLifecycle();

}  // namespace shell
