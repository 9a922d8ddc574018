#pragma once

namespace shell {

/// From launch until the program ends: what is new, every 40 seconds, and reports of what went wrong.
void timerOnline();

}  // namespace shell
