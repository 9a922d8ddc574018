#pragma once

namespace shell {

/// From now on: what is due when the user comes to the client and when they leave it.
void followLifecycle();

}  // namespace shell
