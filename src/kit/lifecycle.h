#pragma once

class QWindow;

namespace kit {

/// Tells the program's lifecycle as a desktop shows it: active while the user works in this window, in the
/// background while it is minimised, over when the program quits.
void followLifecycle(QWindow&);

}  // namespace kit
